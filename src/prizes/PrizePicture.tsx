import { Image } from 'expo-image';
import { useAtomValue } from 'jotai';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import PointsIcon from '@/artwork/PointsIcon';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { Prize } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD } from '@/domain/Theme';
import { UsernameDisplay } from '@/ui/UsernameDisplay';
import { textEffectOf } from './prizeRules';

type Props = { prize: Prize; style: StyleProp<ViewStyle> };

/** The prize's picture, fitted into the box that `style` gives; the box stays empty without one. */
export function PrizePicture({ prize, style }: Props) {
  return (
    <View style={style}>
      {!!prize.imageUrl && (
        <Image
          source={prize.imageUrl}
          contentFit="contain"
          accessibilityLabel={prize.name ?? undefined}
          style={StyleSheet.absoluteFill}
        />
      )}
    </View>
  );
}

/** The same for the prize that stands for a whole tournament: points have no picture of their own there. */
export function TopPrizePicture({ prize, style }: Props) {
  if (prize.prizeType !== PrizeTypeLocal.Points) return <PrizePicture prize={prize} style={style} />;
  return (
    <View style={style}>
      <PointsIcon width="100%" height="100%" />
    </View>
  );
}

/** The same where a prize is for sale: a text effect is shown at work. */
export function PrizePreview({ prize, isLarge = false, style }: Props & { isLarge?: boolean }) {
  const texts = useAtomValue(serverTextDictAtom);
  const effect = textEffectOf(prize);
  if (!effect) return <PrizePicture prize={prize} style={style} />;
  return (
    <View style={[styles.sample, style]}>
      <UsernameDisplay
        username={texts[ServerTextKey.TEXT_EFFECT_SAMPLE_NAME]}
        textEffectType={effect}
        fontFamily={MY_FONT_FAMILY_BOLD}
        {...(isLarge ? { fontSize: 50, height: 60 } : { fontSize: 29, height: 34 })}
        justifyContent="center"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  sample: { justifyContent: 'center' },
});
