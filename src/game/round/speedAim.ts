import { useCallback, useEffect } from 'react';
import { appStore } from '@/domain/atoms/appStore';
import { useAppState } from '@/domain/useAppState';
import { callHoleHub } from '@/realtime/callHoleHub';
import { activeVideoChannelAtom } from '@/realtime/videoChannels';
import { GameScreenStateEnum } from './gameState';
import { groupNameOf } from './holeGroups';
import type { Round } from './Round';

export function startSpeedAim(round: Round, speed: number) {
  const groupName = groupNameOf(round.state.roundAggregate);
  round.speedAim = { speed, groupName };
  callHoleHub('ClientSpeedAim', (hub) => hub.clientSpeedAim(groupName, speed));
}

/** Tells the robot that was set turning, once, even when another hole is up by now. */
export function stopSpeedAim(round: Round) {
  if (!round.speedAim) return;
  const { groupName } = round.speedAim;
  round.speedAim = undefined;
  callHoleHub('ClientSpeedAimStop', (hub) =>
    hub.clientSpeedAimStop(groupName).catch((error) => {
      if (round.speedAim) throw error;
      // Lost with its connection, it would leave the robot turning. This one waits for the next connection.
      return hub.clientSpeedAimStop(groupName);
    }),
  );
}

function canGoOn({ state, speedAim }: Round) {
  const { aimLeft, aimRight } = state.controlsEnabledStatus.aimControl;
  return (
    state.status === GameScreenStateEnum.Playing &&
    state.controlsVisible &&
    !state.roundStartCountDownOverlayVisible &&
    !!appStore.get(activeVideoChannelAtom) &&
    groupNameOf(state.roundAggregate) === speedAim?.groupName &&
    (speedAim.speed > 0 ? aimLeft : aimRight)
  );
}

/** The robot stops with the controls, whether or not the finger has left them. */
export function useSpeedAimEnd(round: Round) {
  useEffect(() => {
    const stopWhenDue = () => {
      if (round.speedAim && !canGoOn(round)) stopSpeedAim(round);
    };
    const ends = [
      appStore.sub(round.stateAtom, stopWhenDue),
      appStore.sub(activeVideoChannelAtom, stopWhenDue),
    ];
    return () => {
      for (const end of ends) end();
      stopSpeedAim(round);
    };
  }, [round]);
  useAppState(
    useCallback(() => {}, []),
    useCallback(() => stopSpeedAim(round), [round]),
  );
}
