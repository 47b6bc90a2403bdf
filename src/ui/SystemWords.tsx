import type { SkFont } from '@shopify/react-native-skia';
import { StyleSheet, type TextStyle } from 'react-native';
import { FittingText } from '@/platform/FittingText';
import { drawable } from './canvasFonts';

type Props = {
  text: string;
  /** What the canvas would write with. */
  font: SkFont;
  /** The middle of the line and its baseline. */
  x: number;
  y: number;
  room: number;
  color: string;
  style?: TextStyle;
};

/** A line that no font of the canvas can write: the phone's own fonts know every script. Lies over the drawing. */
export function SystemWords({ text, font, x, y, room, color, style }: Props) {
  if (!text || drawable(text, font)) return null;
  const size = font.getSize();
  const place = { left: x - room / 2, width: room, top: y - 1.15 * size, height: 1.6 * size };
  return (
    <FittingText
      allowFontScaling={false}
      numberOfLines={1}
      adjustsFontSizeToFit
      minimumFontScale={0.4}
      style={[styles.line, place, { color, fontSize: size, lineHeight: 1.6 * size }, style]}
    >
      {text}
    </FittingText>
  );
}

const styles = StyleSheet.create({
  line: { position: 'absolute', fontWeight: 'bold', textAlign: 'center' },
});
