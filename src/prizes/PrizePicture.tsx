import { Image } from 'expo-image';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import PointsIcon from '@/artwork/PointsIcon';
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { Prize } from '@/domain/records/prize';
import { TextEffectSample } from '@/ui/TextEffectSample';
import { textEffectOf } from './prizeRules';

type Props = { prize: Prize; style: StyleProp<ViewStyle> };

/** The prize's picture, fitted into the box that `style` gives; the box stays empty without one. */
export function PrizePicture({ prize, style }: Props) {
  return (
    <View style={style}>
      {!!prize.imageUrl && (
        <Image
          source={prize.imageUrl}
          recyclingKey={prize.imageUrl}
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
  const effect = textEffectOf(prize);
  if (!effect) return <PrizePicture prize={prize} style={style} />;
  return (
    <View style={[styles.sample, style]}>
      <TextEffectSample
        effect={effect}
        {...(isLarge ? { fontSize: 50, height: 60 } : { fontSize: 29, height: 34 })}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  sample: { justifyContent: 'center' },
});
