import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userIdAtom } from '@/domain/atoms/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { ToggleFriendButton } from '@/profile/friends/ToggleFriendButton';
import { useGetFriends } from '@/profile/useGetFriends';
import { TextButton } from '@/ui/Buttons';
import { LoadError } from '@/ui/LoadError';
import { ErrorIconText } from '@/ui/ModalParts';
import { MySpinner } from '@/ui/MySpinner';
import { PlayerCard } from './PlayerCard';
import { useGetPlayerProfile } from './useGetPlayerProfile';

type Props = { playerId: string; closeModal: () => void; refreshList?: () => void };

export function OtherPlayerProfile({ playerId, closeModal, refreshList }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const userId = useAtomValue(userIdAtom);
  const profile = useGetPlayerProfile({ playerId });
  const { friends } = useGetFriends({ userId });

  const content = () => {
    if (profile.status === 'loading') return <MySpinner color={MyColors.white} style={styles.spinner} />;
    const notFound = texts[ServerTextKey.PROFILE_NOT_FOUND_ERROR];
    if (profile.status === 'failed') return <LoadError message={notFound} onRetry={profile.reload} />;
    const username = profile.value?.user?.username;
    if (!profile.value || !username) return <ErrorIconText message={notFound} />;
    return (
      <>
        <PlayerCard profile={profile.value} username={username} />
        {playerId !== userId && (
          <ToggleFriendButton
            playerId={playerId}
            playerName={username}
            userFriend={friends.find((friend) => friend.friendUserId === playerId)}
            refreshList={refreshList}
          />
        )}
      </>
    );
  };
  return (
    <View style={styles.card}>
      {/* Beside the content: iPhones cut off what stands out of a gradient, as the pennant does while it drops in. */}
      <LinearGradient
        colors={[MyColors.greenTopGradient, MyColors.greenBottomGradient]}
        style={styles.background}
      />
      <View style={styles.content}>{content()}</View>
      <TextButton title={texts[ServerTextKey.CLOSE]} onPress={closeModal} />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flex: 1, paddingHorizontal: 15, paddingBottom: 20 },
  background: { ...StyleSheet.absoluteFill, borderRadius: 10 },
  content: { flex: 1, justifyContent: 'center' },
  spinner: { flex: 1 },
});
