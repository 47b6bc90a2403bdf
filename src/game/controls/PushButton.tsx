/*
 * Draws a round button and turns its gestures into one push or a lasting one. A tap and the end of
 * a hold both lead to coolDown, which sets the resting state, swaps label and colour, and lets the
 * button rise again. While that state is set, useHold is told that the button is off. Two shared
 * values drive the picture: depth shrinks and fades the disc, ring sends a circle outwards for as
 * long as the hold lasts.
 */
import { Circle, Group, Text } from '@shopify/react-native-skia';
import { useAtomValue } from 'jotai';
import { memo, useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import {
  useDerivedValue,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { ControlsConfig } from '@/domain/records/course';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { upperCase } from '@/domain/utils/text';
import { haptics } from '@/platform/haptics';
import { drawable, widthOf } from '@/ui/canvasFonts';
import { Drawing } from '@/ui/Drawing';
import { SystemWords } from '@/ui/SystemWords';
import { useTitleFont } from '@/ui/useTitleFont';
import { CustomPressable } from './CustomPressable';
import { type ControlPosition, sizeBelowBall } from './calculateControlPosition';
import { controlLabel } from './controlLabel';
import { AIM_SPEED } from './TapAimControls';
import { useHold } from './useHold';

const SMALLEST_SIZE = 140;
const LABEL_SIZE = 48;
const COOLDOWN_MS = 1000;

type Props = {
  onNudge(step: number): void;
  onLongPressStart(speed: number): void;
  onLongPressComplete(): void;
  controlPosition: ControlPosition;
  forceControlConfig?: ControlsConfig | null;
};

/** The one button of a hole without putter: a tap pushes once, a hold goes on pushing. It rests after each use. */
export const PushButton = memo(function PushButton({
  onNudge,
  onLongPressStart,
  onLongPressComplete,
  controlPosition,
  forceControlConfig,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const size = sizeBelowBall(controlPosition, useWindowDimensions().height, SMALLEST_SIZE);
  // At size 140 the radius is 65 and the centre 75, in a view 150 wide. The 10 points left around
  // the disc give the ring its room.
  const radius = size / 2 - 5;
  const center = size / 2 + 5;
  const label = controlLabel(forceControlConfig, 'DisplayLabel') ?? upperCase(texts[ServerTextKey.FILL]);
  const cooldown = upperCase(texts[ServerTextKey.COOLDOWN]);
  // Both fonts are prepared at each render, since a hook must not be called only in one of the two
  // states.
  const labelFont = useTitleFont(label, LABEL_SIZE, 2 * radius - 15);
  const cooldownFont = useTitleFont(cooldown, LABEL_SIZE, 2 * radius - 15);

  /** From 0 to 1: how deep the button is pressed, and how far the ring has run outwards. */
  const depth = useSharedValue(0);
  const ring = useSharedValue(0);
  const [isCoolingDown, setIsCoolingDown] = useState(false);
  // Setting the state to true again while it is true does not restart the timer. The cleanup stops
  // it when the button unmounts in mid-rest.
  useEffect(() => {
    if (!isCoolingDown) return;
    const timer = setTimeout(() => setIsCoolingDown(false), COOLDOWN_MS);
    return () => clearTimeout(timer);
  }, [isCoolingDown]);

  const coolDown = () => {
    setIsCoolingDown(true);
    // Jumps to fully pressed, then rises over the whole cooldown, so the end of the movement marks
    // the end of the rest. After a tap the jump is what shows the press; after a hold depth is
    // already 1.
    depth.set(withSequence(withTiming(1, { duration: 0 }), withTiming(0, { duration: COOLDOWN_MS })));
  };
  const hold = useHold<'push'>({
    isOn: () => !isCoolingDown,
    onStart() {
      onLongPressStart(AIM_SPEED);
      haptics.tap('heavy');
      depth.set(1);
      // One round takes 700 ms: 500 to run out, 200 of waiting while invisible, then a jump back
      // to 0.
      const run = withSequence(
        withTiming(1, { duration: 500 }),
        withDelay(200, withTiming(0, { duration: 0 })),
      );
      // Repeats without end; only setting ring to another value, as onEnd does, stops it.
      ring.set(withRepeat(run, -1));
    },
    // The push is ended first, then the ring is put back onto the edge and the rest begins.
    onEnd() {
      onLongPressComplete();
      ring.set(0);
      coolDown();
    },
  });
  const tap = () => {
    // Leaves before the nudge and before coolDown, so a refused tap neither pushes nor lengthens
    // the rest.
    if (!hold.isFree('push')) return;
    onNudge(1);
    haptics.tap('heavy');
    haptics.tap('heavy');
    coolDown();
  };

  const pressed = useDerivedValue(() => [{ scale: 1 - 0.12 * depth.get() }]);
  const discOpacity = useDerivedValue(() => 1 - 0.2 * depth.get());
  // The ring sits within the pressed group, so both scales count: with radius 65 it reaches 65 *
  // 0.88 * 1.17, about 66.9, during a hold.
  const grown = useDerivedValue(() => [{ scale: 1 + 0.17 * ring.get() }]);
  const ringOpacity = useDerivedValue(() => 1 - ring.get());

  const text = isCoolingDown ? cooldown : label;
  const font = isCoolingDown ? cooldownFont : labelFont;
  // Counted from the radius, which is 10 less than the centre: at size 140 and font size 48 the
  // baseline is 89, 14 below the centre.
  const baseline = radius + font.getSize() / 2;
  const circle = { cx: center, cy: center, r: radius };
  const outline = { ...circle, style: 'stroke', color: MyColors.white } as const;
  // Scaling needs this point; without it the shapes would shrink towards the canvas's top left
  // corner. The gesture's finalizing also follows a hold that never began, so release may run
  // without a press before it.
  const origin = { x: center, y: center };
  return (
    <CustomPressable
      onTap={tap}
      onLongPress={() => hold.press('push')}
      onPressOut={() => hold.release('push')}
    >
      <View
        accessible
        accessibilityRole="button"
        accessibilityLabel={text}
        accessibilityState={{ disabled: isCoolingDown }}
        style={[styles.button, { width: size + 10, height: size + 10, marginLeft: -center }]}
      >
        <Drawing
          style={styles.drawing}
          words={
            <SystemWords
              text={text}
              font={font}
              x={center}
              y={baseline}
              room={2 * radius - 15}
              color={MyColors.white}
            />
          }
        >
          <Group origin={origin} transform={pressed}>
            <Circle {...circle} color={isCoolingDown ? 'grey' : 'rgb(253,135,0)'} opacity={discOpacity} />
            <Circle {...outline} strokeWidth={4} />
            <Group origin={origin} transform={grown} opacity={ringOpacity}>
              <Circle {...outline} strokeWidth={5} />
            </Group>
            <Text
              text={drawable(text, font)}
              font={font}
              x={center - widthOf(text, font) / 2}
              y={baseline}
              color={MyColors.white}
            />
          </Group>
        </Drawing>
      </View>
    </CustomPressable>
  );
});

const styles = StyleSheet.create({
  button: { position: 'absolute', bottom: 0, left: '50%' },
  drawing: { flex: 1 },
});
