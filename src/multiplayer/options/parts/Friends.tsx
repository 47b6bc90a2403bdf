import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { StyleSheet, TouchableOpacity } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userHasSelectedUsernameAtom, usernameAtom } from '@/domain/atoms/user';
import type { FoundUser, UserFriend } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import type { Selection } from '../MatchSetup';
import { PlayerRow } from './PlayerRow';
import { RestOfList } from './RestOfList';
import { SectionTitle } from './SectionTitle';

const FIRST_ROWS = 5;

type Props = {
  friends: UserFriend[];
  selection?: Selection;
  isLoading: boolean;
  onSelect: (selection: Exclude<Selection, { kind: 'challenge' }> | undefined) => void;
  onSearch: () => void;
};

/** Whom to challenge: a friend, or anybody found by name. */
export function Friends({ friends, selection, isLoading, onSelect, onSearch }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const hasName = useAtomValue(userHasSelectedUsernameAtom);
  const username = useAtomValue(usernameAtom);
  const [showsAll, setShowsAll] = useState(false);
  const searched: FoundUser | undefined = selection?.kind === 'searched' ? selection.player : undefined;
  const selectedId = selection?.kind === 'friend' ? selection.userId : undefined;
  const title = hasName
    ? texts[ServerTextKey.CHALLENGE]
    : fillText(texts[ServerTextKey.CHALLENGE_GUEST_YOUR_NAME], username);

  const shown = friends
    .slice(0, showsAll ? undefined : FIRST_ROWS)
    .filter(({ friendUsername }) => !searched || friendUsername !== searched.username);
  return (
    <>
      <SectionTitle icon="people" title={title} />
      {isLoading ? (
        <MySpinner color={MyColors.white} style={styles.spinner} />
      ) : (
        <>
          <TouchableOpacity accessibilityRole="button" style={styles.search} onPress={onSearch}>
            <MyText style={styles.text}>{texts[ServerTextKey.SEARCH]}</MyText>
            <FontAwesome name="search" size={18} color={MyColors.white} aria-hidden />
          </TouchableOpacity>
          {searched && (
            <PlayerRow username={searched.username} isSelected onPress={() => onSelect(undefined)} />
          )}
          {friends.length > 0 && (
            <MyText style={styles.subtitle}>{capitalizeEachWord(texts[ServerTextKey.FRIENDS])}</MyText>
          )}
          {shown.map(({ id, friendUserId, friendUsername, friendUserDisplay }) => {
            const isSelected = !!friendUserId && friendUserId === selectedId;
            return (
              <PlayerRow
                key={id}
                username={friendUsername}
                display={friendUserDisplay}
                isSelected={isSelected}
                onPress={() =>
                  onSelect(isSelected || !friendUserId ? undefined : { kind: 'friend', userId: friendUserId })
                }
              />
            );
          })}
          <RestOfList
            hidden={friends.length - FIRST_ROWS}
            isShown={showsAll}
            onToggle={() => setShowsAll(!showsAll)}
          />
        </>
      )}
    </>
  );
}

const text = { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Medium };
const styles = StyleSheet.create({
  spinner: { marginVertical: 24 },
  search: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: 46,
    marginTop: 6,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: MyColors.white,
    borderRadius: 10,
  },
  text,
  subtitle: { ...text, marginTop: 12 },
});
