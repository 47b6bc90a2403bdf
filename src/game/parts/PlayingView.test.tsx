import { act, render, screen } from '@testing-library/react-native';
import { defaultServerText } from '@/domain/defaultServerText';
import { PuttResultTypeLocal, RoundTypeLocal, TimeBonusTypeLocal } from '@/domain/LocalEnums';
import { aGameState } from '../round/testRecords';
import type { PlayingViewProps } from '../round/viewTypes';
import { PlayingView } from './PlayingView';

const { SwitchTriggered, Miss } = PuttResultTypeLocal;
const { Solo, Multiplayer } = RoundTypeLocal;
const ignore = () => {};

const playing = (more: Partial<PlayingViewProps>) => (
  <PlayingView
    {...aGameState()}
    serverTextDict={defaultServerText}
    controlsUIVisible={false}
    currentHoleControls={{ imageRatioXY: 0.5625 }}
    shouldRenderPuttTutorial={false}
    holeCountDownVisible
    currentHoleMaxTime={45}
    isCountingDown={false}
    selectedInTheHoleAnimationIndex={0}
    shouldAnimateBonusBall={false}
    scoreTotal={{ currentUserScore: 107, opponentScore: 3 }}
    roundType={Solo}
    handleAimNudge={ignore}
    handleAimLongPressStart={ignore}
    handleAimLongPressComplete={ignore}
    tapForceDispatch={ignore}
    onPutt={ignore}
    onCompleteRoundStartCount={ignore}
    onBonusBallAnimationComplete={ignore}
    {...more}
  />
);
const show = (more: Partial<PlayingViewProps>) => render(playing(more));

test.each<[string, Partial<PlayingViewProps>, string[]]>([
  ['in a solo round', {}, ['107']],
  ['on an only hole', { singleHole: true }, []],
  ['in a match of one hole', { singleHole: true, roundType: Multiplayer }, ['107', '3']],
  ['while a result shows, even one without words', { showPuttResult: true, puttResultText: [] }, []],
  ['in the tutorial', { scoreTotal: undefined }, []],
])('the running score %s', (_case, props, scores) => {
  show(props);
  expect(screen.queryAllByText(/^(107|3)$/).map((text) => text.props.children)).toEqual(scores.map(Number));
});

test.each<[string, Partial<PlayingViewProps>, number]>([
  ['a holed putt', {}, 1],
  ['a miss', { currentPuttResultType: Miss }, 0],
  ['a hole without time bonuses', { currentTimeBonusType: TimeBonusTypeLocal.None }, 0],
  ['no time left', { holeTimeBonus: 0 }, 0],
])('the time bonus for %s', (_case, props, count) => {
  show({ holeTimeBonus: 5, currentPuttResultType: SwitchTriggered, showPointBurst: true, ...props });
  expect(screen.queryAllByText('Time Bonus +5')).toHaveLength(count);
});

test('behind a hole that ran out of time the next clock shows its own time, also through the countdown', () => {
  jest.useFakeTimers();
  show({ holeNumber: 1, secondsLeft: 45, isCountingDown: true });
  act(() => jest.advanceTimersByTime(45_000));
  expect(screen.getByText('0')).toBeTruthy();
  screen.rerender(playing({ holeNumber: 2, secondsLeft: 45 }));
  expect(screen.getByText('45')).toBeTruthy();
  jest.useRealTimers();
});

test('while the picture is gone the clock is out of sight and runs on', () => {
  jest.useFakeTimers();
  const clock = { holeNumber: 1, secondsLeft: 45, isCountingDown: true };
  show(clock);
  screen.rerender(playing({ ...clock, holeCountDownVisible: false }));
  expect(screen.queryByText('45', { includeHiddenElements: false })).toBeNull();
  act(() => jest.advanceTimersByTime(3000));
  screen.rerender(playing(clock));
  expect(screen.getByText('42')).toBeTruthy();
  jest.useRealTimers();
});

test('a bonus ball is announced between the countdown and the result', () => {
  const bonusBall = { multiplier: 1.5, ballColor: 'gold' };
  const isAnnounced = () => !!screen.queryByLabelText('Bonus Ball! 1.5x Winnings');
  show({ bonusBall });
  expect(isAnnounced()).toBe(true);
  show({ bonusBall, roundStartCountDownOverlayVisible: true });
  expect(isAnnounced()).toBe(false);
  show({ bonusBall, showPuttResult: true, puttResultText: ['So', 'Close!'] });
  expect(isAnnounced()).toBe(false);
  expect(screen.getByLabelText('So Close!')).toBeTruthy();
});
