import { RoundTypeLocal } from '@/domain/LocalEnums';
import { GameScreenStateEnum } from './gameState';
import { createRound } from './Round';
import { aGameState, aHole, aMultiplayerHoleResult, aPuttResult, aRoundAggregate } from './testRecords';
import { gameMenuProps, inGameButtonsProps, scoreOf, spectatingViewProps } from './viewProps';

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
])('%s the menu tells what leaving costs', (_case, status, currentHoleMetadata, type) => {
  expect(gameMenuProps(aRound(), aGameState({ status, currentHoleMetadata })).type).toBe(type);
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
