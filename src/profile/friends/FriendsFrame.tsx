/*
 * Holds the parts that the short and the full list of friends share: the switch between the two
 * lists, loading and error notes, the dialogs, and the rows above and below the players. None of
 * them keeps state; they read and change the one FriendsLists object that their parent got from
 * its hook. A press on a row sets openPlayerId there, which opens the profile, and both dialogs
 * get the same refresh to reload the list.
 */
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { OtherPlayerProfileModal } from '@/profile/OtherPlayerProfileModal';
import { LoadError } from '@/ui/LoadError';
import { MyText } from '@/ui/MyText';
import { ToggleSwitch } from '@/ui/ToggleSwitch';
import { ActionRow } from './FriendRow';
import { FriendsScreenEnum } from './FriendsScreenEnum';
import { UserSearchModal } from './UserSearchModal';
import { FEW, type FriendsLists } from './useFriendsLists';

/** The switch between the lists, and `children` once the active one is there. */
export function FriendsFrame({ lists, children }: { lists: FriendsLists; children: ReactNode }) {
  const texts = useAtomValue(serverTextDictAtom);
  // Loading goes before an error, so a retry shows the loading text even while an old error is
  // still set. Either one replaces the children entirely, including the search row.
  const content = () => {
    if (lists.loadingText) return <MyText style={styles.note}>{lists.loadingText}</MyText>;
    if (lists.error) return <LoadError message={lists.error} onRetry={lists.refresh} />;
    return children;
  };
  // The dialogs stand beside the content, not in it. A refresh they start may swap the rows for
  // the loading text, and they stay mounted meanwhile. The search is mounted only while it is
  // open.
  return (
    <>
      <ToggleSwitch activeId={lists.active} setActiveId={lists.setActive}>
        <ToggleSwitch.ButtonWrapper>
          <ToggleSwitch.Button id={FriendsScreenEnum.following} label={texts[ServerTextKey.FOLLOWING]} />
          <ToggleSwitch.Button
            id={FriendsScreenEnum.follower}
            label={capitalizeEachWord(texts[ServerTextKey.FOLLOWS_YOU])}
          />
        </ToggleSwitch.ButtonWrapper>
      </ToggleSwitch>
      {content()}
      <OtherPlayerProfileModal
        playerId={lists.openPlayerId}
        closeModal={() => lists.setOpenPlayerId(null)}
        refreshList={lists.refresh}
      />
      {lists.isSearching && (
        <UserSearchModal
          onClose={() => lists.setIsSearching(false)}
          existingFriendUserIds={lists.players.map((player) => player.friendUserId)}
          refreshList={lists.refresh}
        />
      )}
    </>
  );
}

/** Above the rows: the way to new players, and what to do about an empty list. */
export function ListTop({ lists }: { lists: FriendsLists }) {
  // Search is offered only in the list of those the player follows. This matters because the
  // search dialog takes the players of the current list as the ones already followed.
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <>
      {lists.isFollowing && (
        <ActionRow
          title={texts[ServerTextKey.SEARCH]}
          icon="search"
          onPress={() => lists.setIsSearching(true)}
        />
      )}
      {lists.players.length === 0 && (
        <MyText style={styles.note}>
          {texts[lists.isFollowing ? ServerTextKey.HOW_TO_FOLLOW_TXT : ServerTextKey.NO_ONE_FOLLOWING_TXT]}
        </MyText>
      )}
    </>
  );
}

type MoreProps = {
  lists: FriendsLists;
  icon: 'plus' | 'chevron-right';
  /**
   * Left out where the whole list is already on display; no row is drawn then.
   */
  onShowMore?: (list: FriendsScreenEnum) => void;
};

/** Leads from a shortened list to the whole one. */
export function ViewMoreRow({ lists, icon, onShowMore }: MoreProps) {
  const texts = useAtomValue(serverTextDictAtom);
  // With 8 players and five rows shown, 3 are left and the title says so. At exactly five the
  // difference is 0 and the row disappears, as it does for shorter lists, where it is negative.
  const more = lists.players.length - FEW;
  if (!onShowMore || more <= 0) return null;
  const title = fillText(texts[ServerTextKey.FRIENDSTAB_VIEW_MORE], more);
  return <ActionRow title={title} icon={icon} onPress={() => onShowMore(lists.active)} />;
}

const styles = StyleSheet.create({
  note: {
    marginVertical: 30,
    paddingHorizontal: 20,
    color: MyColors.white,
    fontSize: ThemeFontSizes.Medium,
    textAlign: 'center',
  },
});
