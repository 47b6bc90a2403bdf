/*
 * Shows either list of friends in a virtualized list that scrolls within its parent. The hook
 * supplies the players and the active list, the frame handles loading and errors, and the rows
 * report a press back to the hook. Whether the list is cut to its first few depends only on
 * whether onShowMore was given.
 */
import { FlashList } from '@shopify/flash-list';
import { StyleSheet, View } from 'react-native';
import type { UserFriend } from '@/domain/records/social';
import { MY_FONT_FAMILY_EXTRA_BOLD } from '@/domain/Theme';
import { isNullOrEmptyGuid } from '@/domain/utils/validation';
import { FriendRow } from './FriendRow';
import { FriendsFrame, ListTop, ViewMoreRow } from './FriendsFrame';
import type { FriendsScreenEnum } from './FriendsScreenEnum';
import { FEW, useFriendsLists } from './useFriendsLists';

type Props = {
  initialFriendsScreen?: FriendsScreenEnum;
  /** Given where the whole list is somewhere else; here are only the first few then. */
  onShowMore?: (list: FriendsScreenEnum) => void;
};

/** Either list of friends, as high as its parent. */
export function FriendsSummary({ initialFriendsScreen, onShowMore }: Props) {
  const lists = useFriendsLists(initialFriendsScreen);
  const renderRow = ({ item }: { item: UserFriend }) => (
    <FriendRow friend={item} fontFamily={MY_FONT_FAMILY_EXTRA_BOLD} onOpen={lists.setOpenPlayerId} />
  );
  // The key remounts the list on a switch, so the scroll position of one list isn't carried to the
  // other. Rows whose id is missing or an empty guid are keyed by index, since they would
  // otherwise share one key.
  return (
    <View style={styles.column}>
      <FriendsFrame lists={lists}>
        <FlashList
          key={lists.active}
          data={onShowMore ? lists.players.slice(0, FEW) : lists.players}
          renderItem={renderRow}
          keyExtractor={({ id }, index) => (isNullOrEmptyGuid(id) ? String(index) : id)}
          showsVerticalScrollIndicator={false}
          ListHeaderComponent={<ListTop lists={lists} />}
          ListFooterComponent={
            <View style={styles.end}>
              <ViewMoreRow lists={lists} icon="chevron-right" onShowMore={onShowMore} />
            </View>
          }
        />
      </FriendsFrame>
    </View>
  );
}

/**
 * The minimum height leaves room below the last row even when the footer's row renders nothing.
 */
const styles = StyleSheet.create({ column: { flex: 1 }, end: { minHeight: 100 } });
