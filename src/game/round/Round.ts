import { atom } from 'jotai';
import { appStore } from '@/domain/atoms/appStore';
import { userIdAtom } from '@/domain/atoms/user';
import { RoundTypeLocal } from '@/domain/LocalEnums';
import type { GameScreenV3Params } from '@/domain/NavScreenKeys';
import type { HoleMetadataDTO } from '@/domain/records/course';
import type { PlayingStatus, PuttRequest } from '@/domain/records/hubs';
import type { RoundAggregate } from '@/domain/records/round';
import type { MediaProviderClientChannel } from '@/domain/records/video';
import type { HoleHub } from '@/realtime/HoleHub';
import type { WebRtcContextValue } from '@/realtime/WebRtcContext';
import { StorageHelper } from '@/services/storage';
import { isWatching } from '@/shell/roundNews';
import type { useSoundPlayer } from '@/ui/useSoundPlayer';
import { type GameAction, gameReducer } from './gameReducer';
import { GameScreenStateEnum, type GameState, initialGameReducerState } from './gameState';
import { createTimers } from './timers';

/** What the screen shows beside the game state. */
export type Notices = {
  playingStatus?: PlayingStatus;
  /** What the player has to read before anything else. After the round's end it leads to the results. */
  announcement?: { title: string; desc: string };
  forceMinimum: number;
  confettiIndex: number;
  hasBonusBallAnimated: boolean;
};

/** A way from one phase to the next takes several messages; only the newest one is finished. */
export type Move = { to: string; undo?(): void };

/** A putt that got no answer before its connection was lost, or had none to begin with. */
type UnheardPutt = {
  groupName: string;
  request: PuttRequest;
  connectionId: string | null | undefined;
  /** The hub that it waited in for a connection. */
  heldBy: HoleHub | undefined;
  /** When its hole was to end, and when that was noted: a clock that has not moved this since runs on. */
  holeEndsAt: number | undefined;
  notedAt: number;
  /** Asked over a new connection, the backend names its hole, without a result. */
  isMissing?: boolean;
};

type Surroundings = {
  params: GameScreenV3Params;
  webRtc: WebRtcContextValue;
  playSound: ReturnType<typeof useSoundPlayer>['playSound'];
  /** Replaces the history with the results. */
  openResults(hasCancelled: boolean, hasRoundAggregateError: boolean): void;
  openHome(): void;
};

/** One round on one screen. Hub messages, timers and taps read its state as it is when they come. */
export function createRound({ params, webRtc, playSound, openResults, openHome }: Surroundings) {
  const stateAtom = atom<GameState>({
    ...initialGameReducerState,
    status: params.isResumingRound ? GameScreenStateEnum.Resuming : GameScreenStateEnum.Init,
  });
  const noticesAtom = atom<Notices>({ forceMinimum: 1, confettiIndex: 0, hasBonusBallAnimated: false });

  // No spread in here: compiled for phones, it would read the getters once and for all.
  return {
    params,
    webRtc,
    playSound,
    openResults,
    openHome,
    id: params.roundAggregate.id,
    isMatch: params.roundAggregate.round?.roundType === RoundTypeLocal.Multiplayer,
    opponentId: params.opponentPlayersIconInfo?.[0]?.userDisplay.id,
    get userId() {
      return appStore.get(userIdAtom) ?? '';
    },

    stateAtom,
    get state() {
      return appStore.get(stateAtom);
    },
    dispatch: (action: GameAction) => appStore.set(stateAtom, (state) => gameReducer(state, action)),
    noticesAtom,
    get notices() {
      return appStore.get(noticesAtom);
    },
    notice: (news: Partial<Notices>) => appStore.set(noticesAtom, (notices) => ({ ...notices, ...news })),
    timers: createTimers(),
    shouldRenderPuttTutorial: StorageHelper.isPuttTutorialEnabled() ?? false,

    /** The first end counts. From then on nothing moves and nothing is sent to the robot. */
    end: undefined as 'completed' | 'cancelled' | undefined,
    isCancelledByServer: false,
    hasLeft: false,
    /** A cancellation went wrong. The next try leaves whatever comes. */
    hasHeardOfFailure: false,
    timesAway: 0,

    move: undefined as Move | undefined,
    /** The next hole was already under way: its time runs, so there is no countdown. */
    isResuming: params.isResumingRound,
    /** The player waited for the next hole, which therefore begins with a countdown all the same. */
    hadHoleQueue: !!params.roundAggregate.holeQueue,
    alertsUpNext: !params.isResumingRound,
    lastPreviewHoleId: undefined as string | undefined,
    /** The connection that knows where the player is: in which groups, and with whose time running. */
    connectionId: undefined as string | null | undefined,
    /** Whose group the player waits in. */
    previewedHoleId: undefined as string | undefined,
    // A match has holes of several courses, whose numbers repeat: only ids tell them apart.
    enteredHoles: new Set<string>(),
    puttedHoles: new Set<string>(),
    spectatedTurns: new Set<string>(),
    playingGroups: new Set<string>(),

    /** The robot turns until it is told to stop. */
    speedAim: undefined as { speed: number; groupName: string } | undefined,
    currentForce: 0,
    direction: 0,
    numberOfPutts: 0,
    isYMoveComplete: true,
    /** By the phone's clock, as the hub last told it. */
    holeEndsAt: undefined as number | undefined,
    unheardPutt: undefined as UnheardPutt | undefined,

    lastChannels: undefined as MediaProviderClientChannel[] | undefined,
    /** The picture of the last putt, which stays until its result was seen. */
    lockedChannel: undefined as { channel: string; needsRemoval: boolean } | undefined,
  };
}
export type Round = ReturnType<typeof createRound>;

/** A match's round and its player's record of it may go by different ids. */
export const isThisRound = ({ id, params }: Round, roundId: string | null | undefined) =>
  !!roundId && (roundId === id || roundId === params.roundAggregate.round?.id);

/** Its time is over or its ball is on the way: such a hole is not entered again. */
export const isPlayed = ({ puttedHoles, state, userId }: Round, holeId: string) =>
  puttedHoles.has(holeId) ||
  state.puttResults.some((result) => result.holeId === holeId) ||
  !!state.roundAggregate?.multiplayerHoleResults?.some(
    (result) => result.holeId === holeId && result.userId === userId,
  );

/** Who stands at the robot, if that is the player: who watches a match may be told of the rival there. */
export function playerAtRobot(aggregate: RoundAggregate | undefined, userId: string) {
  const robotPlayer = aggregate?.robotPlayer;
  return isWatching(aggregate) && robotPlayer?.playerId !== userId ? undefined : robotPlayer;
}

/** By its place in the round: the second course of a match begins with a hole 1, too. */
export const isFirstHole = ({ params }: Round, hole: HoleMetadataDTO) =>
  hole.id === (params.matchHoleMetaData[0]?.id ?? hole.id) && hole.holeNumber === 1;
