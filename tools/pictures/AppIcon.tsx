import Svg, { Defs, Ellipse, LinearGradient, Rect, Stop } from 'react-native-svg';
import MascotFace from './MascotFace';

/** Phones cut the corners themselves, so the ground fills the whole square. */
export default function AppIcon() {
  return (
    <Svg width="100%" height="100%" viewBox="0 0 1024 1024">
      <Defs>
        <LinearGradient id="sky" x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor="#FFB03B" />
          <Stop offset="1" stopColor="#FD8700" />
        </LinearGradient>
      </Defs>
      <Rect width={1024} height={1024} fill="url(#sky)" />
      <Ellipse cx={512} cy={1010} rx={780} ry={240} fill="#0D8700" />
      <Ellipse cx={512} cy={872} rx={270} ry={42} fill="#0a6600" />
      <Svg x={172} y={152} width={680} height={720} viewBox="0 0 680 720">
        <MascotFace />
      </Svg>
    </Svg>
  );
}
