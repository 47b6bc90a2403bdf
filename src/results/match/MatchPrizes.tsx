/*
 * Shows the prizes of a match as a heading over centred, wrapping tiles, each a shaking picture
 * with the prize's name below it. It keeps no state and draws the prizes in the order given.
 */
import { Image } from 'expo-image';
import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { Prize } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MY_FONT_FAMILY_EXTRA_BOLD, MyColors, scaledFontSize } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { DiagonalShake } from '@/ui/DiagonalShake';
import { MyText } from '@/ui/MyText';

/**
 * The heading doesn't depend on the list, so an empty one still shows it; a caller who wants
 * nothing then has to leave the component out.
 */
export function MatchPrizes({ prizes }: { prizes: readonly Prize[] }) {
  // Only the heading comes from the server's texts; the names below are the prizes' own
  // `realName`.
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <View style={styles.box}>
      <MyText accessibilityRole="header" style={styles.title}>
        {`${capitalizeEachWord(texts[ServerTextKey.MATCH_PRIZES])}:`}
      </MyText>
      <View style={styles.tiles}>
        {prizes.map(({ id, imageUrl, realName }, at) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the same prize may be won twice
          <View key={`${at}-${id}`} style={styles.tile}>
            <DiagonalShake style={styles.picture}>
              <Image source={imageUrl} contentFit="contain" style={styles.whole} />
            </DiagonalShake>
            <MyText numberOfLines={2} adjustsFontSizeToFit style={styles.name}>
              {realName}
            </MyText>
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * Four tiles of 25% would fill the width before their gaps of 20 are added, so a row holds at most
 * three. The name's fixed 29 leaves 71 of the tile's 100 for the picture, which `aspectRatio`
 * makes a square. As the name keeps that height with one line or two, pictures in a row stay the
 * same size.
 */
const styles = StyleSheet.create({
  box: { width: '100%', gap: 10 },
  title: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: scaledFontSize(18),
    textAlign: 'center',
  },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 20 },
  tile: { width: '25%', height: 100, alignItems: 'center' },
  picture: { flex: 1, aspectRatio: 1 },
  whole: { width: '100%', height: '100%' },
  name: {
    width: '100%',
    height: 29,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_EXTRA_BOLD,
    fontSize: 25,
    textAlign: 'center',
    textShadowColor: 'rgba(0, 0, 0, 0.4)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 4,
  },
});
