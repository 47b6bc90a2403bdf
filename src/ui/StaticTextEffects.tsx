import { LinearGradient, type SkFont, Text, vec } from '@shopify/react-native-skia';
import { memo } from 'react';
import { Drawing } from './Drawing';
import type { TextLook } from './textEffects';

/** Of our fonts, as a part of their size. */
const CAPITAL_HEIGHT = 0.72;
/** Half of it lies outside the letters, within the outline. */
const EDGE_WIDTH = 1.8;

export type TextEffectProps = TextLook & {
  username: string;
  font: SkFont;
  /** Baseline. */
  y: number;
  strokeWidth: number;
  height: number;
  textWidth: number;
};

/** A name whose effect stands still. Whoever draws it says the name to screen readers. */
export const StaticTextEffects = memo(function StaticTextEffects(props: TextEffectProps) {
  return (
    <Drawing style={{ height: props.height }}>
      <StillText {...props} />
    </Drawing>
  );
});

function StillText({
  username: text,
  family,
  stops,
  letters,
  outline,
  font,
  y,
  strokeWidth,
  height,
}: TextEffectProps) {
  // An outline reaches half its width to the left of the letters.
  const place = { text, font, x: strokeWidth / 2, y };
  if (family === 'border')
    return (
      <>
        <GradientOutline {...place} stops={stops} height={height} width={strokeWidth} />
        <EdgedLetters {...place} color={letters} edge={outline} />
      </>
    );
  if (family === 'gradient') {
    const top = y - CAPITAL_HEIGHT * font.getSize();
    return (
      <>
        <Text {...place} color={outline} style="stroke" strokeWidth={strokeWidth} strokeJoin="round" />
        {/* The lightest stops would melt into white. */}
        {outline === 'white' && <Text {...place} style="stroke" strokeWidth={1.2} opacity={0.6} />}
        <Text {...place}>
          <LinearGradient start={vec(0, top)} end={vec(0, y)} colors={[...stops]} />
        </Text>
      </>
    );
  }
  return <Text {...place} color={letters} />;
}

type Place = { text: string; font: SkFont; x: number; y: number };

type OutlineProps = Place & {
  stops: readonly string[];
  width: number;
  height: number;
  /** Where the name's box begins. */
  top?: number;
};

export function GradientOutline({ stops, width, height, top = 0, y, ...place }: OutlineProps) {
  return (
    <Text {...place} y={top + y} style="stroke" strokeWidth={width} strokeJoin="round">
      <LinearGradient start={vec(0, top)} end={vec(0, top + height)} colors={[...stops]} />
    </Text>
  );
}

/** Letters with an edge that sets them off from whatever lies around: a coloured outline, or a ground like it. */
export function EdgedLetters({ color, edge, ...place }: Place & { color: string; edge: string }) {
  return (
    <>
      <Text {...place} style="stroke" strokeWidth={EDGE_WIDTH} strokeJoin="round" color={edge} />
      <Text {...place} color={color} />
    </>
  );
}
