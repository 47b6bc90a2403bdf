import { useAtomValue } from 'jotai';
import { StyleSheet } from 'react-native';
import { REGISTER_EMAIL_REWARD } from '@/domain/account';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { userIdAtom } from '@/domain/atoms/user';
import { AppName } from '@/domain/LocalEnums';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { capitalizeEachWord } from '@/domain/utils/text';
import { verifyEmail } from '@/services/accountChanges';
import { EmailVerificationAPI } from '@/services/EmailVerificationAPI';
import { inTime } from '@/services/inTime';
import { isRefusal } from '@/services/rest';
import { TokenHelper } from '@/services/TokenHelper';
import {
  ErrorIconText,
  ModalButtonContainer,
  ModalSubtitle,
  ModalTitle,
  ModalViewContainer,
} from '@/ui/ModalParts';
import { MyModal } from '@/ui/MyModal';
import { MyTextInput } from '@/ui/MyTextInput';
import { RewardEarned, RewardPromise } from '@/ui/RewardParts';
import { useEmailCode } from '@/ui/useEmailCode';

type Props = { isVisible: boolean; onFinish: () => void; onCancel: () => void };

/** By the same rules on every phone: Turkish ones would make another letter of a capital I. */
const lowerCased = (address: string) => address.toLowerCase();

const { VurezoVozo: appName } = AppName;

/** Verifies an e-mail address for a reward. */
export function RegisterEmailModal({ isVisible, onFinish, onCancel }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const emailCode = useEmailCode({
    async send(address) {
      const request = { userId: appStore.get(userIdAtom) ?? '', emailAddress: lowerCased(address), appName };
      const { data } = await inTime(EmailVerificationAPI.sendVerificationCode(request));
      return data ? 'code' : undefined;
    },
    async check(code, address) {
      const request = { token: code, emailAddress: lowerCased(address), claimReward: true, appName };
      if (!(await verifyEmail(request))) return;
      // The new rights of the account come with a new token.
      await TokenHelper.GetToken(true);
      return 'done';
    },
    explain(failure) {
      if (!isRefusal(failure)) return texts[ServerTextKey.ERROR_SENDING_VERIFICATION_CODE];
      return failure.status === 400 ? (failure.body.message ?? '') : '';
    },
  });
  const { step, error, sendCode, checkCode } = emailCode;
  const withReward = (key: ServerTextKey) => capitalizeEachWord(fillText(texts[key], REGISTER_EMAIL_REWARD));

  return (
    <MyModal visible={isVisible} isLoading={emailCode.isRunning} loadingText={emailCode.busyText}>
      {step === 'address' && (
        <ModalViewContainer key="address">
          <ModalTitle
            numberOfLines={2}
            title={capitalizeEachWord(texts[ServerTextKey.ENTER_EMAIL_WIN_PRIZES])}
          />
          <ModalSubtitle
            numberOfLines={4}
            adjustsFontSizeToFit
            subtitle={texts[ServerTextKey.ENTER_EMAIL_COMPLETE_ACCOUNT_TXT]}
          />
          <ErrorIconText message={error} />
          <RewardPromise text={withReward(ServerTextKey.EARN_TOKENS_ENTERING_EMAIL)} />
          <MyTextInput
            label={capitalizeEachWord(texts[ServerTextKey.EMAIL_ADDRESS])}
            containerStyle={styles.field}
            autoFocus
            onSubmitEditing={sendCode}
            {...emailCode.addressInput}
          />
          <ModalButtonContainer
            buttonOneTitle={texts[ServerTextKey.SUBMIT]}
            buttonOneOnPress={sendCode}
            buttonThreeTitle={capitalizeEachWord(texts[ServerTextKey.ENTER_LATER])}
            buttonThreeOnPress={onCancel}
          />
        </ModalViewContainer>
      )}
      {step === 'code' && (
        <ModalViewContainer key="code">
          <ModalTitle numberOfLines={2} title={capitalizeEachWord(texts[ServerTextKey.VERIFY_EMAIL])} />
          <ModalSubtitle
            numberOfLines={4}
            adjustsFontSizeToFit
            subtitle={texts[ServerTextKey.SENT_VERIFICATION_CODE_TXT]}
          />
          <ErrorIconText message={error} />
          <MyTextInput
            label={capitalizeEachWord(texts[ServerTextKey.VERIFICATION_CODE])}
            containerStyle={styles.field}
            autoComplete="off"
            {...emailCode.codeInput}
          />
          <ModalButtonContainer
            buttonOneTitle={texts[ServerTextKey.CONFIRM]}
            buttonOneOnPress={checkCode}
            buttonTwoTitle={capitalizeEachWord(texts[ServerTextKey.RESEND_CODE])}
            buttonTwoOnPress={sendCode}
            buttonThreeTitle={texts[ServerTextKey.CANCEL]}
            buttonThreeOnPress={onCancel}
          />
        </ModalViewContainer>
      )}
      {step === 'done' && (
        <ModalViewContainer key="done">
          <ModalTitle numberOfLines={2} title={texts[ServerTextKey.SUCCESS]} />
          <ModalSubtitle
            numberOfLines={4}
            adjustsFontSizeToFit
            subtitle={texts[ServerTextKey.SAVE_POINTS_SPEND_TXT]}
          />
          <RewardEarned text={withReward(ServerTextKey.TOKENS_EARNED)} />
          <ModalButtonContainer buttonOneTitle={texts[ServerTextKey.FINISH]} buttonOneOnPress={onFinish} />
        </ModalViewContainer>
      )}
    </MyModal>
  );
}

const styles = StyleSheet.create({ field: { marginTop: 15 } });
