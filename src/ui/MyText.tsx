import { PixelRatio, type TextProps, type TextStyle } from 'react-native';
import { MY_FONT_FAMILY } from '@/domain/Theme';
import { FittingText } from '@/platform/FittingText';

export const DEFAULT_MAX_SCALE = 1.45;
/** A text that would have to shrink further is cut off instead: nobody reads letters that small. */
const SMALLEST_FIT = 0.5;

type Props = TextProps & {
  /** How far the device's text size may enlarge the text. */
  maxScale?: number;
  minScale?: number;
};

/** Every text of the app: its font, and bounds on how far the device's text size may change it. */
export function MyText({ style, maxScale, minScale, ...textProps }: Props) {
  const deviceScale = PixelRatio.getFontScale();
  const ownScaling = deviceScale > 1 || !!minScale;
  const cap = maxScale || DEFAULT_MAX_SCALE;
  const scale = deviceScale > cap ? cap : Math.max(deviceScale, minScale || 0);
  return (
    <FittingText
      allowFontScaling={!ownScaling}
      minimumFontScale={SMALLEST_FIT}
      {...textProps}
      style={[baseText, ownScaling ? scaled(style, scale) : style]}
    />
  );
}

/** A list of styles keeps its sizes, whatever the device asks for. */
function scaled(style: TextProps['style'], scale: number): TextProps['style'] {
  if (!style || typeof style !== 'object' || Array.isArray(style) || !('fontSize' in style)) return style;
  const { fontSize, lineHeight } = style;
  return fontSize
    ? { ...style, fontSize: fontSize * scale, lineHeight: lineHeight && lineHeight * scale }
    : style;
}

export const baseText: TextStyle = {
  fontFamily: MY_FONT_FAMILY,
  includeFontPadding: false,
  textAlignVertical: 'center',
};
