import { useAtomValue } from 'jotai';
import { useMemo } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ControlsTypeLocal } from '@/domain/LocalEnums';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { capitalizeEachWord } from '@/domain/utils/text';
import type { CurrentHoleControls } from '../round/viewTypes';

/** Width over height of the film. */
export const PICTURE_RATIO = 0.5625;
/** Where it rests in the film. */
export const BALL = { x: 0.5, y: 0.73056 };

const { Circle, PowerMeterCrescent, AimLine, LeftRightArrows } = ControlsTypeLocal;

/** The hole of the film has all controls of a putter. */
export function useTutorialControls(isPutting: boolean): CurrentHoleControls {
  const texts = useAtomValue(serverTextDictAtom);
  const label = texts[isPutting ? ServerTextKey.TAP_BALL_TO_PUTT : ServerTextKey.ADD_MORE_POWER];
  return useMemo(
    () => ({
      imageRatioXY: PICTURE_RATIO,
      actionControlConfig: {
        controlsType: Circle,
        xPositionPercent: BALL.x,
        yPositionPercent: BALL.y,
        scalingFactor: 1,
        textDict: { DisplayLabel: capitalizeEachWord(label) },
      },
      forceControlConfig: { controlsType: PowerMeterCrescent },
      targetingGuideConfig: {
        controlsType: AimLine,
        xPositionPercent: 0.5,
        yPositionPercent: 0.5,
        scalingFactor: 1,
      },
      aimControlConfig: { controlsType: LeftRightArrows },
    }),
    [label],
  );
}
