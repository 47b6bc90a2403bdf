import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { MAX_USERNAME_CHANGES } from '@/domain/account';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userDataStateAtom } from '@/domain/atoms/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { ChangeUsernameModal } from '@/shell/ChangeUsernameModal';
import { LoginModal } from '@/shell/LoginModal';
import { ModalTitle } from '@/ui/ModalParts';
import { DeleteUserModal } from './account/DeleteUserModal';
import { MenuButton } from './settings/MenuButton';

/** What a player can do with the account itself. */
export function ManageAccountScreen() {
  const texts = useAtomValue(serverTextDictAtom);
  const user = useAtomValue(userDataStateAtom)?.user;
  const [dialog, setDialog] = useState<'username' | 'login' | 'deletion'>();
  const close = () => setDialog(undefined);
  return (
    <LinearGradient colors={[MyColors.greenTopGradient, MyColors.greenBottomGradient]} style={styles.screen}>
      <ScrollView contentContainerStyle={styles.rows}>
        <ModalTitle title={capitalizeEachWord(texts[ServerTextKey.MANAGE_ACCOUNT])} />
        {(user?.usernameSetCount ?? 0) < MAX_USERNAME_CHANGES && (
          <MenuButton
            title={capitalizeEachWord(texts[ServerTextKey.CHANGE_USERNAME])}
            onPress={() => setDialog('username')}
          />
        )}
        {user?.verified && (
          <MenuButton
            title={capitalizeEachWord(texts[ServerTextKey.LOGIN_DIFFERENT_ACCOUNT])}
            onPress={() => setDialog('login')}
          />
        )}
        <MenuButton
          title={capitalizeEachWord(texts[ServerTextKey.DELETE_ACCOUNT])}
          containerStyle={styles.red}
          onPress={() => setDialog('deletion')}
        />
      </ScrollView>
      {dialog === 'username' && <ChangeUsernameModal isVisible onFinish={close} onCancel={close} />}
      {dialog === 'login' && <LoginModal shouldLogout onCancel={close} />}
      {dialog === 'deletion' && <DeleteUserModal onClose={close} />}
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  rows: { gap: 15, padding: 20 },
  red: { backgroundColor: MyColors.red },
});
