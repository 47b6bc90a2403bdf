import { courseId } from '@standin/world/courses';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { appStore } from '@/domain/atoms/appStore';
import { NotificationTypeLocal, PrizeTypeLocal, UserPrizeSourceLocal } from '@/domain/LocalEnums';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { StorageHelper } from '@/services/storage';
import { openModalsAtom } from '@/shell/modalStack';
import {
  finish,
  firstTicket,
  home,
  live,
  patience,
  press,
  ROUND,
  readAboutTicket,
  sent,
  startEachTestAfresh,
  turnToLastPage,
} from '../../test/finishedRound';
import { gone } from '../../test/gone';
import { takesTaps } from '../../test/takesTaps';

startEachTestAfresh();

describe('the way home', () => {
  test('a first prize-draw ticket leads to its tab', async () => {
    await finish({ player: { completedTutorials: [] }, prizes: [firstTicket] });
    await press('Continue');
    expect(screen.queryByRole('button', { name: 'Claim All' })).toBeNull();
    await press('Done');
    await readAboutTicket();
    expect(await home()).toEqual({
      screen: 'WinScreen',
      params: { firstPrizeDrawTicketId: 'golden-ticket' },
    });
  });

  test('so does one that came after the player had turned to the points, which stay', async () => {
    live.backend.rules.add({ method: 'GET', path: '^/user-prizes/v2/instant-win', body: [], times: 4 });
    await finish({ player: { completedTutorials: [] }, prizes: [firstTicket] });
    await press('Continue');
    await screen.findByText('100 Points', {}, patience);
    await screen.findByText('Golden Ticket', {}, patience);
    await turnToLastPage();
    await press('Done');
    expect(await home()).toMatchObject({ screen: 'WinScreen' });
  });

  test.each([
    [
      'the course of a won ticket',
      [{ prizeType: PrizeTypeLocal.CourseTicket, relatedId: courseId('Frozen Lake') }],
      'CourseDetail',
      'Frozen Lake',
    ],
    ['the live view that the round was reached from', [], 'WatchLiveScreen', 'Bonsai Garden'],
  ])('leads to %s', async (_place, prizes, name, displayName) => {
    await finish({ prizes, isGlobalWatchCam: true });
    await turnToLastPage();
    await press('Done');
    expect(await home()).toMatchObject({
      screen: name,
      params: { courseAggregateView: { course: { displayName } } },
    });
  });

  test('leads from results that never came to the start, whatever ticket was won', async () => {
    live.backend.rules.add({ method: 'GET', path: '^/user-rounds', status: 500 });
    await finish({ player: { completedTutorials: [] }, prizes: [firstTicket] });
    await press('Cancel');
    expect(await home()).toMatchObject({ screen: 'ModeSelectScreen' });
  });
});

test('a guest is offered no other round and keeps the prizes for later', async () => {
  await finish({ player: { hasSelectedUsername: false } });
  await gone(() => screen.queryByText('Loading results...'));
  expect(sent('GET', '/round-continues')).toHaveLength(0);
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('the prizes that a guest gets with a username are listed', async () => {
  await finish({ player: { hasSelectedUsername: false, usernameSetCount: 0, username: 'Guest1' } });
  await press('Get 50 Tokens Free');
  const { world, clock } = live.backend;
  world.userPrizes.cap = {
    id: 'cap',
    userId: live.userId,
    roundId: ROUND,
    prizeAwarded: { name: 'Lucky Cap' },
    source: UserPrizeSourceLocal.InstantWinPrize,
    isClaimed: false,
    createdDate: clock.iso(),
  };
  fireEvent.changeText(await screen.findByDisplayValue('Guest1', {}, patience), 'Robinia');
  await press('Submit');
  await screen.findByRole('button', { name: 'Finish' }, patience);
  const before = live.backend.log.since(0).length;
  await press('Finish');
  await press('Continue');
  await screen.findByText('Lucky Cap', {}, patience);
  // The board lists the new name, and is asked for with the prizes.
  const [first, second] = live.backend.log
    .since(0)
    .slice(before)
    .map((one) =>
      ['/leaderboards', '/user-prizes'].find((start) => one.kind === 'rest' && one.path.startsWith(start)),
    )
    .filter((start) => !!start);
  expect([first, second].sort()).toEqual(['/leaderboards', '/user-prizes']);
});

test('a way on that is missing makes the results no less complete', async () => {
  live.backend.rules.add({ method: 'GET', path: '^/courses-aggregate', status: 500 });
  await finish({ prizes: [{ name: 'Lucky Cap' }], courseAggregateView: null });
  await press('Continue');
  await turnToLastPage();
  const told = jest.mocked(console.error);
  const isGivenUp = () => told.mock.calls.some((values) => values.includes('Error getting the course'));
  await waitFor(() => expect(isGivenUp()).toBe(true), patience);
  await act(async () => {});
  expect(screen.queryByText(/couldn't get all/)).toBeNull();
});

test('what the backend tells some seconds after the end comes in: the round, its prize, streak, rank and offer', async () => {
  const late = (path: string, answer: { status?: number; body?: unknown }, times = 2) =>
    live.backend.rules.add({ method: 'GET', path, times, ...answer });
  late('^/user-rounds', { status: 404 });
  late('^/user-prizes/v2/instant-win', { body: [] }, 3);
  late('^/notifications/recent', { body: [] }, 3);
  late('^/round-continues', { status: 404 }, 3);
  late('^/leaderboards', { body: [{ userId: 'other', userName: 'Odette', rank: 1 }] }, 3);
  await finish({ prizes: [{ name: 'Lucky Cap' }] });
  await screen.findByText('Odette', {}, patience);
  await screen.findByRole('button', { name: 'PLAY AGAIN' }, patience);
  await gone(() => screen.queryByText('Odette'));
  await press('Continue');
  await screen.findByText('Lucky Cap', {}, patience);
  await turnToLastPage();
  await screen.findByText('Daily play streak', { exact: false }, patience);
  expect(screen.queryByText(/couldn't get all/)).toBeNull();
});

test('without the round itself the player may try again or leave, though feedback is due and the offer hangs', async () => {
  live.backend.rules.add({ method: 'GET', path: '^/user-rounds', status: 500 });
  live.backend.rules.add({ method: 'GET', path: '^/round-continues', hold: true });
  StorageHelper.setFeedbackStatus({ lastCollectAttempt: new Date(0) });
  await finish({ course: 'Backyard Green' });
  await screen.findByRole('button', { name: 'Try Again' }, patience);
  live.backend.rules.clear();
  await press('Try Again');
  await screen.findByRole('button', { name: 'Claim All' }, patience);
  const events = sent('POST', '/analytics').map((event) => JSON.stringify(event));
  expect(events.filter((event) => event.includes('"Round_Completed"'))).toHaveLength(1);
});

test('an answer that hangs holds the others up for a while only; late prizes are still to be claimed', async () => {
  const path = '^/user-prizes/v2/instant-win';
  live.backend.rules.add({ id: 'late', method: 'GET', path, hold: true });
  await finish({ course: 'Backyard Green', prizes: [{ name: 'Lucky Cap' }] });
  await press('Claim All');
  await screen.findByText('Prize Claimed!', {}, patience);
  live.backend.rules.release('late');
  await press('Claim All');
  await waitFor(() => expect(sent('POST', '/user-prizes/claim')).toHaveLength(1), patience);
  await screen.findByText('Prize Claimed!', {}, patience);
});

test('claims: a refusal leaves the button free, a success opens the boxes', async () => {
  const { PrizeBox } = PrizeTypeLocal;
  await finish({ prizes: [{ name: 'Box', prizeType: PrizeBox }] });
  live.backend.rules.add({ method: 'POST', path: '^/user-prizes/claim', status: 500, times: 1 });
  await press('Continue');
  await press('Claim All');
  await waitFor(() => expect(sent('POST', '/user-prizes/claim')).toHaveLength(1), patience);
  await press('Claim All');
  await waitFor(
    () => expect(appStore.get(openModalsAtom)).toMatchObject([{ key: 'PrizeBoxModal' }]),
    patience,
  );
  expect(screen.queryByRole('button', { name: 'Claim All' })).toBeNull();
});

test('a prize box that is late in opening stays away from a player who has gone on', async () => {
  live.backend.rules.add({ id: 'late', method: 'POST', path: '^/user-prize-boxes', hold: true });
  await finish({ prizes: [{ name: 'Box', prizeType: PrizeTypeLocal.PrizeBox }] });
  await press('Continue');
  await press('Claim All');
  await waitFor(() => expect(sent('POST', '/user-prize-boxes')).toHaveLength(1), patience);
  await turnToLastPage();
  await press('Done');
  await home();
  live.backend.rules.release('late');
  await waitFor(() => expect(sent('GET', '/user-prizes/v2/unclaimed')).not.toHaveLength(0), patience);
  expect(appStore.get(openModalsAtom)).toEqual([]);
});

test('every notification of a longer streak is read, also one that is not readable', async () => {
  const notificationType = NotificationTypeLocal.DailyPlayStreakIncreased;
  const contents = ['{broken', JSON.stringify({ RoundId: ROUND, SecondsUntilNextRollover: 60 })];
  for (const [index, content] of contents.entries()) {
    const id = `streak-${index}`;
    live.backend.world.notifications[id] = { id, userId: live.userId, notificationType, content };
  }
  await finish();
  await waitFor(() => {
    const { notifications } = live.backend.world;
    expect([notifications['streak-0']?.isRead, notifications['streak-1']?.isRead]).toEqual([true, true]);
  }, patience);
  await turnToLastPage();
  expect(await screen.findByText('Daily play streak', { exact: false }, patience)).toBeOnTheScreen();
  expect(await screen.findByText(/^\d+ days in a row$/, {}, patience)).toBeOnTheScreen();
});

describe('feedback', () => {
  test('a cancelled round asks for it alone; with nothing to say nothing is sent', async () => {
    await finish({ hasCancelled: true });
    const submit = await screen.findByRole('button', { name: 'Submit' }, patience);
    expect(sent('GET', '/user-rounds')).toHaveLength(0);
    fireEvent.press(submit);
    expect(await home()).toMatchObject({
      screen: 'CourseDetail',
      params: { isFromResultScreen: true, courseAggregateView: { course: { displayName: 'Bonsai Garden' } } },
    });
    expect(sent('POST', '/feedback')).toHaveLength(0);
  });

  test('a refused one can be sent again, once; all stars ask for a review once a week', async () => {
    const week = 7 * 24 * 3_600_000;
    StorageHelper.setFeedbackStatus({ lastCollectAttempt: new Date(0) });
    StorageHelper.setLastStoreReviewPromptDate(new Date(Date.now() - week - 1000));
    live.backend.rules.add({ method: 'POST', path: '^/feedback', status: 500, times: 1 });
    await finish();
    await turnToLastPage();
    fireEvent.press(screen.getByRole('radio', { name: '5' }));
    await press('Submit');
    await screen.findByText('Error submitting feedback', {}, patience);
    const submit = screen.getByRole('button', { name: 'Submit' });
    fireEvent.press(submit);
    fireEvent.press(submit);
    await home();
    expect(sent('POST', '/feedback')).toHaveLength(2);
    expect(sent('POST', '/feedback')[1]).toMatchObject({ body: { rating: 5, lastRoundId: ROUND } });
    expect(simulatedDevice.calls('storeReview.prompt')).toHaveLength(1);
    expect(Date.now() - (StorageHelper.getLastStoreReviewPromptDate()?.getTime() ?? 0)).toBeLessThan(60_000);
  });
});

describe('a prize place on the tournament', () => {
  const reachBoard = async () => {
    simulatedDevice.permission('notifications', 'denied');
    const tournament = Object.values(live.backend.world.tournaments).find(
      (one) => one.course?.id === courseId('Harvest Cup') && !one.isCompleted,
    );
    await finish({ course: 'Harvest Cup', tournamentId: tournament?.id });
    await press('Continue');
  };

  test('may be watched over: the system is asked, and the prompt goes once it agrees', async () => {
    await reachBoard();
    fireEvent.press(await takesTaps(() => screen.getByText('Yes, let me know!')));
    await screen.findByText("Notifications can be enabled from your device's app settings.", {}, patience);
    simulatedDevice.permission('notifications', 'granted');
    act(() => simulatedDevice.appState('background'));
    act(() => simulatedDevice.appState('active'));
    await gone(() => screen.queryByText(/Wow, /));
  });

  test('is not mentioned to a player who has turned the page', async () => {
    await reachBoard();
    await press('Continue');
    await new Promise((done) => setTimeout(done, 1500));
    expect(screen.queryByText(/Wow, /)).toBeNull();
  });
});
