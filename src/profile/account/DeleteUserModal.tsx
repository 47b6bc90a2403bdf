import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userIdAtom } from '@/domain/atoms/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord, upperCase } from '@/domain/utils/text';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { deleteAccount } from '@/services/accountChanges';
import { errorRecord } from '@/services/errorRecord';
import { useCommonRootContext } from '@/shell/CommonRootContext';
import { GreenButton, RedButton } from '@/ui/Buttons';
import { ErrorIconText, ModalSubtitle, ModalTitle, ModalViewContainer } from '@/ui/ModalParts';
import { MyModal } from '@/ui/MyModal';
import { MyTextInput } from '@/ui/MyTextInput';
import { useOneAtATime } from '@/ui/useOneAtATime';
import { leaveDeletedAccount } from './leaveDeletedAccount';

const log = new ZbqLogger('DeleteUserModal');

/** Deletes the account for good, once the player has typed that they want it. */
export function DeleteUserModal({ onClose }: { onClose: () => void }) {
  const texts = useAtomValue(serverTextDictAtom);
  const userId = useAtomValue(userIdAtom);
  const { logout } = useCommonRootContext();
  const [typed, setTyped] = useState('');
  const [hasFailed, setHasFailed] = useState(false);
  const { run, isRunning } = useOneAtATime();

  const confirmText = texts[ServerTextKey.DELETE_ACC_CONFIRM_TEXT];
  const isConfirmed = upperCase(typed) === upperCase(confirmText);

  const confirm = () =>
    run(async () => {
      if (!userId) return;
      setHasFailed(false);
      try {
        await deleteAccount(userId);
      } catch (error) {
        log.error('deleting the account failed', errorRecord(error));
        setHasFailed(true);
        return;
      }
      await leaveDeletedAccount(logout);
    });

  return (
    <MyModal visible>
      <ModalViewContainer>
        <ErrorIconText message={hasFailed ? texts[ServerTextKey.DELETE_ACC_ERROR] : ''} />
        <ModalTitle title={capitalizeEachWord(texts[ServerTextKey.ARE_YOU_SURE])} />
        <ModalSubtitle subtitle={texts[ServerTextKey.DELETE_ACC_MSG]} style={styles.warning} />
        <ModalSubtitle subtitle={texts[ServerTextKey.DELETE_ACC_BOLD_MSG]} style={styles.bold} />
        <MyTextInput
          label={capitalizeEachWord(texts[ServerTextKey.CONFIRM_ACC_DELETE])}
          placeholder={`${texts[ServerTextKey.TYPE]} "${capitalizeEachWord(confirmText)}"`}
          placeholderTextColor={MyColors.white}
          containerStyle={styles.field}
          style={styles.input}
          autoCorrect={false}
          autoComplete="off"
          editable={!isRunning}
          defaultValue={typed}
          onChangeText={setTyped}
        />
        <RedButton
          title={capitalizeEachWord(texts[ServerTextKey.DELETE_ACCOUNT])}
          disabled={!isConfirmed}
          loading={isRunning}
          containerStyle={[styles.button, !isConfirmed && styles.disabled]}
          onPress={confirm}
        />
        {!isRunning && (
          <GreenButton title={texts[ServerTextKey.CANCEL]} containerStyle={styles.button} onPress={onClose} />
        )}
      </ModalViewContainer>
    </MyModal>
  );
}

const styles = StyleSheet.create({
  warning: { fontSize: ThemeFontSizes.Small },
  bold: { fontFamily: MY_FONT_FAMILY_BOLD },
  field: { marginTop: 20 },
  input: { paddingTop: 6, color: MyColors.white },
  button: { marginTop: 12 },
  disabled: { opacity: 0.5 },
});
