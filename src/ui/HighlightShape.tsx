import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

/** Beyond the edges of any screen. */
const FAR = 10_000;

type Props = {
  x?: number;
  y?: number;
  width?: number;
  height?: number;
  borderRadius?: number;
  backgroundColor?: string;
  opacity?: number;
};

/**
 * Darkens everything but a rounded window, for tutorials to point at something. It takes the taps for the layer that it
 * lies in: phones leave out a layer that draws nothing itself. A canvas would show a moment late what another veil has
 * just uncovered.
 */
export function HighlightShape({
  x = 0,
  y = 0,
  width = 100,
  height = 100,
  borderRadius: r = 10,
  backgroundColor = '#000',
  opacity = 0.7,
}: Props) {
  const corner = (right: number, down: number) => `a${r} ${r} 0 0 1 ${right} ${down}`;
  const window =
    `M${x + r} ${y}h${width - 2 * r}${corner(r, r)}v${height - 2 * r}${corner(-r, r)}` +
    `h${2 * r - width}${corner(-r, -r)}v${2 * r - height}${corner(r, -r)}z`;
  return (
    <View aria-hidden importantForAccessibility="no-hide-descendants" style={StyleSheet.absoluteFill}>
      <Svg width="100%" height="100%">
        <Path
          d={`M0 0H${FAR}V${FAR}H0z${window}`}
          fillRule="evenodd"
          fill={backgroundColor}
          fillOpacity={opacity}
        />
      </Svg>
    </View>
  );
}
