import { useAtomValue } from 'jotai';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { contactSupportEmail } from '@/domain/utils/links';
import { capitalizeEachWord } from '@/domain/utils/text';
import { StorageHelper } from '@/services/storage';
import { CommonErrorWarningView } from '../CommonErrorWarningView';
import { MaintenanceView } from '../frame/MaintenanceView';
import { LoginModal } from '../LoginModal';
import { AuthLoadingState } from './AuthLoadingState';
import { IOSATTPermissionModal } from './IOSATTPermissionModal';
import { RobotConsentWarningView } from './RobotConsentWarningView';
import { RoundResumeWarningModal } from './RoundResumeWarningModal';
import { Splash } from './Splash';
import { useStartUp } from './useStartUp';

const supportCases = {
  [AuthLoadingState.BAN_DELETE_SUPPORT]: {
    title: ServerTextKey.WERE_SORRY,
    text: ServerTextKey.LOGIN_ERROR_TEXT,
    subject: 'Unable to login',
  },
  [AuthLoadingState.PREVIOUSLY_DELETED]: {
    title: ServerTextKey.WERE_SORRY,
    text: ServerTextKey.PREVIOUSLY_DELETED_AUTH_TEXT,
    subject: 'Unable to login - previously deleted',
  },
  [AuthLoadingState.ERROR]: {
    title: ServerTextKey.SORRY_ABOUT_THAT,
    text: ServerTextKey.LOGIN_ERROR_TEXT,
    subject: 'Error logging in',
  },
};

/** From the splash to the first screen, or to what is in its way. */
export function AuthLoading() {
  const startUp = useStartUp();
  return (
    <>
      <StartUpView {...startUp} />
      <IOSATTPermissionModal
        visible={startUp.dialog === 'tracking'}
        onRequestClose={startUp.promptTrackingPermission}
      />
    </>
  );
}

function StartUpView({ state, dialog, ...startUp }: ReturnType<typeof useStartUp>) {
  const texts = useAtomValue(serverTextDictAtom);
  const userId = () => StorageHelper.getUser()?.id;
  const writeToSupport = (subject: string, details: string) =>
    contactSupportEmail(
      subject,
      details,
      texts[ServerTextKey.SUPPORT_EMAIL_LINK],
      texts[ServerTextKey.NO_ALTER_BELOW_TXT],
    );
  const describeAccount = () => {
    const id = userId();
    if (id) return `\n YNW: ${id}\n`;
    const deviceId = startUp.device?.deviceId;
    return deviceId ? `\n BRK: ${deviceId}\n` : '';
  };

  switch (state) {
    case AuthLoadingState.MAINTENANCE:
      return (
        <MaintenanceView
          onSupport={() => writeToSupport('AuthLoading: ', `\nAuthLoading\n${userId() ?? null}\n`)}
          onRetry={startUp.retry}
        />
      );
    case AuthLoadingState.OFFLINE:
      return (
        <CommonErrorWarningView
          title={`${capitalizeEachWord(texts[ServerTextKey.CONNECTION_PROBLEMS])}?`}
          mainText={texts[ServerTextKey.REACHING_SERVER_ERROR_TXT]}
          buttonText={texts[ServerTextKey.RETRY]}
          onButtonPress={startUp.retry}
        />
      );
    case AuthLoadingState.FORBIDDEN:
      return (
        <CommonErrorWarningView
          title={capitalizeEachWord(texts[ServerTextKey.WERE_SORRY])}
          mainText={startUp.forbiddenMessage}
          forbiddenCountry
        />
      );
    case AuthLoadingState.ROBOT_CONSENT_WARNING:
      return <RobotConsentWarningView onButtonPress={startUp.startTutorial} />;
    case AuthLoadingState.BAN_DELETE_SUPPORT:
    case AuthLoadingState.PREVIOUSLY_DELETED:
    case AuthLoadingState.ERROR: {
      const { title, text, subject } = supportCases[state];
      return (
        <CommonErrorWarningView
          title={`${capitalizeEachWord(texts[title])}!`}
          mainText={texts[text]}
          buttonText={capitalizeEachWord(texts[ServerTextKey.CONTACT_SUPPORT])}
          onButtonPress={() => writeToSupport(subject, describeAccount())}
        />
      );
    }
    default:
      return (
        <>
          <Splash />
          {dialog === 'otherAppsRound' && <RoundResumeWarningModal onTryAgain={startUp.lookForRoundAgain} />}
          {dialog === 'login' && (
            <LoginModal
              forceLogin={startUp.isLoginForced}
              onCancel={startUp.cancelLogin}
              onComplete={startUp.successfulLogin}
            />
          )}
        </>
      );
  }
}
