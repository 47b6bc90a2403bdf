import Svg, { G, Text } from 'react-native-svg';
import { Face } from './MascotFace';

const INK = '#7A2E00';
type Letter = { letter: string; x: number; y: number; turn: number; size: number };

const line = (text: string, x: number, y: number, size: number, widths: readonly number[]): Letter[] => {
  let at = x;
  return [...text].map((letter, i) => {
    const width = (widths[i] ?? 0.6) * size;
    const placed = { letter, x: at + width / 2, y: y + (i % 2 ? 8 : -6), turn: i % 2 ? 3 : -4, size };
    at += width;
    return placed;
  });
};

const LETTERS = [
  ...line('VUREZO', 34, 214, 226, [0.64, 0.68, 0.66, 0.58, 0.62, 0.7]),
  ...line('VOZ', 136, 432, 256, [0.65, 0.69, 0.62]),
];

/** The name in jumping letters; the last one is the mascot. */
export default function GameLogo() {
  const layer = (paint: object, shift = 0) =>
    LETTERS.map(({ letter, x, y, turn, size }) => (
      <Text
        key={`${letter}${x}`}
        x={x}
        y={y + shift}
        rotation={turn}
        originX={x}
        originY={y}
        fontFamily="LuckiestGuy"
        fontSize={size}
        textAnchor="middle"
        strokeLinejoin="round"
        {...paint}
      >
        {letter}
      </Text>
    ));
  return (
    <Svg width="100%" height="100%" viewBox="0 0 960 480">
      {layer({ fill: INK, stroke: INK, strokeWidth: 40 }, 14)}
      {layer({ fill: INK, stroke: INK, strokeWidth: 40 })}
      {layer({ fill: '#fff', stroke: '#fff', strokeWidth: 12 })}
      {layer({ fill: '#0D8700' })}
      <G transform="translate(744 350) scale(1.02) rotate(6)">
        <Face />
      </G>
    </Svg>
  );
}
