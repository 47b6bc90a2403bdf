import Svg, { Ellipse, G, Path, type SvgProps } from 'react-native-svg';
import TokensIcon from './TokensIcon';
import WavingMascotArt from './WavingMascotArt';

/** From the ground up, a little out of line. */
const COINS = [0, 3, -2, 2, -1];
const RISE = 17;

function Coin({ x, y }: { x: number; y: number }) {
  return (
    <G transform={`translate(${x} ${y})`} stroke="#231F20" strokeWidth={2.5}>
      <Path fill="#0a6600" d="M-38 0V15A38 13 0 0 0 38 15V0Z" />
      <Path fill="none" stroke="#fff" strokeWidth={3} d="M-20 17V23M0 19V26M20 17V23" />
      <Ellipse fill="#fff" rx={38} ry={13} />
      <Ellipse fill="#0d8700" stroke="none" rx={30} ry={9} />
    </G>
  );
}

export default function SvgComponent(props: SvgProps) {
  return (
    <Svg width={390} height={285} viewBox="0 0 390 285" {...props}>
      {/* Phones know no place for a picture within another, and cut all that follows in its group to its size. */}
      <G>
        <WavingMascotArt />
      </G>
      {COINS.map((shift, i) => (
        <Coin key={shift} x={320 + shift} y={252 - RISE * i} />
      ))}
      <G transform="translate(283 95)">
        <TokensIcon width={74} height={79} />
      </G>
    </Svg>
  );
}
