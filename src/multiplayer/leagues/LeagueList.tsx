import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { useAtomValue } from 'jotai';
import { type ComponentProps, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userHasSelectedUsernameAtom, userIdAtom } from '@/domain/atoms/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { capitalizeFirstOfSentence } from '@/domain/utils/text';
import { BandHeading } from '@/ui/BandHeading';
import { LeagueRankRow } from './LeagueRankRow';
import { LeagueZone } from './LeagueZone';
import { LEAGUE_ROW_HEIGHT, leagueRow } from './leagueRow';
import type { LeagueItem } from './standings';

type Props = Pick<ComponentProps<typeof FlashList<LeagueItem>>, 'initialScrollIndex' | 'refreshControl'> & {
  items: readonly LeagueItem[];
  showDemotionZone: boolean;
  onPlayer: (userId: string) => void;
};

/** A league's players, zones and prizes. */
export function LeagueList({ items, showDemotionZone, initialScrollIndex, refreshControl, onPlayer }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const ownId = useAtomValue(userIdAtom);
  const hasSelectedUsername = useAtomValue(userHasSelectedUsernameAtom);
  const guest = capitalizeFirstOfSentence(texts[ServerTextKey.GUEST]);

  const renderItem = ({ item }: { item: LeagueItem }) => {
    if (item.kind === 'zone') return <LeagueZone zoneType={item.zone} showDemotionZone={showDemotionZone} />;
    if (item.kind === 'prize') {
      return <BandHeading text={item.text} style={styles.prize} />;
    }
    const { badgeImageUrl, username, ...row } = item.row;
    const isCurrentPlayer = !!row.userId && row.userId === ownId;
    return (
      <LeagueRankRow
        {...row}
        username={isCurrentPlayer && !hasSelectedUsername ? guest : username}
        userBadgeImage={badgeImageUrl}
        isCurrentPlayer={isCurrentPlayer}
        onPress={onPlayer}
      />
    );
  };

  // The last screenful, too, begins with a whole row.
  const list = useRef<FlashListRef<LeagueItem>>(null);
  const [footHeight, setFootHeight] = useState(0);
  const openAgain = () => {
    if (initialScrollIndex)
      list.current?.scrollToOffset({ offset: initialScrollIndex * LEAGUE_ROW_HEIGHT, animated: false });
  };
  return (
    <View
      style={styles.whole}
      onLayout={({ nativeEvent }) => setFootHeight(nativeEvent.layout.height % LEAGUE_ROW_HEIGHT)}
    >
      <FlashList
        ref={list}
        data={items}
        extraData={`${ownId} ${hasSelectedUsername} ${showDemotionZone}`}
        keyExtractor={({ key }) => key}
        stickyHeaderIndices={items.flatMap(({ kind }, at) => (kind === 'prize' ? [at] : []))}
        showsVerticalScrollIndicator={false}
        nestedScrollEnabled
        renderItem={renderItem}
        initialScrollIndex={initialScrollIndex}
        maintainVisibleContentPosition={{ disabled: true }}
        refreshControl={refreshControl}
        ListFooterComponent={<View style={{ height: footHeight }} onLayout={openAgain} />}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  whole: { flex: 1 },
  prize: {
    ...leagueRow,
    borderRadius: 10,
    backgroundColor: MyColors.darkOrange,
  },
});
