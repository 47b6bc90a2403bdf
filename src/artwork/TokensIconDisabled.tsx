/*
 * Draws the tokens icon in grey unless a colour is passed.
 */
import type { SvgProps } from 'react-native-svg';
import TokensIcon from './TokensIcon';

export default function SvgComponent(props: SvgProps) {
  return <TokensIcon color="#666" {...props} />;
}
