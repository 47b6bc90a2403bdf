import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps, ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { MY_FONT_FAMILY_BOLD, MyColors } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

type Props = {
  icon?: ComponentProps<typeof Ionicons>['name'];
  text?: string;
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
};

/** Something to know, legible on any green. */
export function Pill({ icon, text, children, style }: Props) {
  return (
    <View style={[styles.pill, style]}>
      {icon && <Ionicons name={icon} size={16} color={MyColors.white} />}
      {!!text && (
        <MyText numberOfLines={1} style={styles.text}>
          {text}
        </MyText>
      )}
      {children}
    </View>
  );
}

export const pillText = {
  color: MyColors.white,
  fontFamily: MY_FONT_FAMILY_BOLD,
  fontSize: 13,
} as const;

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    minHeight: 28,
    paddingHorizontal: 9,
    borderRadius: 10,
    backgroundColor: 'rgba(0, 0, 0, 0.4)',
  },
  text: { ...pillText, flexShrink: 1 },
});
