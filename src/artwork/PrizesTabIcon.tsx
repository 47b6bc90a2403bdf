/*
 * Draws Banknotes in white, handing the caller's props on as svgProps.
 */
import type { SvgProps } from 'react-native-svg';
import { Banknotes } from './Banknotes';

export default function SvgComponent(props: SvgProps) {
  return <Banknotes color="#fff" svgProps={props} />;
}
