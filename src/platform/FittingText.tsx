import { StyleSheet, Text, type TextProps } from 'react-native';

/**
 * A text that shrinks to its room as phones see it. On Android that includes the padding, where its last letters would
 * be lost, so it has a margin instead. An iPhone's box may come out a hair lower than a whole line, and the letters
 * would shrink until they are gone.
 */
export function FittingText({ style, ...textProps }: TextProps) {
  return <Text {...textProps} style={textProps.adjustsFontSizeToFit ? fitting(style) : style} />;
}

function fitting(style: TextProps['style']): TextProps['style'] {
  const { paddingHorizontal, lineHeight, ...others } = StyleSheet.flatten(style) ?? {};
  return { marginHorizontal: paddingHorizontal, ...others, lineHeight: lineHeight && lineHeight - 0.01 };
}
