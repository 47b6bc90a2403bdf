import { LinearGradient, type SkFont, Text, vec } from '@shopify/react-native-skia';
import { useAtomValue } from 'jotai';
import { useEffect, useEffectEvent } from 'react';
import { Image, StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { Equivalent, MyColors } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { drawable, familyWriting, matchCanvasFont, widthOf } from '@/ui/canvasFonts';
import { Drawing } from '@/ui/Drawing';
import { SystemWords } from '@/ui/SystemWords';
import { useLocalizedFontFamily } from '@/ui/useLocalizedFontFamily';
import type { BonusBall } from '../round/gameState';

const lightning = require('../../assets/lightning.png');

const COLUMN_WIDTH = 92;
const LINES_TOP = 100;
const MARK = { width: 30, height: 40 };
/** Under the hole's timer. */
const MARK_PLACE = { x: (COLUMN_WIDTH - MARK.width) / 2, y: 108 };
const MARK_START_Y = 156;
const GRADIENT = ['#fef24a', '#fd7e00'];
const EDGE = '#853313';

const SETTLE_MS = 400;
const STAND_MS = 1200;
const settle = () => withTiming(1, { duration: SETTLE_MS, easing: Easing.out(Easing.back(3)) });
const pop = (peak: number, duration: number) => withSequence(withTiming(peak, { duration }), settle());

type Props = {
  bonusBall: BonusBall;
  /** Play the entrance: two large lines, which then shrink into the small mark. */
  shouldAnimate: boolean;
  /** Comes as the entrance starts, so that it is played once. */
  onAnimationComplete: () => void;
  showSmallIndicator: boolean;
};

export function BonusBallIndicator({
  bonusBall: { multiplier },
  shouldAnimate,
  onAnimationComplete,
  showSmallIndicator,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const window = useWindowDimensions();
  const wished = useLocalizedFontFamily()(Equivalent);
  const smallFont = matchCanvasFont({ fontFamily: wished, fontSize: 28 });
  const lines = [
    `${capitalizeEachWord(texts[ServerTextKey.BONUS_BALL])}!`,
    capitalizeEachWord(fillText(texts[ServerTextKey.X_X_WINNINGS], multiplier)),
  ] as const;
  const fontFamily = familyWriting(lines.join(''), wished) ?? wished;
  const largeFont = matchCanvasFont({ fontFamily, fontSize: 45 });
  const centred = (line: string) => (window.width - widthOf(line, largeFont)) / 2;
  const small = `${multiplier}x`;

  const textScale = useSharedValue(0);
  const textOpacity = useSharedValue(0);
  const markX = useSharedValue(Math.max(0, centred(lines[1]) - 35));
  const markY = useSharedValue(MARK_START_Y);
  const markScale = useSharedValue(0);
  const multiplierOpacity = useSharedValue(0);

  const enter = useEffectEvent(() => {
    if (!shouldAnimate) {
      markX.value = MARK_PLACE.x;
      markY.value = MARK_PLACE.y;
      markScale.value = pop(1.1, 300);
      multiplierOpacity.value = withTiming(1, { duration: 300 });
      return;
    }
    textOpacity.value = withTiming(1, { duration: 500 });
    markScale.value = pop(1.3, 500);
    textScale.value = withSequence(
      withTiming(1.3, { duration: 500 }),
      settle(),
      withDelay(STAND_MS, withTiming(0, { duration: 500 })),
    );
    const leaveMs = 500 + SETTLE_MS + STAND_MS;
    markX.value = withDelay(leaveMs, withTiming(MARK_PLACE.x, { duration: 500 }));
    markY.value = withDelay(leaveMs, withTiming(MARK_PLACE.y, { duration: 500 }));
    multiplierOpacity.value = withDelay(leaveMs + 500, withTiming(1, { duration: 300 }));
    onAnimationComplete();
  });
  useEffect(() => enter(), []);

  const linesStyle = useAnimatedStyle(() => ({
    opacity: textOpacity.value,
    transform: [{ scale: textScale.value }],
  }));
  const markStyle = useAnimatedStyle(() => ({
    transform: [{ translateX: markX.value }, { translateY: markY.value }, { scale: markScale.value }],
  }));
  const multiplierStyle = useAnimatedStyle(() => ({
    opacity: multiplierOpacity.value,
    transform: [{ translateY: markY.value }],
  }));
  return (
    <View accessible accessibilityLabel={lines.join(' ')} style={styles.place}>
      <Animated.View style={[styles.lines, { width: window.width }, linesStyle]}>
        <Drawing
          style={styles.fill}
          words={lines.map((text, at) => (
            <SystemWords
              key={text}
              text={text}
              font={largeFont}
              x={window.width / 2}
              y={42 + 50 * at}
              room={window.width - 20}
              color={MyColors.warning}
            />
          ))}
        >
          {lines.map((text, at) => (
            <Lettering
              key={text}
              text={drawable(text, largeFont)}
              font={largeFont}
              x={centred(text)}
              y={42 + 50 * at}
              gradientEnd={490}
              hasShadow
            />
          ))}
        </Drawing>
      </Animated.View>
      {showSmallIndicator && (
        <>
          <Animated.View style={[styles.multiplier, multiplierStyle]}>
            <Drawing style={styles.fill}>
              <Lettering
                text={small}
                font={smallFont}
                x={(COLUMN_WIDTH - widthOf(small, smallFont)) / 2}
                y={68}
                gradientEnd={200}
              />
            </Drawing>
          </Animated.View>
          <Animated.View style={[styles.mark, markStyle]}>
            <Image source={lightning} resizeMode="contain" style={styles.fill} />
          </Animated.View>
        </>
      )}
    </View>
  );
}

type LetteringProps = {
  text: string;
  font: SkFont;
  x: number;
  y: number;
  gradientEnd: number;
  hasShadow?: boolean;
};

const Lettering = ({ gradientEnd, hasShadow, ...place }: LetteringProps) => (
  <>
    {hasShadow && <Text {...place} y={place.y + 3} color="#68300e" />}
    <Text {...place}>
      <LinearGradient start={vec(0, 0)} end={vec(0, gradientEnd)} colors={GRADIENT} />
    </Text>
    <Text {...place} style="stroke" strokeWidth={1} color={EDGE} />
  </>
);

const styles = StyleSheet.create({
  place: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  fill: { flex: 1, width: '100%' },
  lines: { position: 'absolute', top: LINES_TOP, height: 118 },
  multiplier: { position: 'absolute', width: COLUMN_WIDTH, height: 80 },
  mark: { position: 'absolute', ...MARK },
});
