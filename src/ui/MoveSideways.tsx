import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { MoveDiagonal } from './MoveDiagonal';

type Props = {
  /** Duration of one run in ms. */
  speed?: number;
  startPos?: number;
  endPos?: number;
  /** Again and again; else once. */
  auto?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

export function MoveSideways({ startPos = 0, endPos = 100, ...run }: Props) {
  return <MoveDiagonal {...run} startPosX={startPos} endPosX={endPos} startPosY={0} endPosY={0} />;
}
