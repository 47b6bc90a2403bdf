import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

type Props = {
  title: string;
  tabIndex: number;
  /** The chip whose `tabIndex` it equals is marked. */
  activeTab: number;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  onPress: () => void;
};

/** A chip for a number of days. */
export function DateTab({ title, tabIndex, activeTab, disabled = false, style, onPress }: Props) {
  const isActive = tabIndex === activeTab;
  return (
    <Pressable
      accessibilityRole="tab"
      aria-selected={isActive}
      disabled={disabled}
      style={({ pressed }) => [styles.chip, isActive && styles.active, pressed && styles.pressed, style]}
      onPress={onPress}
    >
      <MyText numberOfLines={1} adjustsFontSizeToFit style={[styles.title, isActive && styles.activeTitle]}>
        {title}
      </MyText>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  chip: {
    minHeight: 40,
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderRadius: 20,
    backgroundColor: '#FFFFFF33',
  },
  active: { backgroundColor: MyColors.white },
  pressed: { opacity: 0.8 },
  title: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Small,
    textAlign: 'center',
  },
  activeTitle: { color: MyColors.green },
});
