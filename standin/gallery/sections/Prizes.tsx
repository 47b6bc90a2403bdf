/*
 * Draws prize pictures in tiles of equal size: an ordinary image, a prize known only by its type,
 * a text effect and a prize with a name but no picture.
 */
import { StyleSheet, View } from 'react-native';
import { CosmeticTypeLocal, PrizeTypeLocal } from '@/domain/LocalEnums';
import type { Prize } from '@/domain/records/prize';
import { MyColors } from '@/domain/Theme';
import { PrizePicture, PrizePreview, TopPrizePicture } from '@/prizes/PrizePicture';

const cap: Prize = { name: 'Golf Cap', imageUrl: '/pictures/prize/cap' };
/**
 * Wraps the name of a text effect in the nested shape of a cosmetic prize. The outer type marks
 * the prize as cosmetic and the inner one says which kind, so both are filled in along with the
 * effect itself.
 */
const effect = (textEffectType: string): Prize => ({
  prizeType: PrizeTypeLocal.Cosmetic,
  relatedObject: { cosmeticType: CosmeticTypeLocal.TextEffect, cosmeticData: { textEffectType } },
});

export function Pictures() {
  return (
    <View style={styles.row}>
      <PrizePicture prize={cap} style={styles.tile} />
      <TopPrizePicture prize={{ prizeType: PrizeTypeLocal.Points }} style={styles.tile} />
      <PrizePreview prize={effect('ShimmerGold')} style={styles.tile} />
      <PrizePicture prize={{ name: 'Without a picture' }} style={styles.tile} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  tile: { width: 100, height: 100, borderRadius: 10, backgroundColor: MyColors.darkBlue },
});
