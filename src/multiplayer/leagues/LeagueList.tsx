import { FlashList } from '@shopify/flash-list';
import { useAtomValue } from 'jotai';
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userHasSelectedUsernameAtom, userIdAtom } from '@/domain/atoms/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { MyText } from '@/ui/MyText';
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
      return (
        <View style={styles.prize}>
          <MyText accessibilityRole="header" numberOfLines={1} adjustsFontSizeToFit style={styles.prizeText}>
            {item.text}
          </MyText>
        </View>
      );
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
    height: 30,
    marginVertical: 2,
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: MyColors.darkOrange,
  },
  prizeText: { paddingHorizontal: 10, color: MyColors.white, fontSize: 20, textAlign: 'center' },
});
