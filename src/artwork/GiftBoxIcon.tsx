/*
 * Draws a red-ribboned gift box, painted from the loops of the bow up to the knot, since later
 * shapes cover earlier ones.
 */
import Svg, { Path, Rect, type SvgProps } from 'react-native-svg';

export default function SvgComponent(props: SvgProps) {
  // No width or height is set here, so the size comes from the caller, whose props may also
  // replace the viewBox.
  return (
    <Svg viewBox="0 0 236 236" {...props}>
      <Path
        d="M118 76C70 84 36 62 48 36C60 10 104 28 118 76ZM118 76C166 84 200 62 188 36C176 10 132 28 118 76Z"
        fill="none"
        stroke="#E0312B"
        strokeWidth={18}
        strokeLinejoin="round"
      />
      <Rect x={32} y={112} width={172} height={108} rx={10} fill="#FFC21A" />
      <Rect x={32} y={112} width={172} height={18} fill="#E69A00" />
      <Rect x={18} y={70} width={200} height={48} rx={10} fill="#FFD54A" />
      <Path fill="#E0312B" d="M98 70H138V220H98Z" />
      <Path fill="#B81F1C" d="M98 118H138V130H98Z" />
      <Rect x={96} y={56} width={44} height={28} rx={10} fill="#F4554E" />
    </Svg>
  );
}
