/*
 * A number field between a minus and a plus button. The text of the field is the only state; the
 * number is parsed from it on each render, so the field can be empty while it is being edited.
 * Buttons, typing and leaving the field all pass through `validate`, which wraps a step round but
 * cuts a typed number to the nearest bound. Each change is told through `onChangeCount`.
 */
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import {
  Pressable,
  type StyleProp,
  StyleSheet,
  TextInput,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

type Props = {
  min?: number;
  /** Without it, or with 0, nothing bounds the value. */
  max?: number;
  /**
   * Used for the first render only; later changes of it don't touch the field. 0 or nothing starts
   * at `min`.
   */
  initial?: number;
  onChangeCount?: (count: number) => void;
  /**
   * Turns off the two buttons; the field can still be typed in.
   */
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  signStyle?: StyleProp<TextStyle>;
  inputStyle?: StyleProp<TextStyle>;
};

/** A number to type, or to step through: beyond either end the buttons go on at the other. */
export function NumericTickerInput({
  min = 0,
  max,
  initial,
  onChangeCount,
  disabled = false,
  style,
  signStyle,
  inputStyle,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const [text, setText] = useState(() => String(initial || min));
  const typed = Number.parseInt(text, 10);
  // An empty field counts as `min` when it is compared with the bounds, while `typed` stays NaN.
  const value = Number.isNaN(typed) ? min : typed;

  // With 1 to 5, a count of 6 becomes 5 if clamped and 1 if not; 0 becomes 1 or 5. Without `max`
  // the count is returned as it is, even below `min`.
  const validate = (count: number, clamp: boolean) => {
    if (Number.isNaN(count)) return min;
    if (max && count < min) return clamp ? min : max;
    if (max && count > max) return clamp ? max : min;
    return count;
  };
  const set = (count: number) => {
    setText(String(count));
    onChangeCount?.(count);
  };
  // An emptied field stays empty, so that a new number can be typed, though the parent is told
  // `min` already. Leaving the field then writes `min` into it.
  const type = (newText: string) => {
    const count = Number.parseInt(newText, 10);
    if (Number.isNaN(count)) {
      setText('');
      onChangeCount?.(min);
    } else set(validate(count, true));
  };
  // Typing can't lead here, as it is clamped. It takes an `initial` above `max`, or a `max` that
  // was lowered later.
  const isTooHigh = !!max && value > max;

  // Steps start from `typed`, so on an empty field either button gives NaN and thereby `min`, not
  // `min` plus or minus one. `isAtEnd` fades the sign as well as disabling it; `disabled` alone
  // doesn't fade it.
  const sign = (label: string, step: number, isAtEnd: boolean) => (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled || isAtEnd}
      hitSlop={6}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      onPress={() => set(validate(typed + step, false))}
    >
      <MyText style={[styles.sign, signStyle, isAtEnd && styles.faint]}>{label}</MyText>
    </Pressable>
  );
  return (
    <View style={[styles.frame, style]}>
      {sign('−', -1, value <= 0)}
      <TextInput
        value={text}
        keyboardType="number-pad"
        returnKeyType="done"
        inputAccessoryViewButtonLabel={texts[ServerTextKey.DONE]}
        maxFontSizeMultiplier={1.3}
        numberOfLines={1}
        selectTextOnFocus
        style={[styles.input, inputStyle, isTooHigh && styles.tooHigh]}
        onChangeText={type}
        onBlur={() => set(validate(typed, true))}
      />
      {sign('+', 1, isTooHigh)}
    </View>
  );
}

/**
 * `tooHigh` comes last in the field's style list, so its grey wins over the colour of `input` and
 * of a given `inputStyle`. `minWidth: 0` lets the field shrink between the two buttons of fixed
 * width.
 */
const styles = StyleSheet.create({
  frame: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 44,
    overflow: 'hidden',
    borderRadius: 10,
    backgroundColor: MyColors.green,
  },
  button: { width: 40, height: '100%', alignItems: 'center', justifyContent: 'center' },
  pressed: { backgroundColor: 'rgba(255, 255, 255, 0.2)' },
  sign: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: 26, lineHeight: 30 },
  faint: { opacity: 0.5 },
  input: {
    flex: 1,
    minWidth: 0,
    height: 36,
    padding: 0,
    borderRadius: 6,
    color: MyColors.green,
    backgroundColor: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Large,
    textAlign: 'center',
  },
  tooHigh: { color: MyColors.lightGray },
});
