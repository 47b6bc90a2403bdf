import Ionicons from '@expo/vector-icons/Ionicons';
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { StyleSheet, TouchableOpacity } from 'react-native';
import ThumbsUpMascotArt from '@/artwork/ThumbsUpMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { FoundUser } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord, emojiToCodePoint } from '@/domain/utils/text';
import { usePlayerSearch } from '@/profile/usePlayerSearch';
import {
  ErrorIconText,
  ModalButtonContainer,
  ModalSubtitle,
  ModalTitle,
  ModalViewContainer,
} from '@/ui/ModalParts';
import { MyModal } from '@/ui/MyModal';
import { MyText } from '@/ui/MyText';
import { MyTextInput } from '@/ui/MyTextInput';

type Props = {
  onClose: () => void;
  onPlayerPress: (player: FoundUser) => void;
  existingFriendUserIds: (string | null | undefined)[];
  updateFriendsList: () => void;
};

/** Finds one player by name, to challenge them; who isn't followed yet can be. */
export function UserSearchChallengerModal({
  onClose,
  onPlayerPress,
  existingFriendUserIds,
  updateFriendsList,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const [username, setUsername] = useState('');
  const [isAskingToFollow, setIsAskingToFollow] = useState(false);
  const { state, refusal, search, follow } = usePlayerSearch({
    refuseOwn: ServerTextKey.ERROR_CANNOT_MATCH_REQUEST_YOURSELF,
    refreshList: updateFriendsList,
  });
  const find = () => search(username);
  const choose = (player: FoundUser) => {
    if (existingFriendUserIds.includes(player.id)) onPlayerPress(player);
    else setIsAskingToFollow(true);
  };

  const busyText = texts[state.status === 'searching' ? ServerTextKey.SEARCHING : ServerTextKey.FOLLOWING];
  return (
    <MyModal
      visible
      isLoading={state.status === 'searching' || state.status === 'following'}
      loadingText={`${busyText}...`}
      onRequestClose={onClose}
    >
      {state.status === 'followed' ? (
        <ModalViewContainer>
          <ModalTitle title={`${texts[ServerTextKey.FOLLOWED]}!`} />
          <ThumbsUpMascotArt width={225} height={225} />
          <ModalButtonContainer
            buttonOneTitle={capitalizeEachWord(texts[ServerTextKey.CLOSE])}
            buttonOneOnPress={() => onPlayerPress(state.player)}
          />
        </ModalViewContainer>
      ) : isAskingToFollow && (state.status === 'found' || state.status === 'following') ? (
        <ModalViewContainer>
          <Ionicons name="person-add" size={60} color={MyColors.white} />
          <ErrorIconText
            message={
              refusal ||
              (state.status === 'found' && state.hasFollowFailed
                ? texts[ServerTextKey.ERROR_ADDING_FRIEND]
                : '')
            }
          />
          <ModalSubtitle
            subtitle={texts[ServerTextKey.X_IS_NOT_IN_YOUR_FRIENDS_LIST].replace(
              '{{placeholder}}',
              state.player.username ?? '',
            )}
          />
          <ModalButtonContainer
            buttonOneTitle={capitalizeEachWord(texts[ServerTextKey.ADD_AS_FRIEND])}
            buttonOneOnPress={() => follow(state.player)}
            buttonThreeTitle={capitalizeEachWord(texts[ServerTextKey.NOT_NOW])}
            buttonThreeOnPress={() => onPlayerPress(state.player)}
          />
        </ModalViewContainer>
      ) : (
        <ModalViewContainer>
          <ModalTitle title={capitalizeEachWord(texts[ServerTextKey.SEARCH_PLAYER])} />
          <ErrorIconText message={(state.status === 'asking' && state.message) || refusal} />
          <MyTextInput
            label={texts[ServerTextKey.USERNAME]}
            containerStyle={styles.input}
            autoFocus
            autoCapitalize="none"
            autoCorrect={false}
            textContentType="nickname"
            returnKeyType="search"
            value={username}
            onChangeText={setUsername}
            onSubmitEditing={find}
          />
          {state.status === 'found' && (
            <TouchableOpacity
              accessibilityRole="button"
              accessibilityLabel={`${texts[ServerTextKey.CHALLENGE]} ${state.player.username}`}
              style={styles.player}
              onPress={() => choose(state.player)}
            >
              <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.name}>
                {emojiToCodePoint(state.player.username)}
              </MyText>
              <Ionicons name="paper-plane" size={ThemeFontSizes.Large} color={MyColors.white} />
            </TouchableOpacity>
          )}
          <ModalButtonContainer
            buttonOneTitle={capitalizeEachWord(texts[ServerTextKey.SEARCH])}
            buttonOneOnPress={find}
            buttonThreeTitle={capitalizeEachWord(texts[ServerTextKey.CLOSE])}
            buttonThreeOnPress={onClose}
          />
        </ModalViewContainer>
      )}
    </MyModal>
  );
}

const styles = StyleSheet.create({
  input: { marginTop: 15 },
  player: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 10,
    width: '100%',
    marginTop: 15,
    padding: 12,
    borderRadius: 10,
    backgroundColor: MyColors.darkOrange,
  },
  name: {
    flexShrink: 1,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Large,
  },
});
