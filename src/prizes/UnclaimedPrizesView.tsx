import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { FlatList, ScrollView, StyleSheet, View } from 'react-native';
import PuzzledMascotArt from '@/artwork/PuzzledMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { UserPrize } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { CustomTextButton } from '@/ui/Buttons';
import { MyText } from '@/ui/MyText';
import { ClaimedPrizes } from './won/ClaimedPrizes';
import type { ShownPrize } from './won/captions';
import { PrizeCard } from './won/PrizeCard';
import { type PointsRow, pointsPrize } from './won/pointsPrizes';
import { prizesPage } from './won/prizesPage';
import { RisingTrophy } from './won/RisingTrophy';

export type { PointsRow };

type Props = {
  isActive: boolean;
  prizes: readonly UserPrize[];
  prizesClaimed: boolean;
  /** The view brings its own buttons. */
  showButton?: boolean;
  error?: string;
  onPress?: () => void;
  loading?: boolean;
  resultsScreen?: boolean;
  appendPointsPrizes?: readonly PointsRow[];
  courseTotalHoleNumber?: number;
};

/** Prizes to claim, then a summary of what was claimed. */
export function UnclaimedPrizesView({
  isActive,
  prizes,
  prizesClaimed,
  showButton = false,
  error,
  onPress,
  loading = false,
  resultsScreen = false,
  appendPointsPrizes = [],
  courseTotalHoleNumber,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  // The summary still tells what was listed, when none of it is unclaimed any more.
  const [shown] = useState<readonly ShownPrize[]>(() => [
    ...prizes,
    ...appendPointsPrizes.map((row) => pointsPrize(texts, row)),
  ]);

  if (prizesClaimed) return <ClaimedPrizes prizes={shown} showButton={showButton} loading={loading} />;
  if (error) {
    return (
      <ScrollView accessibilityRole="alert" contentContainerStyle={prizesPage.centred}>
        <MyText accessibilityRole="header" style={prizesPage.title}>
          {texts[ServerTextKey.UH_OH]}
        </MyText>
        <PuzzledMascotArt width={200} height={200} />
        <MyText style={prizesPage.text}>{error}</MyText>
      </ScrollView>
    );
  }
  return (
    <View style={styles.page}>
      <FlatList
        data={shown}
        keyExtractor={({ id, prizeAwarded }, index) => `${index}-${id ?? prizeAwarded?.id}`}
        ListHeaderComponent={
          <View style={styles.head}>
            <MyText accessibilityRole="header" style={prizesPage.title}>
              {capitalizeEachWord(texts[ServerTextKey.YOU_WON])}
            </MyText>
            <RisingTrophy plays={isActive} />
          </View>
        }
        renderItem={({ item, index }) => (
          <PrizeCard
            prize={item}
            index={index}
            fromResultScreen={resultsScreen}
            totalHoles={courseTotalHoleNumber}
          />
        )}
      />
      {showButton && (
        <View style={styles.foot}>
          <CustomTextButton
            title={capitalizeEachWord(texts[ServerTextKey.CLAIM_ALL])}
            loading={loading}
            containerStyle={styles.button}
            onPress={onPress}
          />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  head: { paddingTop: 15 },
  foot: { padding: 15 },
  button: { backgroundColor: MyColors.green },
});
