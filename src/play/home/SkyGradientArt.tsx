/*
 * Draws the sky as a vertical gradient, pale at the bottom and blue at the top; the caller's props
 * come last and so override the size.
 */
import Svg, { Defs, LinearGradient, Rect, Stop, type SvgProps } from 'react-native-svg';
import { useDrawingId } from '@/artwork/useDrawingId';

export default function SkyGradientArt(props: SvgProps) {
  // Definition and fill must carry the same id, or the rectangle finds no gradient.
  const gradientId = useDrawingId();
  return (
    <Svg width={375} height={281} viewBox="0 0 375 281" {...props}>
      <Defs>
        <LinearGradient
          id={gradientId}
          x1={187.5}
          y1={283}
          x2={187.5}
          y2={39.6}
          gradientUnits="userSpaceOnUse"
        >
          <Stop stopColor="#e1f6ff" />
          <Stop offset={1} stopColor="#47afdc" />
        </LinearGradient>
      </Defs>
      <Rect width={375} height={281} fill={`url(#${gradientId})`} />
    </Svg>
  );
}
