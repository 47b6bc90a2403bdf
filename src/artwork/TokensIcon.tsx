/*
 * Draws the tokens icon from back to front: two white discs, a disc in the given colour, a white
 * ring and two white shapes clipped to an inner circle. The ring's inner circle runs against its
 * outer one, which leaves the middle open, so colour shows only within radius 12.58 of the 13.549
 * disc.
 */
import Svg, { Circle, ClipPath, Defs, G, Path, type SvgProps } from 'react-native-svg';
import { useDrawingId } from './useDrawingId';

/**
 * The remaining props are spread last, so a caller's size replaces the default one.
 */
export default function SvgComponent({ color = '#0d8700', ...props }: SvgProps) {
  const clipId = useDrawingId();
  return (
    <Svg width={31.106} height={33.106} viewBox="0 0 31.106 33.106" {...props}>
      <Defs>
        <ClipPath id={clipId}>
          <Circle cx={15.484} cy={15.484} r={11.406} />
        </ClipPath>
      </Defs>
      <Circle fill="#fff" cx={15.553} cy={15.553} r={15.553} />
      <Circle fill="#fff" cx={14} cy={14} r={14} />
      <Path fill={color} d="M15.484 1.935a13.549 13.549 0 1 1 0 27.098a13.549 13.549 0 1 1 0-27.098Z" />
      <Path
        fill="#fff"
        d="M15.484.968a14.516 14.516 0 1 1 0 29.032a14.516 14.516 0 1 1 0-29.032ZM15.484 2.904a12.58 12.58 0 1 0 0 25.16a12.58 12.58 0 1 0 0-25.16Z"
      />
      <G clipPath={`url(#${clipId})`}>
        <Path
          fill="#fff"
          d="M13.98 19.91Q13.62 19.91 13.3 19.796A5.772 5.772 0 1 1 17.668 19.796Q17.348 19.91 16.988 19.91Z"
        />
        <Path
          fill="#fff"
          d="M13.94 20.37H17.02A.5.5 0 0 1 17.52 20.87Q17.52 21.32 17.12 21.52C16.4 21.9 16.08 22.45 16.05 23.35L15.72 30.39H15.24L14.91 23.35C14.88 22.45 14.56 21.9 13.84 21.52Q13.44 21.32 13.44 20.87A.5.5 0 0 1 13.94 20.37Z"
        />
      </G>
    </Svg>
  );
}
