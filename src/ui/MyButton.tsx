/*
 * Wraps its children in a touchable whose inner view lays them out in a row. Other touchable props
 * pass through, and may replace the accessibility role.
 */
import type { ReactNode } from 'react';
import {
  type StyleProp,
  StyleSheet,
  TouchableOpacity,
  type TouchableOpacityProps,
  View,
  type ViewStyle,
} from 'react-native';

type Props = Omit<TouchableOpacityProps, 'style'> & {
  /**
   * Goes on the touchable itself, so it can change the height of 40, which the inner row then
   * fills.
   */
  buttonStyle?: StyleProp<ViewStyle>;
  /** Lies over the inner row. */
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** A plain row that can be tapped. */
export function MyButton({ buttonStyle, style, children, ...touchable }: Props) {
  return (
    <TouchableOpacity accessibilityRole="button" {...touchable} style={[styles.box, buttonStyle]}>
      <View style={[styles.row, style]}>{children}</View>
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  box: { flexGrow: 1, height: 40 },
  row: { flex: 1, flexDirection: 'row', alignItems: 'center' },
});
