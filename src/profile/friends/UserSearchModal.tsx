import Ionicons from '@expo/vector-icons/Ionicons';
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { StyleSheet, TouchableOpacity } from 'react-native';
import ThumbsUpMascotArt from '@/artwork/ThumbsUpMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord, emojiToCodePoint } from '@/domain/utils/text';
import { ErrorIconText, ModalButtonContainer, ModalTitle, ModalViewContainer } from '@/ui/ModalParts';
import { MyModal } from '@/ui/MyModal';
import { MyText } from '@/ui/MyText';
import { MyTextInput } from '@/ui/MyTextInput';
import { usePlayerSearch } from '../usePlayerSearch';

type Props = {
  onClose: () => void;
  existingFriendUserIds: (string | null | undefined)[];
  /** After a player was followed. */
  refreshList: () => void;
};

/** Finds one player by name, to follow them. */
export function UserSearchModal({ onClose, existingFriendUserIds, refreshList }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const [username, setUsername] = useState('');
  const { state, refusal, search, follow, reset } = usePlayerSearch({
    refuseOwn: ServerTextKey.YOU_CANNOT_ADD_YOURSELF_AS_A_FRIEND,
    refuseOther: ({ id }) =>
      existingFriendUserIds.includes(id) ? ServerTextKey.YOU_ARE_ALREADY_FRIENDS : undefined,
    refreshList,
  });
  const find = () => search(username);
  const searchAgain = () => {
    setUsername('');
    reset();
  };

  const close = { buttonThreeTitle: texts[ServerTextKey.CLOSE], buttonThreeOnPress: onClose };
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
            buttonOneTitle={capitalizeEachWord(texts[ServerTextKey.SEARCH_AGAIN])}
            buttonOneOnPress={searchAgain}
            {...close}
          />
        </ModalViewContainer>
      ) : (
        <ModalViewContainer>
          <ModalTitle title={capitalizeEachWord(texts[ServerTextKey.FRIEND_SEARCH])} />
          <ErrorIconText message={(state.status === 'asking' && state.message) || refusal} />
          <MyTextInput
            label={texts[ServerTextKey.USERNAME]}
            containerStyle={styles.input}
            autoFocus
            autoCapitalize="none"
            autoCorrect={false}
            keyboardType="default"
            textContentType="nickname"
            returnKeyType="search"
            value={username}
            onChangeText={setUsername}
            onSubmitEditing={find}
          />
          {(state.status === 'found' || state.status === 'following') && (
            <TouchableOpacity
              accessibilityRole="button"
              accessibilityLabel={`${texts[ServerTextKey.FOLLOW]} ${state.player.username}`}
              style={styles.player}
              onPress={() => follow(state.player)}
            >
              <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.name}>
                {emojiToCodePoint(state.player.username)}
              </MyText>
              <Ionicons name="add-circle" size={ThemeFontSizes.ExtraLarge} color={MyColors.white} />
            </TouchableOpacity>
          )}
          <ModalButtonContainer
            buttonOneTitle={texts[ServerTextKey.SEARCH]}
            buttonOneOnPress={find}
            {...close}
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
