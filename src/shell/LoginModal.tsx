import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { AppName } from '@/domain/LocalEnums';
import type { AuthResponseDTO } from '@/domain/records/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { contactSupportEmail } from '@/domain/utils/links';
import { capitalizeEachWord } from '@/domain/utils/text';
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
import { useEmailCode } from '@/ui/useEmailCode';
import { useIsShown } from '@/ui/useIsShown';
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
const refusalText = (error: unknown) =>
  error instanceof HttpError && [400, 401].includes(error.status) ? (error.body.message ?? '') : '';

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
  const [resendLock, setResendLock] = useResendLock();
  const isShown = useIsShown();

  const emailCode = useEmailCode({
    async send(emailAddress) {
      await inTime(AuthAPI.sendLoginVerificationCode({ emailAddress, appName: AppName.VurezoVozo }));
      return 'code';
    },
    async check(token, emailAddress) {
      const device = await DeviceInfoHelpers.getDeviceInfo(true);
      const request = { emailAddress, token, appName: AppName.VurezoVozo };
      const { data } = await inTime(AuthAPI.verifyLoginVerificationCode(request));
      // Closed meanwhile, because the device's own sign-in went through after all.
      if (!isShown()) return 'done';
      StorageHelper.setSession(data);
      if (shouldLogout) await logout();
      else onComplete?.(data);
      DevicesAPI.upsert(device).catch((failure) =>
        log.error('registering the device failed', errorRecord(failure)),
      );
      return 'done';
    },
    explain: refusalText,
  });
  const { step, error, sendCode, checkCode } = emailCode;

  const resendCode = async () => {
    if (resendLock > 0) return;
    emailCode.clearCode();
    await sendCode();
    setResendLock(RESEND_LOCK_SECONDS);
  };
  const goBack = () => {
    emailCode.clearCode();
    emailCode.backToAddress();
  };
  const recoverAccount = () =>
    contactSupportEmail(
      'AccountRecovery',
      `\nAccount-Recovery-0\n${serverDeviceId}\n`,
      texts[ServerTextKey.SUPPORT_EMAIL_LINK],
      texts[ServerTextKey.NO_ALTER_BELOW_TXT],
    );

  return (
    // Whoever opened the modal takes it away, so the overlay stays till then.
    <MyModal visible isLoading={emailCode.isRunning || step === 'done'} loadingText={emailCode.busyText}>
      {step === 'address' ? (
        <ModalViewContainer key="email">
          <ModalTitle title={texts[ServerTextKey.LOGIN]} />
          <ModalSubtitle subtitle={texts[ServerTextKey.ENTER_EMAIL_VERIFICATION_CODE_TXT]} />
          <ErrorIconText message={error} />
          <MyTextInput
            label={capitalizeEachWord(texts[ServerTextKey.ENTER_EMAIL])}
            containerStyle={styles.input}
            autoFocus
            onSubmitEditing={sendCode}
            {...emailCode.addressInput}
          />
          <ModalButtonContainer
            buttonOneTitle={texts[ServerTextKey.SUBMIT]}
            buttonOneOnPress={sendCode}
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
            autoComplete="one-time-code"
            textContentType="oneTimeCode"
            {...emailCode.codeInput}
          />
          <ModalButtonContainer
            buttonOneTitle={texts[ServerTextKey.SUBMIT]}
            buttonOneOnPress={checkCode}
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
