import { FlashList } from '@shopify/flash-list';
import { useAtomValue } from 'jotai';
import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userHasSelectedUsernameAtom, userIdAtom } from '@/domain/atoms/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { BandHeading } from '@/ui/BandHeading';
import { LeagueRankRow } from './LeagueRankRow';
import { LeagueZone } from './LeagueZone';
import type { LeagueItem } from './standings';

type Props = Pick<
  ComponentProps<typeof FlashList<LeagueItem>>,
  'initialScrollIndex' | 'refreshControl' | 'contentContainerStyle'
> & {
  items: readonly LeagueItem[];
  showDemotionZone: boolean;
  onPlayer: (userId: string) => void;
};

/** A league's players, zones and prizes. */
export function LeagueList({ items, showDemotionZone, onPlayer, ...list }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const ownId = useAtomValue(userIdAtom);
  const hasSelectedUsername = useAtomValue(userHasSelectedUsernameAtom);
  const guest = capitalizeEachWord(texts[ServerTextKey.GUEST]);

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
  return (
    <FlashList
      data={items}
      extraData={`${ownId} ${hasSelectedUsername} ${showDemotionZone}`}
      keyExtractor={({ key }) => key}
      getItemType={({ kind }) => kind}
      stickyHeaderIndices={items.flatMap(({ kind }, at) => (kind === 'prize' ? [at] : []))}
      showsVerticalScrollIndicator={false}
      nestedScrollEnabled
      renderItem={renderItem}
      {...list}
    />
  );
}

const styles = StyleSheet.create({
  prize: {
    marginVertical: 2,
    borderRadius: 8,
    backgroundColor: MyColors.darkOrange,
  },
});
