import { StyleSheet, TouchableOpacity } from 'react-native';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import {
  buttonStyles,
  nameOf,
  TextButtonBase,
  TextButtonContent,
  type TextButtonProps,
} from './TextButtonBase';

export function GreenButton({ containerStyle, ...button }: TextButtonProps) {
  return <TextButtonBase {...button} containerStyle={[styles.green, containerStyle]} />;
}

export function RedButton({ containerStyle, ...button }: TextButtonProps) {
  return <TextButtonBase {...button} containerStyle={[styles.red, containerStyle]} />;
}

export function BlueButton({ containerStyle, ...button }: TextButtonProps) {
  return <TextButtonBase {...button} containerStyle={[styles.blue, containerStyle]} />;
}

export function YellowButton({ containerStyle, ...button }: TextButtonProps) {
  return <TextButtonBase {...button} containerStyle={[styles.yellow, containerStyle]} />;
}

export function TextButton({ containerStyle, titleStyle, ...button }: TextButtonProps) {
  return (
    <TextButtonBase
      {...button}
      containerStyle={[styles.clear, containerStyle]}
      titleStyle={[styles.large, titleStyle]}
    />
  );
}

export const CustomTextButton = TextButton;

/** Two lines of one size; the title's style counts for both. */
export function MultiLineTextButton({ titleStyle, ...button }: TextButtonProps) {
  return <TextButton {...button} titleStyle={titleStyle} subTitleStyle={[styles.large, titleStyle]} />;
}

/** Grows with its title, and still reports taps while loading. */
export function MultiLineTitleButton({ onPress, disabled, containerStyle, ...content }: TextButtonProps) {
  return (
    <TouchableOpacity
      accessibilityRole="button"
      accessibilityLabel={nameOf(content.title, content.subTitle)}
      accessibilityState={{ disabled: !!disabled, busy: !!content.loading }}
      disabled={disabled}
      onPress={onPress}
      style={[buttonStyles.box, styles.growing, containerStyle]}
    >
      <TextButtonContent {...content} />
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  green: { backgroundColor: MyColors.green },
  red: { backgroundColor: MyColors.red },
  blue: { backgroundColor: MyColors.blue },
  yellow: { backgroundColor: MyColors.yellow },
  clear: { backgroundColor: 'transparent' },
  large: { fontSize: ThemeFontSizes.Large },
  growing: { height: undefined, minHeight: 50 },
});
