/*
 * Draws a white golf club, a half ball and a flag on its pole, cut to a circle of radius 22 that
 * fills the icon.
 */
import Svg, { Circle, ClipPath, Defs, G, Path, type SvgProps } from 'react-native-svg';
import { useDrawingId } from './useDrawingId';

export default function SvgComponent(props: SvgProps) {
  // The clip path and the group's url must use this same id, or the cut would not apply.
  const clipId = useDrawingId();
  // The club's upper end at (4.5, 4.1) lies about 25 units from the centre, so the circle trims
  // it. As the shapes are all white, narrow gaps keep them apart: the pole ends at x = 26.36 and
  // the flag starts at 26.7.
  return (
    <Svg width={44} height={44} viewBox="0 0 44 44" {...props}>
      <Defs>
        <ClipPath id={clipId}>
          <Circle cx={22} cy={22} r={22} />
        </ClipPath>
      </Defs>
      <G clipPath={`url(#${clipId})`}>
        <Path fill="#fff" d="M23.47 33.53A2.49 2.49 0 0 1 28.435 33.14Z" />
        <Path
          fill="#fff"
          d="M4.503 4.084A1.1 1.1 0 0 1 6.006 4.487L10.356 12.021A1.1 1.1 0 0 1 9.953 13.524L9.347 13.874A1.1 1.1 0 0 1 7.844 13.471L3.494 5.937A1.1 1.1 0 0 1 3.897 4.434Z"
        />
        <Path
          fill="#fff"
          d="M18.696 35.9A1.5 1.5 0 0 1 20.074 34.287L29.046 33.581A1.5 1.5 0 0 1 30.659 34.959L30.667 35.058A1.5 1.5 0 0 1 29.289 36.671L20.317 37.378A1.5 1.5 0 0 1 18.704 36Z"
        />
        <Path fill="#fff" d="M10.185 13.275L21.485 32.863L20.315 33.537L9.015 13.95Z" />
        <Path
          fill="#fff"
          d="M25.04 4.18A.66.66 0 0 1 26.36 4.18V20.24C27.66 20.31 28.525 20.57 28.525 20.88C28.525 21.26 27.26 21.56 25.7 21.56C24.14 21.56 22.875 21.26 22.875 20.88C22.875 20.57 23.74 20.31 25.04 20.24Z"
        />
        <Path fill="#fff" d="M26.7 5.3L34.3 7.25Q34.9 7.545 34.3 7.84L26.7 9.79Z" />
      </G>
    </Svg>
  );
}
