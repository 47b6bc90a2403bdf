/*
 * Draws two pale clouds on a 375 by 200 banner, one from each side. Each is three overlapping
 * shapes in white and light blues, and later ones cover earlier ones, so their order makes the
 * shading. The clouds reach beyond the banner, from x = -172 on the left to 454 on the right, and
 * the clip cuts them at its edges.
 */
import Svg, { ClipPath, Defs, G, Path, Rect, type SvgProps } from 'react-native-svg';
import { useDrawingId } from './useDrawingId';

/**
 * The caller's props follow the defaults, so a given width or height wins while the view box keeps
 * the drawing's proportions.
 */
export default function SvgComponent(props: SvgProps) {
  // Definition and `url(#…)` must use the same id.
  const clipId = useDrawingId();
  return (
    <Svg width={375} height={200} viewBox="0 0 375 200" {...props}>
      <Defs>
        <ClipPath id={clipId}>
          <Rect width={375} height={200} />
        </ClipPath>
      </Defs>
      <G clipPath={`url(#${clipId})`} opacity={0.6}>
        <Path
          fill="#e5f4fd"
          d="M-172 112A52 52 0 0 1-104 62A52 52 0 0 1-14 44L60 62L150 96H172A30 30 0 0 1 172 156L140 160H-120A50 50 0 0 1-172 112Z"
        />
        <Path
          fill="#b3d7fb"
          d="M-166 118A60 60 0 0 0-100 144A60 60 0 0 0-28 144A60 60 0 0 0 44 142A52 52 0 0 0 112 138A40 40 0 0 0 166 134A28 28 0 0 0 201.5 131A30 30 0 0 1 172 156A40 40 0 0 1 108 175A58 58 0 0 1 30 176A62 62 0 0 1-52 176A54 54 0 0 1-126 170A44 44 0 0 1-166 118Z"
        />
        <Path
          fill="#f8fcfc"
          d="M-97 74A52 52 0 0 1-4 34A42 42 0 0 1 58 46A36 36 0 0 1 110 62A32 32 0 0 1 157 84A24 24 0 0 1 196.6 108.8A26 26 0 0 0 158 112A32 32 0 0 0 108 108A38 38 0 0 0 46 112A42 42 0 0 0-26 112A44 44 0 0 1-97 74Z"
        />
        <Path
          fill="#f8fcfc"
          d="M270.5 175.5A26.5 26.5 0 0 1 265 123.1A32 32 0 0 1 312 92A50 50 0 0 1 398 72A44 44 0 0 1 454 112V166A54 54 0 0 1 384 170A54 54 0 0 1 326 172A50 50 0 0 1 270.5 175.5Z"
        />
        <Path
          fill="#e5f4fc"
          d="M270.5 175.5A26.5 26.5 0 0 1 244.9 142A24 24 0 0 1 284 134A32 32 0 0 1 338 120A46 46 0 0 1 416 104A40 40 0 0 1 454 112V166A54 54 0 0 1 384 170A54 54 0 0 1 326 172A50 50 0 0 1 270.5 175.5Z"
        />
        <Path
          fill="#b3d8fa"
          d="M270.5 175.5A26.5 26.5 0 0 1 244.1 146.7A30 30 0 0 0 290 150A38 38 0 0 0 348 146A44 44 0 0 0 416 138A40 40 0 0 0 450 126V167A54 54 0 0 1 384 170A54 54 0 0 1 326 172A50 50 0 0 1 270.5 175.5Z"
        />
      </G>
    </Svg>
  );
}
