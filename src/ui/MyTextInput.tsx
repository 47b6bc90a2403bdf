/*
 * Text fields in the app's style: one with a label, one with a counter as well, and a bare
 * multiline area. The first two go through `Field`, which holds back `autoFocus` until the
 * `Arrived` context is true; the area uses `TextInput` directly and does not wait.
 */
import { type Ref, useContext } from 'react';
import {
  type StyleProp,
  StyleSheet,
  TextInput,
  type TextInputProps,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { MY_FONT_FAMILY, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { device } from '@/platform/device';
import { MyText } from './MyText';
import { Arrived } from './TapGuard';

type Labelled = TextInputProps & {
  label?: string;
  labelTextStyle?: StyleProp<TextStyle>;
  containerStyle?: StyleProp<ViewStyle>;
};

/**
 * The label doubles as the accessibility label, unless the caller passes another one.
 */
export function MyTextInput({
  label,
  labelTextStyle,
  containerStyle,
  style,
  ref,
  ...input
}: Labelled & { ref?: Ref<TextInput> }) {
  return (
    <View style={[styles.column, containerStyle]}>
      <Label text={label} style={labelTextStyle} />
      <Field accessibilityLabel={label} {...input} ref={ref} style={[styles.input, styles.alone, style]} />
    </View>
  );
}

/** With the length typed so far and the longest allowed. */
export function MyTextInputCounter({
  label,
  labelTextStyle,
  containerStyle,
  style,
  counterLength,
  counterMax,
  ...input
}: Labelled & { counterLength: number; counterMax: number }) {
  // The two counter numbers are only shown. What limits the typing is a `maxLength` among the
  // input's props.
  return (
    <View style={[styles.column, containerStyle]}>
      <Label text={label} style={labelTextStyle} />
      <View style={styles.row}>
        <Field accessibilityLabel={label} {...input} style={[styles.input, styles.besideCounter, style]} />
        <MyText numberOfLines={1} style={styles.counter}>{` ${counterLength}/${counterMax} `}</MyText>
      </View>
    </View>
  );
}

export function MyTextArea({ style, ...input }: TextInputProps) {
  return <TextInput {...input} multiline style={[styles.area, style]} />;
}

/** Android raises the keyboard only for a field that comes after its dialog, so there it comes anew. */
function Field({ autoFocus, ...input }: TextInputProps & { ref?: Ref<TextInput> }) {
  // The context is read first, so the hook runs on every platform. When the value turns true, the
  // changed key mounts a new input, now with `autoFocus`; text that only the old input held is
  // lost.
  const hasArrived = useContext(Arrived) || device.os === 'ios';
  return <TextInput key={String(hasArrived)} {...input} autoFocus={autoFocus && hasArrived} />;
}

/**
 * Keeps its size when the device enlarges text: scaling is off, and `MyText` does not scale a
 * style given as a list.
 */
function Label({ text, style }: { text?: string; style?: StyleProp<TextStyle> }) {
  return (
    <MyText allowFontScaling={false} style={[styles.label, style]}>
      {text}
    </MyText>
  );
}

/**
 * `minWidth: 0` lets the field beside the counter become narrower than its content, so the counter
 * keeps its room.
 */
const styles = StyleSheet.create({
  column: { width: '100%' },
  label: { color: MyColors.white, fontFamily: MY_FONT_FAMILY },
  input: {
    borderColor: MyColors.offWhite,
    fontFamily: MY_FONT_FAMILY,
    fontSize: ThemeFontSizes.Medium,
  },
  alone: { borderBottomWidth: 1, paddingBottom: 10 },
  row: { flexDirection: 'row', alignItems: 'flex-end' },
  besideCounter: { flex: 1, minWidth: 0, borderBottomWidth: 2, paddingVertical: 10 },
  counter: { color: MyColors.white, fontSize: ThemeFontSizes.Medium, textAlign: 'right' },
  area: { padding: 10 },
});
