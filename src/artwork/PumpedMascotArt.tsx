/*
 * Draws a cheering mascot with clenched fists and squeezed eyes, among sparkles in two colours.
 * One arm and its fist are painted before the ball and so pass behind it; the other arm comes last
 * in the group, over a shoulder cap. The sparkles follow outside the scaled group, in viewBox
 * units.
 */
import Svg, { G, Path, type SvgProps } from 'react-native-svg';
import { Ball } from './mascot/Ball';
import { SOFT_MASCOT_COLORS as colors } from './mascot/colors';
import { Fist } from './mascot/Fist';
import { OpenSmile } from './mascot/face';
import { Limb } from './mascot/Limb';
import { ShoulderCap } from './mascot/RestingArm';
import { Stance } from './mascot/Stance';
import { Sparkles } from './Sparkles';

/**
 * Drawn about the origin and used twice, the second time mirrored. Its tip at x = 22 lands at -32
 * + 22 = -10 and 38 - 22 = 16, so the two eyes point at each other.
 */
const SQUEEZED_EYE = 'M-34-22Q-12-14 6-10Q18-7 22-2Q14 4 4 5Q-10 7-26 15Q-16 2-2-1Q-18-8-34-22Z';

export default function SvgComponent(props: SvgProps) {
  // The wrists lie within a few units of the arms' ends, (126, 88) against (128, 84), so an arm
  // and its fist must be moved together.
  return (
    <Svg width={268.49} height={363.437} viewBox="0 0 71.038 96.159" {...props}>
      <G transform="translate(34.8 41.1) scale(0.2185)">
        <Limb colors={colors} d="M84 16C128 4 146 44 128 84" shadeOffset={[-2.5, 2]} />
        <Fist colors={colors} wrist={[126, 88]} turn={100} isFlipped />
        <Stance colors={colors} x={8} />
        <Ball colors={colors} shadeSide="left" />
        {['translate(-32 -24)', 'translate(38 -24) scale(-1 1)'].map((place) => (
          <Path
            key={place}
            fill={colors.face}
            stroke={colors.face}
            strokeWidth={3}
            strokeLinejoin="round"
            d={SQUEEZED_EYE}
            transform={place}
          />
        ))}
        <OpenSmile colors={colors} at={[3, 8]} />
        <G transform="translate(-62 50) rotate(40)">
          <ShoulderCap colors={colors} />
        </G>
        <Limb colors={colors} d="M-64 52C-92 84-104 146-50 134" shadeOffset={[2, 2]} />
        <Fist colors={colors} wrist={[-46, 130]} turn={-14} />
      </G>
      <Sparkles
        fill="#b0b0f0"
        at={[
          [30.07, 13.78, 10.3],
          [14.81, 8.71, 8.18],
          [65.9, 39.5, 10.3],
        ]}
      />
      <Sparkles
        fill="#a1c7ff"
        at={[
          [48.95, 7.17, 14.33],
          [5.83, 33.81, 11.65],
        ]}
      />
    </Svg>
  );
}
