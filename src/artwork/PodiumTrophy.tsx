import Svg, { Path, type SvgProps } from 'react-native-svg';

const CUP =
  'M196 0H561A30 30 0 0 1 591 30V87.5H722A35 35 0 0 1 757.25 122.5C757.25 262 664 366 530 377C511 418 478 452 439 471V565H463C534 565 591 594 591 648V651A22 22 0 0 1 569 673.11H188A22 22 0 0 1 166 651V648C166 594 223 565 294 565H318V471C279 452 246 418 227 377C93 366 0 262 0 122.5A35 35 0 0 1 35.25 87.5H166V30A30 30 0 0 1 196 0Z';
const LEFT_HOLE = 'M83 168C92 223 128 266 184 283Q168 229 166 168Z';
const RIGHT_HOLE = 'M674.25 168H591Q589 229 573 283C629 266 665 223 674.25 168Z';

type Props = {
  color: string;
  /** Outline of the place number, wound against the cup's so that it is a hole. */
  digit: string;
  /** White sheet behind the bowl that shows through the digit. */
  backing: string;
  svgProps: SvgProps;
};

/** The cup that the three podium icons share. */
export function PodiumTrophy({ color, digit, backing, svgProps }: Props) {
  return (
    <Svg viewBox="0 0 757.25 673.11" {...svgProps}>
      <Path fill="#fff" d={backing} />
      <Path fill={color} d={CUP + LEFT_HOLE + digit + RIGHT_HOLE} />
    </Svg>
  );
}
