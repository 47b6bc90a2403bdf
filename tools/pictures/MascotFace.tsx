import Svg from 'react-native-svg';
import { Ball } from '@/artwork/mascot/Ball';
import { MASCOT_COLORS as colors } from '@/artwork/mascot/colors';
import { Eye, OpenSmile } from '@/artwork/mascot/face';

/** The ball alone, face to the front: what an avatar has room for. */
export default function MascotFace() {
  return (
    <Svg width="100%" height="100%" viewBox="-107 -107 214 214">
      <Face />
    </Svg>
  );
}

/** The same about the origin, to stand in other drawings. */
export function Face() {
  return (
    <>
      <Ball colors={colors} shadeSide="right" />
      <Eye colors={colors} at={[-27, -36]} />
      <Eye colors={colors} at={[27, -36]} />
      <OpenSmile colors={colors} at={[0, 8]} />
    </>
  );
}
