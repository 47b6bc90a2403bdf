import { useAtomValue } from 'jotai';
import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { LevelView } from './LevelView';
import { MyText } from './MyText';

const mascot = require('../assets/roozleFace.png');

type Props = {
  /** Made within the level. */
  madeXP: number;
  /** What the level spans; never 0. */
  levelXP: number;
  nextLevel?: number | null;
  style?: StyleProp<ViewStyle>;
};

/** How far the player is on the way to the next level. */
export function LevelMeter({ madeXP, levelXP, nextLevel, style }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const width = `${Math.min(100, Math.max(0, (madeXP / levelXP) * 100))}%` as const;
  return (
    <View style={[styles.bar, style]}>
      <View style={styles.track}>
        <View style={[styles.fill, { width }]} />
        <View style={[styles.gleam, { width }]} />
      </View>
      <MyText numberOfLines={1} adjustsFontSizeToFit maxScale={1} style={styles.count}>
        {`${madeXP}/${levelXP} ${texts[ServerTextKey.MAKES]}`}
      </MyText>
      <Image source={mascot} resizeMode="contain" style={styles.mascot} />
      <View style={styles.next}>
        <LevelView width={42} height={33} levelValue={nextLevel} borderWidth={3} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { height: 26, justifyContent: 'center' },
  track: {
    ...StyleSheet.absoluteFill,
    overflow: 'hidden',
    borderWidth: 1.5,
    borderRadius: 13,
    borderColor: MyColors.black,
    backgroundColor: MyColors.lightGray,
  },
  fill: { position: 'absolute', height: '100%', backgroundColor: '#fb6310' },
  gleam: { position: 'absolute', top: 3, height: 4, backgroundColor: '#fac06d' },
  count: {
    marginLeft: 16,
    marginRight: 21,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Small,
    textAlign: 'center',
    textShadowColor: MyColors.black,
    textShadowOffset: { width: 0.6, height: 0.6 },
    textShadowRadius: 1,
  },
  // Both stand out a little over the bar's ends.
  mascot: { position: 'absolute', left: -15, width: 30, height: 30 },
  next: { position: 'absolute', top: -5, right: -25 },
});
