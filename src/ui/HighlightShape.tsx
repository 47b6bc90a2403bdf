import { Fill, Group, rect, rrect } from '@shopify/react-native-skia';
import { StyleSheet } from 'react-native';
import { Drawing } from './Drawing';

type Props = {
  x?: number;
  y?: number;
  width?: number;
  height?: number;
  borderRadius?: number;
  backgroundColor?: string;
  opacity?: number;
};

/** Darkens everything but a rounded window, for tutorials to point at something. */
export function HighlightShape({
  x = 0,
  y = 0,
  width = 100,
  height = 100,
  borderRadius = 10,
  backgroundColor = '#000',
  opacity = 0.7,
}: Props) {
  return (
    <Drawing style={StyleSheet.absoluteFill}>
      <Group clip={rrect(rect(x, y, width, height), borderRadius, borderRadius)} invertClip>
        <Fill color={backgroundColor} opacity={opacity} />
      </Group>
    </Drawing>
  );
}
