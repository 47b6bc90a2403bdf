/*
 * Lets the signed-in player follow or unfollow another one with a single button. The button shows
 * the expected outcome at once, sends the request, and goes back to its former state if the answer
 * is falsy. What it shows comes from the last press, or from the given relation as long as nothing
 * was pressed.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { StyleSheet, TouchableOpacity, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userIdAtom } from '@/domain/atoms/user';
import type { UserFriend } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { useManageFriend } from '@/profile/useManageFriend';
import { ErrorIconText } from '@/ui/ModalParts';
import { MyText } from '@/ui/MyText';
import { useOneAtATime } from '@/ui/useOneAtATime';

type Props = {
  playerId: string;
  playerName: string;
  /** The signed-in player's relation to that player, if there is one. */
  userFriend?: UserFriend;
  /** After each try to follow or unfollow, also a failed one. */
  refreshList?: () => void;
};

export function ToggleFriendButton({ playerId, playerName, userFriend, refreshList }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const userId = useAtomValue(userIdAtom);
  const { addFriend, unfriendFriend, error, setError } = useManageFriend();
  const { run } = useOneAtATime();
  // What the player pressed counts for more than a relation that was loaded before.
  const [pressed, setPressed] = useState<boolean>();
  // Only undefined falls through to the relation. After an unfollow, pressed is false and must win
  // over a userFriend that is still passed in; with || the button would jump back to Unfollow.
  const isFollowing = pressed ?? !!userFriend;

  const toggle = () =>
    run(async () => {
      // Without a signed-in player a press does nothing, and refreshList isn't called either.
      if (!userId) return;
      setError('');
      // Flips before the request is answered. The isFollowing used below is still the value from
      // the render that was pressed, so it picks the right request.
      setPressed(!isFollowing);
      const answer = isFollowing
        ? await unfriendFriend(playerId, userId)
        : await addFriend(playerId, userId, playerName);
      // Here pressed is the value from before the flip. On a refused first follow it goes from
      // undefined to true and back to undefined, so the relation counts again.
      if (!answer) setPressed(pressed);
      refreshList?.();
    });

  // The title names what a press will do, not the current state.
  const title = texts[isFollowing ? ServerTextKey.UNFOLLOW : ServerTextKey.FOLLOW];
  return (
    <View>
      <ErrorIconText message={error} />
      <TouchableOpacity
        accessibilityRole="button"
        accessibilityLabel={title}
        style={[styles.button, isFollowing && styles.following]}
        onPress={toggle}
      >
        <Ionicons
          name={isFollowing ? 'remove-circle' : 'add-circle'}
          size={ThemeFontSizes.ExtraLarge}
          color={MyColors.white}
        />
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
          {title}
        </MyText>
      </TouchableOpacity>
    </View>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    height: 50,
    paddingHorizontal: 15,
    borderWidth: 2,
    borderColor: MyColors.white,
    borderRadius: 10,
    backgroundColor: MyColors.orange,
  },
  following: { backgroundColor: MyColors.red },
  title: {
    flexShrink: 1,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Large,
  },
});
