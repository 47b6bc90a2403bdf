import { ControlsTypeLocal, PuttResultTypeLocal } from '@/domain/LocalEnums';
import { type GameAction, gameReducer } from './gameReducer';
import { GameScreenStateEnum } from './gameState';
import {
  aGameState,
  aHole,
  aMultiplayerHoleResult,
  aPuttResult,
  aRobotPlayer,
  aRoundAggregate,
} from './testRecords';

const at = (time: string) => aRoundAggregate({ updatedDate: `2030-01-01T${time}Z` });

describe('two copies of a round', () => {
  const types = [
    'EVENT_broadcastRoundAggregateSync',
    'EVENT_checkStateRoundAggregateUpdate',
    'EVENT_broadcastReadyToPlay',
  ] as const;
  test.each(types)('%s keeps the later one, and takes an equally old one', (type) => {
    const state = aGameState({ roundAggregate: at('12:00:00.5') });
    const next = (roundAggregate = at('12:00:00.4')) =>
      gameReducer(state, { type, payload: { roundAggregate } });
    expect(next().roundAggregate).toBe(state.roundAggregate);
    expect(next() === state).toBe(type !== 'EVENT_broadcastReadyToPlay');
    const repeat = at('12:00:00.5');
    expect(next(repeat).roundAggregate).toBe(repeat);
    const undated = aRoundAggregate({ updatedDate: null });
    expect(next(undated).roundAggregate).toBe(undated);
  });
});

test('a clock that was told before the putt does not run on behind the ball', () => {
  const tell = (state: ReturnType<typeof aGameState>) =>
    gameReducer(state, { type: 'EVENT_broadcastHoleTimeLeft', payload: { secondsLeft: 20 } });
  const playing = aGameState({ status: GameScreenStateEnum.Playing, hasWatchedResult: false });
  expect(tell(playing).countingDown).toBe(true);
  const putted = gameReducer(tell(playing), { type: 'EVENT_onPutt' });
  expect(tell(putted).countingDown).toBe(false);
  // The opponent's hole comes after the player's own putt.
  expect(tell({ ...putted, status: GameScreenStateEnum.Spectating }).countingDown).toBe(true);
});

test('a second, weaker result of a hole is shown but does not count', () => {
  const first = aPuttResult({ points: 100 });
  const other = aPuttResult({ holeNumber: 2 });
  const before = aGameState({ puttResults: [first, other] });
  const show = (points: number, state = before) =>
    gameReducer(state, {
      type: 'EVENT_broadcastPuttCompleted',
      payload: { puttResult: aPuttResult({ points, timeBonus: 7 }), puttResultText: ['Again'] },
    });
  expect(show(100)).toMatchObject({
    puttResults: [first, other],
    pointValue: 100,
    holeTimeBonus: 7,
    puttResultText: ['Again'],
  });
  expect(show(150).puttResults).toEqual([aPuttResult({ points: 150, timeBonus: 7 }), other]);
});

test('the kind of the last result stays until the hole at the robot has one', () => {
  const state = aGameState({
    roundAggregate: aRoundAggregate({ robotPlayer: aRobotPlayer({ hole: aHole({ holeNumber: 2 }) }) }),
    currentPuttResultType: PuttResultTypeLocal.Miss,
  });
  const set = (holeNumber: number) =>
    gameReducer(state, { type: 'SET_puttResults', payload: [aPuttResult({ holeNumber })] })
      .currentPuttResultType;
  expect(set(1)).toBe(PuttResultTypeLocal.Miss);
  expect(set(2)).toBe(PuttResultTypeLocal.SwitchTriggered);
});

describe('playing starts', () => {
  const hole = aHole({
    forceControlConfig: { controlsType: ControlsTypeLocal.PowerMeterCrescentDownDisabled },
  });
  const play = (state = aGameState(), secondsLeft?: number, _shouldShowCountDown = false) =>
    gameReducer(state, {
      type: 'EVENT_moveToPlaying',
      payload: { currentHoleMetadata: hole, _shouldShowCountDown, secondsLeft },
    });

  test('with the controls that the hole allows', () => {
    const { controlsEnabledStatus } = play();
    expect(controlsEnabledStatus).toEqual({
      actionControl: true,
      forceControl: { forceDown: false, forceUp: true },
      aimControl: { aimLeft: true, aimRight: true },
    });
  });

  test('with a countdown behind every preview', () => {
    const shown = (status: GameScreenStateEnum, due: boolean) => {
      const next = play(aGameState({ status }), 45, due);
      return [next.roundStartCountDownOverlayVisible, next.holeTimerStarted];
    };
    expect(shown(GameScreenStateEnum.HolePreview, false)).toEqual([true, true]);
    expect(shown(GameScreenStateEnum.Resuming, false)).toEqual([false, true]);
    expect(shown(GameScreenStateEnum.Resuming, true)).toEqual([true, false]);
  });

  test('a limit of 0 leaves the time as it is, and only a hint of this hole stays', () => {
    const hint = { holeId: hole.id, minPowerHint: 10, maxPowerHint: 20 };
    expect(play(aGameState({ secondsLeft: 12, goalHint: hint }), 0)).toMatchObject({
      secondsLeft: 12,
      goalHint: hint,
    });
    expect(play(aGameState({ goalHint: { ...hint, holeId: 'hole-2' } })).goalHint).toBeUndefined();
  });
});

test("the opponent's result is kept once and shown as first stored", () => {
  const show = (points: number, state = aGameState({ roundAggregate: aRoundAggregate() })) =>
    gameReducer(state, {
      type: 'EVENT_multiplayerHoleResult',
      payload: { multiplayerHoleResult: aMultiplayerHoleResult({ points }), opponentId: 'rival' },
    });
  const twice = show(50, show(100));
  expect(twice).toMatchObject({ pointValue: 100, showPuttResult: true, countingDown: false });
  expect(twice.roundAggregate?.multiplayerHoleResults).toHaveLength(1);
});

test('resuming on a new hole leaves the one being played', () => {
  const state = aGameState({
    status: GameScreenStateEnum.Playing,
    currentForceValueAfterReset: 30,
    roundAggregate: aRoundAggregate(),
  });
  const robotPlayer = aRobotPlayer({ hole: aHole({ holeNumber: 2 }) });
  expect(gameReducer(state, { type: 'EVENT_handleResumeHoleReady', payload: { robotPlayer } })).toMatchObject(
    {
      roundAggregate: { robotPlayer },
      status: GameScreenStateEnum.Resuming,
      currentForceValueAfterReset: 0,
      previewHole: robotPlayer.hole,
    },
  );
});

test('setters replace their field; unknown actions change nothing', () => {
  const state = aGameState();
  expect(gameReducer(state, { type: 'SET_secondsLeft', payload: 3.5 })).toEqual({
    ...state,
    secondsLeft: 3.5,
  });
  expect(gameReducer(state, { type: 'EVENT_ofALaterVersion' } as unknown as GameAction)).toBe(state);
});
