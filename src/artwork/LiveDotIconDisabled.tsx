/*
 * Greys the live dot, though a color in the props still wins because they are spread last.
 */
import type { SvgProps } from 'react-native-svg';
import LiveDotIcon from './LiveDotIcon';

export default function SvgComponent(props: SvgProps) {
  return <LiveDotIcon color="#666" {...props} />;
}
