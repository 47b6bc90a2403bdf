/*
 * Shows the start of either friends list inside a scrolling page, followed by a button that leads
 * to the invitation. It uses the same hook and frame as the full list, but draws its few rows
 * directly instead of in a virtualized list. Returning to the screen reloads the list.
 */
import { type NavigationProp, useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { RouteParams } from '@/domain/NavScreenKeys';
import { MY_FONT_FAMILY_BOLD } from '@/domain/Theme';
import { ShareButton } from '@/ui/ShareButton';
import { FriendRow } from './FriendRow';
import { FriendsFrame, ListTop, ViewMoreRow } from './FriendsFrame';
import type { FriendsScreenEnum } from './FriendsScreenEnum';
import { FEW, useFriendsLists } from './useFriendsLists';

type Props = {
  initialFriendsScreen?: FriendsScreenEnum;
  onShowMore?: (list: FriendsScreenEnum) => void;
  /** Room below the content, for what floats over the screen. */
  bottomSpacing: number;
};

/** The first few of either list, within the profile. */
export function FriendsTab({ initialFriendsScreen, onShowMore, bottomSpacing }: Props) {
  const navigation = useNavigation<NavigationProp<RouteParams>>();
  const lists = useFriendsLists(initialFriendsScreen);
  // The focus effect depends on this function alone, not on the whole lists object. Should its
  // identity change while the screen is focused, the effect would run again and reload.
  const { refresh } = lists;

  // The lists load by themselves when they appear.
  const isFirstVisit = useRef(true);
  // The first focus only marks the visit, which avoids a second load beside the initial one. Every
  // later focus refreshes.
  useFocusEffect(
    useCallback(() => {
      if (!isFirstVisit.current) refresh();
      isFirstVisit.current = false;
    }, [refresh]),
  );

  // The invitation and the spacing are outside the frame, so they remain visible while the list
  // loads or shows an error.
  return (
    <ScrollView keyboardShouldPersistTaps="handled" showsVerticalScrollIndicator={false}>
      <FriendsFrame lists={lists}>
        <ListTop lists={lists} />
        {lists.players.slice(0, FEW).map((friend) => (
          <FriendRow
            key={friend.id}
            friend={friend}
            fontFamily={MY_FONT_FAMILY_BOLD}
            onOpen={lists.setOpenPlayerId}
          />
        ))}
        <ViewMoreRow lists={lists} icon="plus" onShowMore={onShowMore} />
      </FriendsFrame>
      <View style={styles.invite}>
        <ShareButton onPress={() => navigation.navigate('InviteModal')} />
      </View>
      <View style={{ height: bottomSpacing }} />
    </ScrollView>
  );
}

const styles = StyleSheet.create({ invite: { marginTop: 15 } });
