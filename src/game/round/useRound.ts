import { useAtomValue } from 'jotai';
import { useCallback, useEffect, useState } from 'react';
import { AppEventBus, NetworkChangeEventType } from '@/domain/AppEventBus';
import { NavigationService } from '@/domain/NavigationService';
import { type GameScreenV3Params, NavScreenKeys } from '@/domain/NavScreenKeys';
import { useAppState } from '@/domain/useAppState';
import { backButton } from '@/platform/backButton';
import { keepAwake } from '@/platform/keepAwake';
import { currentHoleHub } from '@/realtime/callHoleHub';
import { useHoleHub } from '@/realtime/useSignalRHub';
import { activeVideoChannelAtom } from '@/realtime/videoChannels';
import { useWebRtcContext } from '@/realtime/WebRtcContext';
import { followBalance } from '@/services/useGetUserDataState';
import { useCommonRootContext } from '@/shell/CommonRootContext';
import type { ScreenProps } from '@/shell/screens';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { multiplayerResultsScreenParams, resultScreenParams } from '../resultParams';
import { releaseWithdrawn } from './channelLock';
import { enterRound, leaveRound } from './enterAndLeave';
import { GameScreenStateEnum } from './gameState';
import { holeHubHandlers } from './holeHubHandlers';
import { goOn } from './moves';
import { keepForce } from './putting';
import { createRound } from './Round';
import { changeNetwork, comeBack, goToBackground } from './resume';
import { useSpeedAimEnd } from './speedAim';
import { expectNews } from './standstill';
import { useHoleSound } from './useHoleSound';

const PING_EVERY_MS = 3000;

/** A connection that died in silence is noticed by what it doesn't answer. */
function pingHoleHub() {
  const timer = setInterval(
    () =>
      currentHoleHub()
        ?.clientPing()
        .catch(() => {}),
    PING_EVERY_MS,
  );
  return () => clearInterval(timer);
}

type GameNavigation = Pick<ScreenProps<'GameScreenV3'>['navigation'], 'reset'>;

/** Plays one round for as long as the screen is shown. */
export function useRound(params: GameScreenV3Params, navigation: GameNavigation) {
  const webRtc = useWebRtcContext();
  const sounds = useSoundPlayer(true);
  const { setIsInGame } = useCommonRootContext();

  const [round] = useState(() =>
    createRound({
      params,
      webRtc,
      playSound: sounds.playSound,
      openResults: (...ending) =>
        navigation.reset({
          index: 0,
          routes: [
            round.isMatch
              ? {
                  name: NavScreenKeys.MultiplayerResultsScreen,
                  params: multiplayerResultsScreenParams(round, ...ending),
                }
              : { name: NavScreenKeys.ResultScreen, params: resultScreenParams(round, ...ending) },
          ],
        }),
      openHome() {
        // The fee may be back.
        followBalance();
        NavigationService.resetToTab({ screen: 'PlayTab', params: { screen: 'ModeSelectScreen' } });
      },
    }),
  );
  const [subscriptions] = useState(() => holeHubHandlers(round));
  // Ahead of the hub's own hook, so that the robot still hears it.
  useSpeedAimEnd(round);
  useHoleHub({ subscriptions, stopOnUnmount: true });

  const { unloadBackgroundMusic, clearAllSounds } = sounds;
  useEffect(() => {
    const ends = [
      AppEventBus.on(NetworkChangeEventType.onChange, () => changeNetwork(round)),
      keepAwake.hold(),
      pingHoleHub(),
      backButton.onPress(() => true),
    ];
    unloadBackgroundMusic();
    setIsInGame(true);
    enterRound(round);
    return () => {
      for (const end of ends) end();
      leaveRound(round);
    };
  }, [round, unloadBackgroundMusic, setIsInGame]);
  useHoleSound(round, sounds);

  // Behind the hub's own hook, which has started a new hub by the time the round asks for it.
  useAppState(
    useCallback(() => {
      comeBack(round);
      releaseWithdrawn(round);
      expectNews(round);
    }, [round]),
    useCallback(() => {
      goToBackground(round);
      clearAllSounds();
    }, [round, clearAllSounds]),
  );

  const state = useAtomValue(round.stateAtom);
  const notices = useAtomValue(round.noticesAtom);
  const activeVideoChannel = useAtomValue(activeVideoChannelAtom);
  useEffect(() => {
    if (!activeVideoChannel) keepForce(round);
  }, [round, activeVideoChannel]);
  const { status, hasWatchedResult, previewHole, puttResults, roundAggregate } = state;
  // biome-ignore lint/correctness/useExhaustiveDependencies: these are what the next step depends on
  useEffect(() => {
    goOn(round);
    expectNews(round);
  }, [round, status, hasWatchedResult, previewHole, puttResults, roundAggregate, activeVideoChannel]);

  const lacksMenu =
    status === GameScreenStateEnum.Playing && !state.showMenuButton && !state.elevationIsVisible;
  useEffect(() => {
    if (!lacksMenu) return round.timers.clear('menu');
    // Nothing may come any more after a putt.
    round.timers.start('menu', () => {
      if (!round.end) round.dispatch({ type: 'SET_showMenuButton', payload: true });
    });
  }, [round, lacksMenu]);

  return { round, state, notices, activeVideoChannel };
}
