/*
 * Draws the TikTok mark as one path, tinted by what socialIconColor makes of the style, which also
 * reaches the Svg with the other props.
 */
import Svg, { Path } from 'react-native-svg';
import { type SocialIconProps, socialIconColor } from './socialIconColor';

export default function SvgComponent(props: SocialIconProps) {
  return (
    <Svg viewBox="0 0 2859 3333" {...props}>
      <Path
        fill={socialIconColor(props.style)}
        fillRule="evenodd"
        d="M1528 0H2081C2123 452 2415 762 2859 795V1345C2562 1349 2300 1258 2081 1096V2270A1040 1063 0 1 1 1187 1217V1788A494 494 0 1 0 1528 2256Z"
      />
    </Svg>
  );
}
