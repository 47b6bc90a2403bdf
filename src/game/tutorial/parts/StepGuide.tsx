import { useAtomValue } from 'jotai';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { capitalizeEachWord } from '@/domain/utils/text';
import { type ControlPosition, sizeBelowBall } from '../../controls/calculateControlPosition';
import { FULL_GAUGE_SIZE, SMALLEST_GAUGE_SIZE } from '../../controls/PowerMeterCrescent';
import type { Step } from '../tutorialReducer';
import { PointingHand } from './PointingHand';
import { WordBox } from './WordBox';

type Props = { step: Step; ball: ControlPosition; onPutt(): void };

/** The hand at the control that is to be used now, and what to do with it. */
export function StepGuide({ step, ball, onPutt }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { width, height } = useWindowDimensions();
  const { top: topInset, bottom: bottomInset } = useSafeAreaInsets();

  if (step === 'aimRight') {
    const top = height / 2 + 35 + topInset;
    return (
      <>
        <View style={[styles.place, { top, right: 0 }]}>
          <PointingHand size={70} />
        </View>
        <WordBox
          text={texts[ServerTextKey.PRESS_HOLD_AIM]}
          style={[styles.place, { top: top + 70, left: width / 2 - 125, width: 250 }]}
        />
      </>
    );
  }

  if (step === 'powerUp') {
    const gauge = sizeBelowBall(ball, height, SMALLEST_GAUGE_SIZE);
    const scale = gauge / FULL_GAUGE_SIZE;
    const left = width / 2 + gauge / 2 - 10 * scale - 0.15 * gauge;
    return (
      <>
        <View style={[styles.place, { bottom: bottomInset, left }]}>
          <PointingHand size={65 * scale} />
        </View>
        <WordBox
          text={texts[ServerTextKey.PRESS_HOLD_POWER]}
          style={[styles.place, { bottom: gauge + bottomInset + 10, left: width / 2 - 125, width: 250 }]}
        />
      </>
    );
  }

  const top = ball.y + ball.circleDiameter - ball.height + ball.circleBorderWidth + topInset + 82;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={capitalizeEachWord(texts[ServerTextKey.TAP_BALL_TO_PUTT])}
      style={[styles.hand, { top, left: width / 2 + 15 }]}
      onPress={onPutt}
    >
      <PointingHand size={60} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  // Touches belong to the controls.
  place: { position: 'absolute', pointerEvents: 'none' },
  hand: { position: 'absolute' },
});
