import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { appStore } from '@/domain/atoms/appStore';
import { userAtom } from '@/domain/atoms/user';
import { CourseAttributesLocal } from '@/domain/LocalEnums';
import type { HoleViewModel, UserInstantWinViewModel } from '@/domain/records/course';
import type { Tournament } from '@/domain/records/tournament';
import { EMPTY_GUID } from '@/domain/utils/validation';
import { startLiveBackend } from '../../../test/liveBackend';
import { CourseTabView } from './CourseTabView';
import { areOfOneHole } from './tabs/InstantWinTab';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
const patience = { timeout: 20_000 };

beforeAll(async () => {
  live = await startLiveBackend();
  appStore.set(userAtom, { id: live.userId });
});
afterAll(() => live.stop());
beforeEach(() => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
});
afterEach(() => {
  live.backend.rules.clear();
  jest.restoreAllMocks();
});

const hole = (...userInstantWins: UserInstantWinViewModel[]): HoleViewModel => ({
  id: 'hole',
  holeNumber: 1,
  userInstantWins,
  nextAvailableAbsUtc: null,
});
const onReload = jest.fn();
type Facts = {
  attributes?: CourseAttributesLocal[];
  tournament?: Tournament;
  holes?: HoleViewModel[];
  metaData?: null;
};
const show = ({ attributes = [], tournament, holes = [hole()], metaData }: Facts, hasAsked = true) =>
  render(
    <CourseTabView
      course={{ id: 'course', courseAttributes: attributes }}
      tournament={tournament}
      holes={holes}
      metaData={metaData === null ? null : {}}
      hasAskedForHoles={hasAsked}
      hasAskedForTournament={hasAsked}
      onReload={onReload}
    />,
  );
const tabs = () => screen.queryAllByRole('tab').map((tab) => tab.findByType('Text' as never).props.children);

const { InstantWin, PrizeDraw } = CourseAttributesLocal;
const PRIZES = 'TOURNAMENT\nPRIZES';
const LEADERS = 'TOURNAMENT\nLEADERS';
test.each<[string, Facts, string[]]>([
  ['a tournament', { tournament: { id: 't' } }, [PRIZES, LEADERS]],
  [
    'a tournament with prizes on the spot',
    { tournament: { id: 't' }, attributes: [InstantWin], holes: [hole({ id: 'w' })] },
    [PRIZES, LEADERS, 'WIN'],
  ],
  ['prizes on the spot', { attributes: [InstantWin], holes: [hole({ id: 'w' })] }, ['WIN', 'LEADERS']],
  [
    'tickets, and the shell of a tournament',
    { attributes: [PrizeDraw], tournament: { id: EMPTY_GUID } },
    ['LEADERS'],
  ],
  ['nothing to win', {}, []],
])('a course with %s', (_what, facts, expected) => {
  show(facts);
  expect(tabs()).toEqual(expected);
});

test('leaders are loaded when the player comes to them; a failure offers another try', async () => {
  live.backend.rules.add({ method: 'GET', path: '^/leaderboards/tournament', status: 500, times: 1 });
  const tournament = Object.values(live.backend.world.tournaments)[0];
  const asked = () =>
    live.backend.log
      .since(0)
      .filter((one) => one.kind === 'rest' && one.path.startsWith('/leaderboards/tournament'));
  show({ tournament });
  expect(asked()).toHaveLength(0);
  fireEvent.press(screen.getByRole('tab', { name: LEADERS }));
  const retry = await screen.findByRole('button', { name: 'Try again' }, patience);
  await waitFor(() => expect(retry).toBeEnabled()); // not while the page still turns
  fireEvent.press(retry);
  await screen.findByText('640', { exact: false }, patience);
  expect(asked()).toHaveLength(2);
});

test('leaders show without a latest winner who is long in coming', async () => {
  live.backend.rules.add({ method: 'GET', path: 'latest-leader', hold: true });
  show({ attributes: [InstantWin] });
  await screen.findByText('Past 7 Day Leaders', {}, patience);
});

test('holes that could not be loaded can be asked for again', async () => {
  show({ holes: [], metaData: null });
  fireEvent.press(screen.getByRole('button', { name: 'Try again' }));
  await waitFor(() => expect(onReload).toHaveBeenCalledTimes(1));
});

test('a prize tells its limit, or when it comes back', () => {
  const inThirtyHours = new Date(Date.now() + 30 * 3_600_000 + 5000).toISOString();
  const prizeToAward = { name: 'Cap' };
  show({
    attributes: [InstantWin],
    holes: [
      hole(
        { id: 'open', isAvailable: true, userAwardLimit: 3, awardCount: 1, prizeToAward },
        { id: 'endless', isAvailable: true, userAwardLimit: 0, prizeToAward },
        { id: 'won', isAvailable: false, nextAvailabilityDate: inThirtyHours, prizeToAward },
      ),
    ],
  });
  for (const text of ['1/3', 'No', 'Limit Reached', 'Resets In', '30']) screen.getByText(text);
});

test.each([
  ['one hole', [1], 1, true],
  ['one prize on a course of three holes', [2], 3, false],
  ['two prizes on the same hole', [2, 2], 3, true],
  ['prizes on two holes', [1, 2], 3, false],
])('%s', (_what, holeNumbers, holeCount, expected) => {
  const wins = holeNumbers.map((holeNumber) => ({ holeNumber }));
  expect(areOfOneHole(wins, holeCount)).toBe(expected);
});
