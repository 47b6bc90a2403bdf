import { useAtomValue } from 'jotai';
import { type ReactNode, useState } from 'react';
import { StyleSheet, TouchableOpacity } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { FoundUser } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord, emojiToCodePoint } from '@/domain/utils/text';
import { ErrorIconText, ModalButtonContainer, ModalTitle, ModalViewContainer } from '@/ui/ModalParts';
import { MyText } from '@/ui/MyText';
import { MyTextInput } from '@/ui/MyTextInput';
import type { usePlayerSearch } from './usePlayerSearch';

type Props = Pick<ReturnType<typeof usePlayerSearch>, 'state' | 'refusal' | 'search'> & {
  title: string;
  /** What a tap on the found player does, in a word and a picture. */
  action: string;
  icon: ReactNode;
  onPlayer: (player: FoundUser) => void;
  onClose: () => void;
};

/** Asks for a name and shows whom it belongs to. */
export function PlayerSearchForm({ state, refusal, search, title, action, icon, onPlayer, onClose }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const [username, setUsername] = useState('');
  const find = () => search(username);
  return (
    <ModalViewContainer>
      <ModalTitle title={capitalizeEachWord(title)} />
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
      {(state.status === 'found' || state.status === 'following') && (
        <TouchableOpacity
          accessibilityRole="button"
          accessibilityLabel={`${action} ${state.player.username}`}
          style={styles.player}
          onPress={() => onPlayer(state.player)}
        >
          <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.name}>
            {emojiToCodePoint(state.player.username)}
          </MyText>
          {icon}
        </TouchableOpacity>
      )}
      <ModalButtonContainer
        buttonOneTitle={texts[ServerTextKey.SEARCH]}
        buttonOneOnPress={find}
        buttonThreeTitle={texts[ServerTextKey.CLOSE]}
        buttonThreeOnPress={onClose}
      />
    </ModalViewContainer>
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
