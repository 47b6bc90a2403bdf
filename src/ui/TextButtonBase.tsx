import { type ReactNode, useContext } from 'react';
import {
  ActivityIndicator,
  type GestureResponderEvent,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from './MyText';
import { Turning } from './PagerPage';

export type TextButtonProps = {
  icon?: ReactNode;
  title?: string;
  subTitle?: string;
  onPress?: (event: GestureResponderEvent) => void;
  disabled?: boolean;
  /** A spinner instead of the content, and no taps. */
  loading?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  subTitleStyle?: StyleProp<TextStyle>;
};

/** What a screen reader calls a button. Without it Android goes on saying "busy" of one that has loaded. */
export const nameOf = (...lines: (string | undefined)[]) => lines.filter(Boolean).join(' ');

/** The flat button that the colour buttons are made of. Being disabled has no look of its own. */
export function TextButtonBase({
  onPress,
  disabled = false,
  containerStyle,
  ...content
}: TextButtonProps & Pick<ContentProps, 'backdrop'>) {
  const isTurning = useContext(Turning);
  const idle = disabled || isTurning || !!content.loading;
  return (
    <TouchableOpacity
      accessibilityRole="button"
      accessibilityLabel={nameOf(content.title, content.subTitle)}
      accessibilityState={{ disabled: idle, busy: !!content.loading }}
      disabled={idle}
      onPress={onPress}
      style={[buttonStyles.box, !!content.subTitle && buttonStyles.tall, containerStyle]}
    >
      <TextButtonContent {...content} />
    </TouchableOpacity>
  );
}

type ContentProps = Pick<
  TextButtonProps,
  'icon' | 'title' | 'subTitle' | 'loading' | 'titleStyle' | 'subTitleStyle'
> & {
  /** Lies behind the texts. */
  backdrop?: ReactNode;
};

export function TextButtonContent({
  icon,
  title,
  subTitle,
  loading,
  titleStyle,
  subTitleStyle,
  backdrop,
}: ContentProps) {
  if (loading) return <ActivityIndicator size="small" color={MyColors.white} />;
  return (
    <View style={buttonStyles.row}>
      {!!icon && <View aria-hidden>{icon}</View>}
      <View style={[buttonStyles.texts, !!icon && buttonStyles.besideIcon]}>
        {backdrop}
        {!!title && (
          <MyText numberOfLines={1} adjustsFontSizeToFit style={[buttonStyles.title, titleStyle]}>
            {title}
          </MyText>
        )}
        {!!subTitle && (
          <MyText numberOfLines={1} adjustsFontSizeToFit style={[buttonStyles.subTitle, subTitleStyle]}>
            {subTitle}
          </MyText>
        )}
      </View>
    </View>
  );
}

// Android draws a text that may shrink smaller than it was measured.
const text = { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, textAlign: 'center' } as const;
export const buttonStyles = StyleSheet.create({
  box: {
    width: '100%',
    height: 50,
    padding: 5,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: MyColors.green,
  },
  tall: { height: 60 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    maxWidth: '100%',
  },
  texts: { alignItems: 'center', justifyContent: 'center', flexShrink: 1 },
  besideIcon: { marginLeft: 10 },
  title: { ...text, fontSize: ThemeFontSizes.Large },
  subTitle: { ...text, fontSize: ThemeFontSizes.Tiny, marginTop: 3 },
});
