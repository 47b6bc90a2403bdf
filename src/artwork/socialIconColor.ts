import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import type { NumberProp } from 'react-native-svg';

/** What the social icons take; their colour is the style's. */
export type SocialIconProps = { width?: NumberProp; height?: NumberProp; style?: StyleProp<TextStyle> };

/** The toolkit has no inherited text colour outside the browser, so the icons read it from their own style. */
export function socialIconColor(style: SocialIconProps['style']) {
  return StyleSheet.flatten(style)?.color ?? 'currentColor';
}
