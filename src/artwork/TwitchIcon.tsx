/*
 * Draws the Twitch glyph in its style's colour. The even-odd rule keeps the inner contour open,
 * and the stroke of 2 thickens each edge by 1.
 */
import Svg, { Path } from 'react-native-svg';
import { type SocialIconProps, socialIconColor } from './socialIconColor';

export default function SvgComponent(props: SocialIconProps) {
  const color = socialIconColor(props.style);
  // Without `as const`, 'round' would widen to string and no longer fit the prop.
  const paint = {
    fill: color,
    stroke: color,
    strokeWidth: 2,
    strokeLinecap: 'round',
    strokeMiterlimit: 10,
  } as const;
  return (
    <Svg viewBox="0 0 64 64" {...props}>
      <Path
        {...paint}
        d="M15 3L5 14V51H18V61L28 51H37L58 31V3ZM18 7H54V29L45 38H34L26 46V38H18Z"
        fillRule="evenodd"
      />
      <Path {...paint} d="M30 16H33V28H30ZM42 16H45V28H42Z" />
    </Svg>
  );
}
