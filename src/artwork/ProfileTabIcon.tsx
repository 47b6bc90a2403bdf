/*
 * Draws Bust in near-white, handing the caller's props on as svgProps.
 */
import type { SvgProps } from 'react-native-svg';
import { Bust } from './Bust';

export default function SvgComponent(props: SvgProps) {
  return <Bust color="#fcfcfd" svgProps={props} />;
}
