import { useAtomValue } from 'jotai';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import Animated, { ZoomIn } from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { Prize, UserPrizeBox } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors } from '@/domain/Theme';
import { capitalizeEachWord, upperCase } from '@/domain/utils/text';
import { PrizePicture } from '@/prizes/PrizePicture';
import { GoldTitleFullWidth } from '@/ui/GoldTitleFullWidth';
import { MyText } from '@/ui/MyText';
import { TapGuard } from '@/ui/TapGuard';
import { PulsingButton } from '../parts/PulsingButton';
import { useSafeSize } from '../parts/useSafeSize';
import { showcaseTileSide } from './boxLayout';
import { showcasePrizes, summaryOf } from './showcasePrizes';

type Props = {
  boxes: readonly UserPrizeBox[];
  prizes: readonly Prize[];
  onClose: (event: GestureResponderEvent) => void;
};

/** Everything that was earned, at a glance. */
export function Showcase({ boxes, prizes, onClose }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { width, height } = useSafeSize();
  const earned = showcasePrizes(boxes, prizes);
  const { names, bonusPlays } = summaryOf(earned);
  if (bonusPlays > 0)
    names.push(capitalizeEachWord(fillText(texts[ServerTextKey.X_BONUS_PLAYS], bonusPlays)));
  const side = showcaseTileSide(earned.length, width, height);
  return (
    <Animated.View entering={ZoomIn.duration(600)} style={styles.screen}>
      <View style={styles.column}>
        <GoldTitleFullWidth title={capitalizeEachWord(texts[ServerTextKey.YOU_EARNED])} />
        <View style={[styles.tiles, { height: 0.92 * height - 185 }]}>
          {earned.map((prize, at) => (
            <PrizePicture
              // biome-ignore lint/suspicious/noArrayIndexKey: unmerged prizes may be alike, and the list never changes
              key={at}
              prize={prize}
              style={{ width: side, height: side }}
            />
          ))}
        </View>
        <MyText numberOfLines={5} adjustsFontSizeToFit style={styles.summary}>
          {names.join(', ')}
        </MyText>
      </View>
      <TapGuard style={styles.way}>
        <PulsingButton
          title={upperCase(texts[ServerTextKey.CONTINUE])}
          height={0.08 * height}
          onPress={onClose}
        />
      </TapGuard>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, width: '100%', alignItems: 'center' },
  way: { width: '100%' },
  column: { flex: 1, width: '100%', justifyContent: 'space-between' },
  tiles: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
  summary: {
    maxHeight: 92,
    marginBottom: 8,
    paddingHorizontal: 16,
    color: MyColors.white,
    textAlign: 'center',
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: 20,
  },
});
