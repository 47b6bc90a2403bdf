import { LinearGradient, type SkFont, Text, vec } from '@shopify/react-native-skia';
import { memo } from 'react';
import type { SharedValue } from 'react-native-reanimated';
import { Drawing } from './Drawing';
import type { TextLook } from './textEffects';

export type TextEffectProps = TextLook & {
  username: string;
  font: SkFont;
  /** Baseline. */
  y: number;
  strokeWidth: number;
  height: number;
  textWidth: number;
};

export const StaticTextEffects = memo(function StaticTextEffects(props: TextEffectProps) {
  return (
    <Drawing label={props.username} style={{ height: props.height }}>
      <StillLetters {...props} />
    </Drawing>
  );
});

function StillLetters({
  username: text,
  family,
  stops,
  letters,
  font,
  y,
  strokeWidth,
  height,
}: TextEffectProps) {
  if (family === 'border')
    return <OutlinedText {...{ text, font, y, stops, letters, height, strokeWidth }} outline={strokeWidth} />;
  if (family === 'gradient')
    return (
      <>
        <Text
          text={text}
          font={font}
          y={y}
          color="black"
          style="stroke"
          strokeWidth={strokeWidth}
          strokeJoin="round"
        />
        <Text text={text} font={font} y={y}>
          <LinearGradient start={vec(0, 0)} end={vec(0, font.getSize())} colors={[...stops]} />
        </Text>
      </>
    );
  return <Text text={text} font={font} y={y} color={letters} />;
}

type OutlinedTextProps = {
  text: string;
  font: SkFont;
  y: number;
  stops: readonly string[];
  letters: string;
  height: number;
  strokeWidth: number;
  /** Width of the outline now, at most `strokeWidth`. */
  outline: number | SharedValue<number>;
};

/** Letters in one colour, inside a thin dark line, inside a gradient outline. */
export function OutlinedText({
  text,
  font,
  y,
  stops,
  letters,
  height,
  strokeWidth,
  outline,
}: OutlinedTextProps) {
  const place = { text, font, x: strokeWidth / 2, y };
  return (
    <>
      <Text {...place} style="stroke" strokeWidth={outline} strokeJoin="round">
        <LinearGradient start={vec(0, 0)} end={vec(0, height)} colors={[...stops]} />
      </Text>
      <Text {...place} style="stroke" strokeWidth={1} color="black" opacity={0.6} />
      <Text {...place} color={letters} />
    </>
  );
}
