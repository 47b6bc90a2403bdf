import type { GestureResponderEvent } from 'react-native';
import { RoundTypeLocal } from '@/domain/LocalEnums';
import { catchStrayTap, noteChange } from '@/ui/strayTap';
import { GameScreenStateEnum } from './gameState';
import { createRound } from './Round';
import {
  aGameState,
  aHole,
  aMultiplayerHoleResult,
  aPuttResult,
  aRobotPlayer,
  aRoundAggregate,
} from './testRecords';
import {
  gameMenuProps,
  inGameButtonsProps,
  playerActions,
  scoreOf,
  showSlopes,
  spectatingViewProps,
} from './viewProps';

const { Init, Resuming, HolePreview, Playing } = GameScreenStateEnum;
const holes = [aHole(), aHole({ id: 'other-course' })];

const aRound = (roundType: RoundTypeLocal = RoundTypeLocal.Multiplayer) =>
  createRound({
    params: {
      roundAggregate: aRoundAggregate({ round: { id: 'round', roundType } }),
      courses: [],
      isResumingRound: false,
      matchHoleMetaData: holes,
      opponentPlayersIconInfo: [{ userDisplay: { id: 'rival', username: 'Rae' }, level: 1 }],
    },
    webRtc: {} as never,
    playSound: async () => {},
    openResults() {},
    openHome() {},
  });

test.each([
  ['on the first hole', Playing, holes[0], 'refundable'],
  ['on the first hole of a second course', Playing, holes[1], 'non-refundable'],
  ['in the preview', HolePreview, holes[0], 'non-refundable'],
  ['before any hole', Playing, undefined, 'non-refundable'],
  ['after the putt', Playing, holes[0], 'non-refundable', true],
])('%s the menu tells what leaving costs', (_case, status, currentHoleMetadata, type, hasPutted = false) => {
  expect(gameMenuProps(aRound(), aGameState({ status, currentHoleMetadata, hasPutted })).type).toBe(type);
});

test('slopes that are closed after the putt bring no button back', () => {
  const round = aRound();
  showSlopes(round, true);
  round.dispatch({ type: 'EVENT_onPutt' });
  showSlopes(round, false);
  expect(round.state).toMatchObject({ elevationIsVisible: false, showMenuButton: false });
});

test('the second half of a double tap on a dialog does not putt', () => {
  jest.useFakeTimers();
  const round = aRound();
  const roundAggregate = aRoundAggregate({ robotPlayer: aRobotPlayer() });
  round.dispatch({ type: 'SET_roundAggregate', payload: roundAggregate });
  const tap = () => {
    const event = { nativeEvent: { pageX: 200, pageY: 400 }, stopPropagation() {} };
    catchStrayTap(event as GestureResponderEvent);
    playerActions(round).onPutt();
    return round.numberOfPutts;
  };
  tap();
  noteChange();
  expect(tap()).toBe(1);
  jest.advanceTimersByTime(1000);
  expect(tap()).toBe(2);
  jest.useRealTimers();
});

test.each([
  ['picture', Init],
  ['place', Resuming],
])('a round whose %s does not come can be left', (_what, status) => {
  const canLeave = (showInitFallback: boolean) =>
    inGameButtonsProps(aRound(), aGameState({ status, showInitFallback }), {
      safeTop: 0,
      isVideoShown: false,
    }).shouldMenuButtonVisible;
  expect([canLeave(false), canLeave(true)]).toEqual([false, true]);
});

test('a solo score counts points and bonuses, that of a match each player’s own', () => {
  const multiplayerHoleResults = [
    aMultiplayerHoleResult({ score: 2 }),
    aMultiplayerHoleResult({ holeId: 'other-course', score: null }),
  ];
  const state = aGameState({
    puttResults: [aPuttResult({ points: 100, timeBonus: 7 }), aPuttResult({ holeNumber: 2, points: null })],
    roundAggregate: aRoundAggregate({ multiplayerHoleResults }),
  });
  expect(scoreOf(aRound(RoundTypeLocal.Solo), state)).toEqual({ currentUserScore: 107, opponentScore: 0 });
  expect(scoreOf(aRound(), state)).toEqual({ currentUserScore: 0, opponentScore: 2 });
});

test('no next hole is announced behind the last result of a match', () => {
  const isAnnounced = (count: number) => {
    const multiplayerHoleResults = Array.from({ length: count }, () => aMultiplayerHoleResult());
    const state = aGameState({
      showPrepText: true,
      roundAggregate: aRoundAggregate({ multiplayerHoleResults }),
    });
    return spectatingViewProps(aRound(), state, true).showPrepText;
  };
  expect([isAnnounced(3), isAnnounced(4)]).toEqual([true, false]);
});
