/*
 * Building blocks for the inside of a dialog: a centred container, a title, a subtitle, a column
 * of buttons and a red error row. They are independent of each other, and the caller puts them
 * together. The container also calls `noteChange` once when it mounts, so a step of a dialog has
 * to mount a new container to be noted.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { type ReactNode, useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, type TextProps, type TextStyle, View } from 'react-native';
import { MY_FONT_FAMILY, MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { GreenButton, TextButton } from './Buttons';
import { MyText } from './MyText';
import { noteChange } from './strayTap';

/** Lays out a dialog's body. */
export function ModalViewContainer({ children }: { children?: ReactNode }) {
  // A dialog's next step has other buttons in the same place.
  useEffect(noteChange, []);
  // `flexGrow` lets the container fill a taller parent, which centres a short body, while a long
  // one can still grow.
  return <View style={styles.container}>{children}</View>;
}

/**
 * One line that shrinks to fit. A first title "A" is mounted under the key '', its layout sets the
 * key to "A", and the text is mounted again; the next layout sets the same value, which ends the
 * cycle. The caller's props are spread last, so a `style` or `onLayout` among them replaces the
 * one here, and without this `onLayout` the key no longer follows the title.
 */
export function ModalTitle({ title, ...text }: TextProps & { title?: string }) {
  // Phones fit a text's size once; a changed title needs a new text to be fitted again.
  const [laidOut, setLaidOut] = useState('');
  return (
    <MyText
      key={laidOut}
      numberOfLines={1}
      adjustsFontSizeToFit
      accessibilityRole="header"
      style={styles.title}
      onLayout={() => setLaidOut(title ?? '')}
      {...text}
    >
      {title}
    </MyText>
  );
}

/**
 * Unlike in the title, a given `style` is added to the own one instead of replacing it.
 */
export function ModalSubtitle({ subtitle, style, ...text }: TextProps & { subtitle?: ReactNode }) {
  return (
    <MyText {...text} style={[styles.subtitle, style]}>
      {subtitle}
    </MyText>
  );
}

/**
 * Each button needs both its title and its `OnPress`. The three are independent, so the third can
 * stand without the second.
 */
type ButtonsProps = {
  buttonOneTitle?: string;
  buttonOneOnPress?: () => void;
  buttonOneSubtitle?: string;
  buttonOneSubtitleStyle?: StyleProp<TextStyle>;
  /**
   * Turns the first button gray but keeps it in its place, whereas a missing action removes it.
   */
  buttonOneDisabled?: boolean;
  buttonTwoTitle?: string;
  buttonTwoOnPress?: () => void;
  buttonThreeTitle?: string;
  buttonThreeOnPress?: () => void;
};

/** Up to three buttons; one without a title or an action is left out. */
export function ModalButtonContainer({
  buttonOneTitle,
  buttonOneOnPress,
  buttonOneSubtitle,
  buttonOneSubtitleStyle,
  buttonOneDisabled = false,
  buttonTwoTitle,
  buttonTwoOnPress,
  buttonThreeTitle,
  buttonThreeOnPress,
}: ButtonsProps) {
  // The first two are green buttons and the third is a plain text button. When `buttonOneDisabled`
  // is false, `containerStyle` gets false, which React Native ignores as a style.
  return (
    <View style={styles.buttons}>
      {buttonOneTitle && buttonOneOnPress && (
        <GreenButton
          title={buttonOneTitle}
          subTitle={buttonOneSubtitle}
          subTitleStyle={buttonOneSubtitleStyle}
          onPress={buttonOneOnPress}
          disabled={buttonOneDisabled}
          containerStyle={buttonOneDisabled && styles.disabled}
        />
      )}
      {buttonTwoTitle && buttonTwoOnPress && (
        <GreenButton title={buttonTwoTitle} onPress={buttonTwoOnPress} containerStyle={styles.second} />
      )}
      {buttonThreeTitle && buttonThreeOnPress && (
        <TextButton title={buttonThreeTitle} onPress={buttonThreeOnPress} titleStyle={styles.wide} />
      )}
    </View>
  );
}

/**
 * An empty message gives nothing at all, so callers can pass their error text unconditionally
 * without leaving an empty red bar.
 */
export function ErrorIconText({ message = '' }: { message?: string }) {
  if (!message) return null;
  return (
    <View accessibilityRole="alert" style={styles.error}>
      <FontAwesome name="exclamation-circle" size={ThemeFontSizes.Medium} color={MyColors.white} />
      <MyText style={styles.errorText}>{message}</MyText>
    </View>
  );
}

/**
 * `errorText` may shrink, so a long message wraps beside the icon instead of pushing out of the
 * row.
 */
const styles = StyleSheet.create({
  container: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 20 },
  title: {
    width: '100%',
    color: MyColors.white,
    textAlign: 'center',
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.ExtraLarge,
  },
  subtitle: { marginTop: 10, color: MyColors.white, textAlign: 'center', fontSize: ThemeFontSizes.Medium },
  buttons: { width: '100%', marginTop: 10 },
  disabled: { backgroundColor: MyColors.gray },
  second: { marginTop: 10 },
  wide: { width: '100%' },
  error: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    marginVertical: 5,
    paddingVertical: 5,
    paddingHorizontal: 10,
    borderRadius: 10,
    backgroundColor: MyColors.red,
  },
  errorText: {
    flexShrink: 1,
    marginLeft: 5,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY,
    textAlign: 'center',
  },
});
