import { PixelRatio, StyleSheet, Text, type TextProps } from 'react-native';
import { device } from './device';

/**
 * A text that shrinks to its room as phones see it. On Android that includes the padding, where its last letters would
 * be lost, so it has a margin instead. An iPhone's box may come out a hair lower than a whole line, and the letters
 * would shrink until they are gone.
 */
export function FittingText({ style, ...textProps }: TextProps) {
  const fitted = textProps.adjustsFontSizeToFit ? fitting(style) : style;
  return <Text {...textProps} style={device.os === 'android' ? shadowed(fitted) : fitted} />;
}

function fitting(style: TextProps['style']): TextProps['style'] {
  const { paddingHorizontal, lineHeight, ...others } = StyleSheet.flatten(style) ?? {};
  return { marginHorizontal: paddingHorizontal, ...others, lineHeight: lineHeight && lineHeight - 0.01 };
}

/** Android takes the points of a shadow's radius for pixels, and words over a bright green would have hardly an edge. */
function shadowed(style: TextProps['style']): TextProps['style'] {
  const radius = StyleSheet.flatten(style)?.textShadowRadius;
  return radius ? [style, { textShadowRadius: radius * PixelRatio.get() }] : style;
}
