import { act, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { defaultServerText } from '@/domain/defaultServerText';
import { PrizeTypeLocal, PuttRobotStatusEnum, RoundTypeLocal } from '@/domain/LocalEnums';
import type { PlayingStatus } from '@/domain/records/hubs';
import { HolePreviewHoleRow } from '../../HolePreviewHoleRow';
import { aHole, aMultiplayerHoleResult, aPuttResult } from '../../round/testRecords';
import type { HolePreviewV3Props } from '../../round/viewTypes';
import { HolePreviewV3 } from './HolePreviewV3';
import { queueTexts } from './queueTexts';
import { roundScores } from './roundScores';

const { Ready, InUse, Reset } = PuttRobotStatusEnum;
const aStatus = (
  callerPosition: number,
  status: PuttRobotStatusEnum = InUse,
  more: Partial<PlayingStatus> = {},
): PlayingStatus => ({
  callerPosition,
  callerWaitTimeEstimateSeconds: 30,
  canAdvanceWithPriority: false,
  priorityQueueLength: 0,
  currentPlayersName: 'Golfer7',
  puttRobot: { id: 'robot', status, holes: [] },
  ...more,
});

test.each([
  ['the own turn', aStatus(0, Reset), 'Getting you a fresh golf ball...', 'Just about there'],
  ['next, one plays', aStatus(1), 'Waiting for Golfer7 to finish playing.', undefined],
  ['next, none plays', aStatus(1, Ready), 'Hole Ready!', undefined],
  [
    'second, none plays',
    aStatus(2, Reset),
    'Waiting for Golfer7 to finish playing.',
    "You're up in less than:",
  ],
  [
    'third, none plays',
    aStatus(3, Reset),
    'Waiting for Golfer7 and 1 other to finish playing.',
    "You're up in less than:",
  ],
  [
    'third, one plays',
    aStatus(3),
    'Waiting for Golfer7 and 2 others to finish playing.',
    "You're up in less than:",
  ],
  [
    'behind a player without a name',
    aStatus(1, InUse, { currentPlayersName: null }),
    'Waiting for Guest to finish playing.',
    undefined,
  ],
  [
    'at a robot that tells nothing',
    aStatus(0, InUse, { puttRobot: null }),
    "Robot is contemplating it's existence",
    'Just about there',
  ],
])('%s', (_case, status, main, wait) => {
  expect(queueTexts(status, defaultServerText)).toEqual({ main, wait });
});

const show = (more: Partial<HolePreviewV3Props> = {}) => (
  <HolePreviewV3
    holeViewModelList={[1, 2, 3, 4].map((holeNumber) =>
      aHole({ holeNumber, displayName: `Green ${holeNumber}` }),
    )}
    courses={[]}
    singlePlayerHoleResults={[]}
    multiplayerHoleResults={[]}
    holePreviewDelaySeconds={3}
    score={0}
    roundType={RoundTypeLocal.Solo}
    getPlayingStatus={() => {}}
    {...more}
  />
);

test('a match finds its hole by place, though two courses number theirs alike', () => {
  const mine = { userId: 'me', score: 2 };
  const scores = roundScores(
    {
      holeViewModelList: ['a', 'b', 'c'].map((id) => aHole({ id })),
      singlePlayerHoleResults: [],
      multiplayerHoleResults: [
        aMultiplayerHoleResult({ ...mine, holeId: 'a' }),
        aMultiplayerHoleResult({ holeId: 'b' }),
      ],
      roundType: RoundTypeLocal.Multiplayer,
    },
    'me',
  );
  expect(scores).toEqual([2, undefined, undefined]);
});

const points = { prizeToAward: { prizeType: PrizeTypeLocal.Points }, isAvailable: true };
const ticket = { prizeToAward: { prizeType: PrizeTypeLocal.PrizeDrawTicket } };
test.each<[string, Partial<ComponentProps<typeof HolePreviewHoleRow>>, string]>([
  ['a played hole', { currentHoleNumber: 3, totalScore: 1234 }, '1,234 Points'],
  ['one point', { currentHoleNumber: 3, totalScore: 1 }, '1 Point'],
  ['the next hole', { currentHoleNumber: 2 }, 'Get Ready!'],
  ['a later hole', { currentHoleNumber: 1 }, '-'],
  [
    'a played hole with a prize',
    { currentHoleNumber: 3, item: { ...aHole(), userInstantWins: [points] } },
    '0 Points',
  ],
  [
    'the next hole with a ticket',
    { currentHoleNumber: 2, item: { ...aHole(), userInstantWins: [ticket] } },
    'Prize Draw Ticket',
  ],
  ['the end of a round', { endRound: true, item: { ...aHole(), userInstantWins: [ticket] } }, '0 Points'],
])('the second row for %s', (_case, props, text) => {
  render(<HolePreviewHoleRow item={aHole()} index={1} totalScore={0} {...props} />);
  expect(screen.getByText(text)).toBeTruthy();
});

test('when the wait is over it asks once where the player stands', () => {
  jest.useFakeTimers();
  const getPlayingStatus = jest.fn();
  const singlePlayerHoleResults = [aPuttResult()];
  const status = aStatus(2, InUse, { callerWaitTimeEstimateSeconds: 2 });
  render(show({ status, getPlayingStatus, singlePlayerHoleResults }));
  expect(screen.getByText('Mins')).toBeTruthy();
  for (let second = 0; second < 5; second++) act(() => jest.advanceTimersByTime(1000));
  expect(getPlayingStatus.mock.calls).toEqual([['hole-2']]);
  expect(screen.getByText('Connecting you to the Robot...')).toBeTruthy();
  jest.useRealTimers();
});
