import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { VERIFICATION_CODE_LENGTH } from '@/domain/account';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { AppName } from '@/domain/LocalEnums';
import type { AuthResponseDTO } from '@/domain/records/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { contactSupportEmail } from '@/domain/utils/links';
import { capitalizeEachWord, getNumberDigitsOnly } from '@/domain/utils/text';
import { validateEmailAddress, validateVerificationCode } from '@/domain/utils/validation';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { AuthAPI } from '@/services/AuthAPI';
import { DeviceInfoHelpers } from '@/services/DeviceInfoHelpers';
import { DevicesAPI } from '@/services/DevicesAPI';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { HttpError } from '@/services/rest';
import { StorageHelper } from '@/services/storage';
import { MultiLineTextButton } from '@/ui/Buttons';
import {
  ErrorIconText,
  ModalButtonContainer,
  ModalSubtitle,
  ModalTitle,
  ModalViewContainer,
} from '@/ui/ModalParts';
import { MyModal } from '@/ui/MyModal';
import { MyTextInput } from '@/ui/MyTextInput';
import { useIsShown } from '@/ui/useIsShown';
import { useOneAtATime } from '@/ui/useOneAtATime';
import { useCommonRootContext } from './CommonRootContext';

const log = new ZbqLogger('LoginModal');
const RESEND_LOCK_SECONDS = 3;

type Props = {
  /** Told once the account is stored, unless the modal logs out by itself. */
  onComplete?: (login: AuthResponseDTO) => void;
  onCancel: () => void;
  /** There is no way around: support in place of Cancel. */
  forceLogin?: boolean;
  serverDeviceId?: string;
  /** Lets the start-up screen sign in with the new account. */
  shouldLogout?: boolean;
};

/** What the server says about a refusal; other failures have no text of their own. */
const refusalText = (error: unknown, ...statuses: number[]) =>
  error instanceof HttpError && statuses.includes(error.status) ? (error.body.message ?? '') : '';

/** Seconds until the player may ask for another code. */
function useResendLock() {
  const [seconds, setSeconds] = useState(0);
  useEffect(() => {
    if (seconds === 0) return;
    const timer = setTimeout(() => setSeconds(seconds - 1), 1000);
    return () => clearTimeout(timer);
  }, [seconds]);
  return [seconds, setSeconds] as const;
}

/** Signs in to an account by a code that is sent to its e-mail address. */
export function LoginModal({
  onComplete,
  onCancel,
  forceLogin = false,
  serverDeviceId = '',
  shouldLogout = false,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { logout } = useCommonRootContext();
  const [step, setStep] = useState<'email' | 'code'>('email');
  const [emailAddress, setEmailAddress] = useState('');
  const [code, setCode] = useState('');
  const [error, setError] = useState('');
  const [busyText, setBusyText] = useState('');
  const [resendLock, setResendLock] = useResendLock();
  const { run } = useOneAtATime();
  const isShown = useIsShown();

  const begin = (text: string) => {
    setError('');
    setBusyText(`${text}...`);
  };
  const end = (message = '') => {
    setBusyText('');
    setError(message);
  };

  const requestCode = () => run(askForCode);
  const askForCode = async () => {
    if (!validateEmailAddress(emailAddress)) {
      setError(texts[ServerTextKey.ENTER_VALID_EMAIL]);
      return false;
    }
    begin(texts[ServerTextKey.SENDING]);
    try {
      await inTime(AuthAPI.sendLoginVerificationCode({ emailAddress, appName: AppName.VurezoVozo }));
      setStep('code');
      end();
    } catch (failure) {
      end(refusalText(failure, 400));
    }
    return true;
  };

  const resendCode = async () => {
    if (resendLock > 0) return;
    setCode('');
    if (await requestCode()) setResendLock(RESEND_LOCK_SECONDS);
  };

  // The last digit, a paste and the button may all ask; a code works once.
  const verifyCode = (token: string) => run(() => signIn(token));
  const signIn = async (token: string) => {
    if (!validateVerificationCode(token)) {
      setError(texts[ServerTextKey.INVALID_VERIFICATION_CODE]);
      return;
    }
    begin(texts[ServerTextKey.VERIFYING]);
    const device = await DeviceInfoHelpers.getDeviceInfo(true);
    try {
      const request = { emailAddress, token, appName: AppName.VurezoVozo };
      const { data } = await inTime(AuthAPI.verifyLoginVerificationCode(request));
      // Closed meanwhile, because the device's own sign-in went through after all.
      if (!isShown()) return;
      StorageHelper.setSession(data);
      if (shouldLogout) await logout();
      else onComplete?.(data);
    } catch (failure) {
      end(refusalText(failure, 400, 401));
      return;
    }
    // Whoever opened the modal takes it away, so the overlay stays till then.
    DevicesAPI.upsert(device).catch((failure) =>
      log.error('registering the device failed', errorRecord(failure)),
    );
  };

  const typeCode = (text: string) => {
    const digits = getNumberDigitsOnly(text).slice(0, VERIFICATION_CODE_LENGTH);
    setCode(digits);
    if (digits.length === VERIFICATION_CODE_LENGTH) void verifyCode(digits);
  };
  const goBack = () => {
    setCode('');
    setError('');
    setStep('email');
  };
  const recoverAccount = () =>
    contactSupportEmail(
      'AccountRecovery',
      `\nAccount-Recovery-0\n${serverDeviceId}\n`,
      texts[ServerTextKey.SUPPORT_EMAIL_LINK],
      texts[ServerTextKey.NO_ALTER_BELOW_TXT],
    );

  return (
    <MyModal visible isLoading={!!busyText} loadingText={busyText}>
      {step === 'email' ? (
        <ModalViewContainer key="email">
          <ModalTitle title={texts[ServerTextKey.LOGIN]} />
          <ModalSubtitle subtitle={texts[ServerTextKey.ENTER_EMAIL_VERIFICATION_CODE_TXT]} />
          <ErrorIconText message={error} />
          <MyTextInput
            label={capitalizeEachWord(texts[ServerTextKey.ENTER_EMAIL])}
            containerStyle={styles.input}
            autoFocus
            autoCapitalize="none"
            autoComplete="email"
            inputMode="email"
            textContentType="emailAddress"
            value={emailAddress}
            onChangeText={(text) => setEmailAddress(text.replace(/\s/g, ''))}
            onSubmitEditing={requestCode}
          />
          <ModalButtonContainer
            buttonOneTitle={texts[ServerTextKey.SUBMIT]}
            buttonOneOnPress={requestCode}
            buttonThreeTitle={forceLogin ? undefined : texts[ServerTextKey.CANCEL]}
            buttonThreeOnPress={onCancel}
          />
          {forceLogin && (
            <MultiLineTextButton
              title={texts[ServerTextKey.DONT_HAVE_ACCOUNT]}
              subTitle={texts[ServerTextKey.CONTACT_SUPPORT]}
              onPress={recoverAccount}
              containerStyle={styles.recovery}
            />
          )}
        </ModalViewContainer>
      ) : (
        <ModalViewContainer key="code">
          <ModalTitle title={texts[ServerTextKey.VERIFY_EMAIL_LOGIN]} />
          <ModalSubtitle subtitle={texts[ServerTextKey.SENT_VERIFICATION_CODE_TXT]} />
          <ErrorIconText message={error} />
          <MyTextInput
            label={capitalizeEachWord(texts[ServerTextKey.VERIFICATION_CODE])}
            containerStyle={styles.input}
            autoFocus
            autoComplete="one-time-code"
            inputMode="numeric"
            textContentType="oneTimeCode"
            value={code}
            onChangeText={typeCode}
          />
          <ModalButtonContainer
            buttonOneTitle={texts[ServerTextKey.SUBMIT]}
            buttonOneOnPress={() => verifyCode(code)}
            buttonTwoTitle={
              resendLock > 0 ? String(resendLock) : capitalizeEachWord(texts[ServerTextKey.RESEND_CODE])
            }
            buttonTwoOnPress={resendCode}
            buttonThreeTitle={texts[ServerTextKey.BACK]}
            buttonThreeOnPress={goBack}
          />
        </ModalViewContainer>
      )}
    </MyModal>
  );
}

const styles = StyleSheet.create({ input: { marginTop: 15 }, recovery: { marginTop: 10 } });
