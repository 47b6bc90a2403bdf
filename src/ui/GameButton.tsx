import FontAwesome from '@expo/vector-icons/FontAwesome';
import { LinearGradient } from 'expo-linear-gradient';
import { type ComponentProps, type ReactNode, useState } from 'react';
import {
  type ColorValue,
  type GestureResponderEvent,
  type LayoutChangeEvent,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { MyColors } from '@/domain/Theme';
import { MoveDiagonal } from './MoveDiagonal';
import { MoveSideways } from './MoveSideways';
import { ParallelogramShapeSkia } from './ParallelogramShapeSkia';
import { type Sound, SoundId, Sounds } from './Sounds';
import { useSoundPlayer } from './useSoundPlayer';

const sinking = { duration: 100, easing: Easing.linear };

type Props = {
  children?: ReactNode;
  onPress?: (event: GestureResponderEvent) => void;
  onLongPress?: () => void;
  onLayout?: (event: LayoutChangeEvent) => void;
  disabled?: boolean;
  /** Colour of the face. */
  colorPrimary?: string;
  /** Colour of the body, seen under the face. */
  colorShadow?: string;
  colorBackdrop?: string;
  /** Room between backdrop and body. */
  backdropSize?: number;
  /** How high the face stands, and how far it sinks. */
  shadowHeight?: number;
  /** From top to bottom, in place of `colorPrimary`. */
  gradientColors?: readonly [ColorValue, ColorValue, ...ColorValue[]];
  disableOnPressAnimation?: boolean;
  pressSound?: Sound;
  disableSound?: boolean;
  showRedDotIndicator?: boolean;
  style?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  animatedStyle?: ComponentProps<typeof Animated.View>['style'];
  accessibilityLabel?: string;
};

/** The game's raised button: its face sinks while pressed, then it clicks and acts. */
export function GameButton(props: Props) {
  return <RaisedButton {...props} />;
}

/** `gleam` lies over the whole face, whatever room the content takes. */
function RaisedButton({
  children,
  gleam,
  onPress,
  onLongPress,
  onLayout,
  disabled = false,
  colorPrimary = MyColors.blue,
  colorShadow = MyColors.darkBlue,
  colorBackdrop,
  backdropSize = 4,
  shadowHeight = 8,
  gradientColors,
  disableOnPressAnimation = false,
  pressSound = Sounds[SoundId.TabClick],
  disableSound = false,
  showRedDotIndicator = false,
  style,
  containerStyle,
  animatedStyle,
  accessibilityLabel,
}: Props & { gleam?: ReactNode }) {
  const { playSound } = useSoundPlayer();
  const pressed = useSharedValue(0);

  const sink = () => {
    if (!disableOnPressAnimation) pressed.value = withTiming(1, sinking);
  };
  const rise = () => {
    if (disableOnPressAnimation) return;
    cancelAnimation(pressed);
    pressed.value = withTiming(0, sinking);
  };
  const press = (event: GestureResponderEvent) => {
    if (!disableSound) void playSound(pressSound);
    onPress?.(event);
  };

  const height = useAnimatedStyle(() => ({
    marginTop: -shadowHeight * (1 - pressed.value),
    paddingBottom: shadowHeight * (1 - pressed.value),
  }));
  // The body stands out above its box.
  const frameTop = useAnimatedStyle(() => ({ top: -shadowHeight * (1 - pressed.value) }));
  const corners = useAnimatedStyle(() => ({ borderRadius: 12 - 6 * pressed.value }));

  const bodyColor = disabled ? MyColors.gray : colorShadow;
  const content = <View style={[styles.content, containerStyle]}>{children}</View>;
  return (
    <Pressable
      android_disableSound
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      accessibilityState={{ disabled }}
      disabled={disabled}
      onLayout={onLayout}
      onPressIn={sink}
      onPressOut={rise}
      onPress={press}
      onLongPress={onLongPress}
      style={[styles.box, style, disabled && styles.untouchable]}
    >
      <View style={[styles.backdrop, { padding: backdropSize }]}>
        {colorBackdrop && (
          <Animated.View style={[styles.frame, { backgroundColor: colorBackdrop }, frameTop]} />
        )}
        <Animated.View
          style={[styles.body, { backgroundColor: bodyColor, borderColor: bodyColor }, height, animatedStyle]}
        >
          <Animated.View
            style={[styles.face, { backgroundColor: disabled ? MyColors.lightGray : colorPrimary }, corners]}
          >
            {gradientColors && !disabled ? (
              <LinearGradient colors={gradientColors} style={[styles.gradient, containerStyle]}>
                {content}
              </LinearGradient>
            ) : (
              content
            )}
            {gleam}
          </Animated.View>
        </Animated.View>
        {showRedDotIndicator && (
          <Animated.View style={[styles.redDot, height]}>
            <FontAwesome name="circle" size={19} color={MyColors.redIndicator} />
          </Animated.View>
        )}
      </View>
    </Pressable>
  );
}

type ShineProps = Props & { shine?: boolean; shineWidth?: number; shineHeight?: number };

/** The same button with a band of light sweeping over its face. */
GameButton.Shine = function ShiningGameButton({
  shine = false,
  shineWidth,
  shineHeight,
  onLayout,
  ...button
}: ShineProps) {
  const [size, setSize] = useState<{ width: number; band: number }>();
  const measure = (event: LayoutChangeEvent) => {
    const { width, height } = event.nativeEvent.layout;
    // A tall button is crossed at an angle, so its band must be longer than its diagonal.
    const band = height <= width ? height : width + Math.hypot(width, height);
    if (width > 0 && (width !== size?.width || band !== size.band)) setSize({ width, band });
    onLayout?.(event);
  };

  return (
    <RaisedButton
      {...button}
      onLayout={measure}
      gleam={
        shine &&
        size && (
          <Sweep
            width={size.width}
            tall={size.band > size.width}
            band={
              <ParallelogramShapeSkia
                shineWidth={shineWidth ?? size.width / 2}
                shineHeight={shineHeight ?? size.band}
              />
            }
          />
        )
      }
    />
  );
};

function Sweep({ width, tall, band }: { width: number; tall: boolean; band: ReactNode }) {
  if (!tall)
    return (
      <MoveSideways speed={2000} startPos={-150} endPos={width} style={styles.sweep}>
        {band}
      </MoveSideways>
    );
  return (
    <MoveDiagonal speed={2000} startPosX={-150} startPosY={-150} endPosX={width} style={styles.sweep}>
      <View style={styles.turned}>{band}</View>
    </MoveDiagonal>
  );
}

const styles = StyleSheet.create({
  box: { width: '100%', height: 80, margin: 1, marginTop: 10 },
  untouchable: { pointerEvents: 'none' },
  backdrop: { flex: 1 },
  frame: { position: 'absolute', right: 0, bottom: 0, left: 0, borderRadius: 20 },
  body: { flex: 1, borderRadius: 16, borderWidth: 1, overflow: 'hidden' },
  // Long texts shrink to the face instead of leaving it.
  content: { maxWidth: '100%' },
  face: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  gradient: {
    width: '100%',
    height: '100%',
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
  },
  redDot: { position: 'absolute', top: -6, right: -3 },
  sweep: { position: 'absolute', top: 0, left: 0, pointerEvents: 'none' },
  turned: { transform: [{ rotate: '30deg' }] },
});
