/*
 * Draws the YouTube glyph on a 16 by 16 grid in the colour of the caller's style. Size and style
 * arrive through the spread props and replace the defaults.
 */
import Svg, { Path } from 'react-native-svg';
import { type SocialIconProps, socialIconColor } from './socialIconColor';

// Glyph "youtube" of Bootstrap Icons, MIT licence, copyright The Bootstrap Authors.
const GLYPH =
  'M8.051 1.999h.089c.822.003 4.987.033 6.11.335a2.01 2.01 0 0 1 1.415 1.42c.101.38.172.883.22 1.402l.01.104.022.26.008.104c.065.914.073 1.77.074 1.957v.075c-.001.194-.01 1.108-.082 2.06l-.008.105-.009.104c-.05.572-.124 1.14-.235 1.558a2.01 2.01 0 0 1-1.415 1.42c-1.16.312-5.569.334-6.18.335h-.142c-.309 0-1.587-.006-2.927-.052l-.17-.006-.087-.004-.171-.007-.171-.007c-1.11-.049-2.167-.128-2.654-.26a2.01 2.01 0 0 1-1.415-1.419c-.111-.417-.185-.986-.235-1.558L.09 9.82l-.008-.104A31 31 0 0 1 0 7.68v-.123c.002-.215.01-.958.064-1.778l.007-.103.003-.052.008-.104.022-.26.01-.104c.048-.519.119-1.023.22-1.402a2.01 2.01 0 0 1 1.415-1.42c.487-.13 1.544-.21 2.654-.26l.17-.007.172-.006.086-.003.171-.007A100 100 0 0 1 7.858 2zM6.4 5.209v4.818l4.157-2.408z';

export default function SvgComponent(props: SocialIconProps) {
  // The triangle in the glyph runs against the direction of the outer contour, so the default fill
  // rule leaves it open and no `fillRule` is needed.
  return (
    <Svg width={16} height={16} viewBox="0 0 16 16" {...props}>
      <Path fill={socialIconColor(props.style)} d={GLYPH} />
    </Svg>
  );
}
