import { LinearGradient, RoundedRect, Skia, vec } from '@shopify/react-native-skia';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Drawing } from './Drawing';

const waterColors = ['#03bfe1', '#02b7dd', '#019ccf', '#008cc6', '#0976b7'];

type Props = {
  /** Size of the whole card, shadow included. */
  shapeWidth?: number;
  shapeHeight?: number;
  rectRadius?: number;
  shadowY?: number;
  // These two only widen the margin.
  shadowX?: number;
  shadowBlur?: number;
  shadowColor?: string;
  topTintColor?: string;
  /** From top to bottom. */
  gradientColors?: readonly string[];
  /** Leave it out on cards that cannot be selected: they are a little lower. */
  isSelected?: boolean;
  selectedColor?: string;
  children?: ReactNode;
};

/** A card with a flat shadow, a tinted upper edge and a gradient. */
export function ShadowRectangle({
  shapeWidth = 360,
  shapeHeight = 170,
  rectRadius: r = 12,
  shadowY = 4,
  shadowX = 0,
  shadowBlur = 0,
  shadowColor = '#13374c',
  topTintColor = '#00fcff',
  gradientColors = waterColors,
  isSelected,
  selectedColor = '#3ae83a',
  children,
}: Props) {
  const m = Math.max(shadowX, shadowY, shadowBlur);
  const body = { x: m, y: m, width: shapeWidth - 4 * m, height: shapeHeight - 4 * m, r };
  const clearTint = Skia.Color(topTintColor);
  clearTint[3] = 0;
  // Stands in for the canvas, which comes a moment after the words on it.
  const ground = {
    position: 'absolute',
    left: m + 1,
    top: m + 1,
    width: body.width - 2,
    height: body.height - 2,
    borderRadius: r,
    backgroundColor: gradientColors[gradientColors.length >> 1],
  } as const;
  const gradient = { start: vec(0, m), end: vec(0, body.height) };
  return (
    <View
      style={{
        width: shapeWidth + (isSelected ? m : 0),
        height: shapeHeight + (isSelected === undefined ? 0 : m),
      }}
    >
      <View style={ground} />
      <Drawing style={StyleSheet.absoluteFill}>
        {isSelected ? (
          <RoundedRect {...body} color={selectedColor} style="stroke" strokeWidth={5} />
        ) : (
          <RoundedRect {...body} y={m + shadowY} height={body.height + shadowY} color={shadowColor} />
        )}
        <RoundedRect {...body}>
          <LinearGradient {...gradient} colors={[...gradientColors]} />
        </RoundedRect>
        <RoundedRect {...body}>
          <LinearGradient {...gradient} colors={[topTintColor, clearTint]} positions={[0, 0.2]} />
        </RoundedRect>
      </Drawing>
      <View
        style={{
          marginTop: m,
          width: shapeWidth - 2 * m,
          height: shapeHeight - 2 * m,
          borderRadius: r,
          paddingHorizontal: m,
          paddingBottom: m + shadowY,
        }}
      >
        {children}
      </View>
    </View>
  );
}
