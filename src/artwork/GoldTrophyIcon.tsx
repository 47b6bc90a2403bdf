/*
 * Draws the gold first-place trophy by giving PodiumTrophy its colour, digit and backing.
 */
import type { SvgProps } from 'react-native-svg';
import { PodiumTrophy } from './PodiumTrophy';

/**
 * Runs counter-clockwise against the clockwise cup, which makes it a hole, and must stay inside
 * the backing's 280–490 by 89–350.
 */
const DIGIT =
  'M402 317L402 121L366.4 121Q363.5 128.8 357.9 133.3Q352.4 137.8 344.2 139.7Q336.1 141.6 326 141.6L326 173.9L357.9 173.9L357.9 317L402 317Z';

export default function SvgComponent(props: SvgProps) {
  return <PodiumTrophy color="#f1be42" digit={DIGIT} backing="M280 89H490V350H280Z" svgProps={props} />;
}
