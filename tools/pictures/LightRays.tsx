import Svg, { Defs, Path, RadialGradient, Stop } from 'react-native-svg';

const RAYS = 14;
const REACH = 100;

/** A wedge of light from the middle; every second one is narrower and shorter. */
function ray(index: number) {
  const isWide = index % 2 === 0;
  const middle = (index * 2 * Math.PI) / RAYS;
  const spread = isWide ? 0.15 : 0.08;
  const reach = isWide ? REACH : 0.84 * REACH;
  const [left, right] = [middle - spread, middle + spread].map(
    (angle) => `${(reach * Math.cos(angle)).toFixed(2)} ${(reach * Math.sin(angle)).toFixed(2)}`,
  );
  return `M0 0L${left}L${right}Z`;
}

/** Rays of light that fade toward their ends; they turn behind whatever is worth a look. */
export default function LightRays() {
  return (
    <Svg width="100%" height="100%" viewBox="-100 -100 200 200">
      <Defs>
        <RadialGradient id="glow" cx={0} cy={0} r={REACH} gradientUnits="userSpaceOnUse">
          <Stop offset="0" stopColor="#fffbe0" stopOpacity={0.95} />
          <Stop offset="0.45" stopColor="#ffe58a" stopOpacity={0.55} />
          <Stop offset="1" stopColor="#ffd34d" stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Path d={Array.from({ length: RAYS }, (_, index) => ray(index)).join('')} fill="url(#glow)" />
    </Svg>
  );
}
