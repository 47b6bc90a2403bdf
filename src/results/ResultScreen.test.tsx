import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { settleRound } from '@standin/round/settleRound';
import { courseId } from '@standin/world/courses';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { appStore } from '@/domain/atoms/appStore';
import { setUser } from '@/domain/atoms/player';
import { userTokensAtom } from '@/domain/atoms/user';
import {
  NotificationTypeLocal,
  PrizeTypeLocal,
  PuttResultTypeLocal,
  UserPrizeSourceLocal,
  UserTutorialEnumLocal,
} from '@/domain/LocalEnums';
import { NavigationService } from '@/domain/NavigationService';
import type { HomeTabScreenParams, ResultScreenParams, RouteParams } from '@/domain/NavScreenKeys';
import type { Prize } from '@/domain/records/prize';
import type { UserDTO } from '@/domain/records/user';
import { Pager } from '@/platform/Pager';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { HubConnectionManager } from '@/realtime/HubConnectionManager';
import { WebRtcContextProvider } from '@/realtime/WebRtcContext';
import { StorageHelper } from '@/services/storage';
import { getUserDataState } from '@/services/useGetUserDataState';
import { CommonRootContextProvider, useCommonRootContext } from '@/shell/CommonRootContext';
import { openModalsAtom } from '@/shell/modalStack';
import { IAPContext } from '@/store/IAPContext';
import { startLiveBackend } from '../../test/liveBackend';
import { until } from '../../test/until';
import { ResultScreen } from './ResultScreen';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
const Stack = createStackNavigator<RouteParams>();
const navigator = createNavigationContainerRef<RouteParams>();
const patience = { timeout: 20_000 };
const ROUND = 'finished-round';

beforeAll(async () => {
  live = await startLiveBackend();
});
afterAll(() => live.stop());
beforeEach(() => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  simulatedDevice.reset();
  live.backend.reset();
  StorageHelper.setFeedbackStatus({ lastCollectAttempt: new Date() });
});
afterEach(async () => {
  act(() => setUser(undefined));
  await HubConnectionManager.getInstance().stopAllConnections();
  jest.restoreAllMocks();
});

const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }, patience));
const sent = (method: string, path: string) =>
  live.backend.log
    .since(0)
    .filter((one) => one.kind === 'rest' && one.method === method && one.path?.startsWith(path));
const here = () => navigator.getCurrentRoute();
/** The tab's screen to which the history was replaced. */
const home = async () => {
  await waitFor(() => expect(here()?.name).toBe('HomeTabScreen'), patience);
  return (here()?.params as HomeTabScreenParams | undefined)?.params.params;
};

/** Passes by every page; points alone have to be claimed first. */
async function turnToLastPage() {
  for (;;) {
    await screen.findByRole('button', { name: /^(Continue|Claim All|Done|Submit)$/ }, patience);
    const next =
      screen.queryByRole('button', { name: /^(Continue|Maybe Later)$/ }) ??
      screen.queryByRole('button', { name: 'Claim All' });
    if (!next) return;
    fireEvent.press(next);
  }
}

const firstTicket = {
  prizeType: PrizeTypeLocal.PrizeDrawTicket,
  relatedId: 'golden-ticket',
  name: 'Golden Ticket',
};
async function readAboutTicket() {
  const card = await screen.findByText('Golden Ticket', {}, patience);
  fireEvent(card, 'layout', { nativeEvent: { layout: { x: 0, y: 100, width: 300, height: 100 } } });
  await press('NEXT');
}

let root: ReturnType<typeof useCommonRootContext>;
function Root() {
  root = useCommonRootContext();
  return null;
}

type Round = {
  course?: string;
  player?: Partial<UserDTO>;
  prizes?: Prize[];
  tokens?: number;
} & Partial<ResultScreenParams>;

/** A finished round of two holes, one of them holed, and its results on the screen. */
async function finish({
  course = 'Bonsai Garden',
  player = {},
  prizes = [],
  tokens = 60,
  ...params
}: Round = {}) {
  const { world, clock } = live.backend;
  const id = courseId(course);
  Object.assign(world.users[live.userId] ?? {}, {
    hasSelectedUsername: true,
    verified: true,
    hasSelectedCountry: true,
    completedTutorials: [UserTutorialEnumLocal.PrizeDraw],
    ...player,
  });
  const { SwitchTriggered, Unknown } = PuttResultTypeLocal;
  const results = [SwitchTriggered, Unknown].map((resultType, index) => ({
    holeId: `hole-${index}`,
    holeNumber: index + 1,
    points: 50,
    resultType,
  }));
  const round = { id: ROUND, round: { id: ROUND, courseId: id }, results, isOver: true, userId: live.userId };
  world.rounds[ROUND] = { ...round, tournamentId: params.tournamentId };
  settleRound(live.backend, round, live.userId);
  const balances = world.dataStates[live.userId];
  if (balances) balances.userCurrency = { currentTotal: tokens };
  for (const [index, prizeAwarded] of prizes.entries()) {
    const prize = { id: `prize-${index}`, userId: live.userId, roundId: ROUND, prizeAwarded };
    const source = UserPrizeSourceLocal.InstantWinPrize;
    world.userPrizes[prize.id] = { ...prize, source, isClaimed: false, createdDate: clock.iso() };
  }
  act(() => setUser(world.users[live.userId]));
  StorageHelper.setUser(world.users[live.userId] ?? { id: live.userId });
  await act(() => getUserDataState());

  const courseAggregateView = live.backend.courseView(id);
  render(
    <NavigationContainer ref={navigator}>
      <CommonRootContextProvider>
        <Root />
        <IAPContext>
          <WebRtcContextProvider>
            <Stack.Navigator screenOptions={{ animation: 'none', headerShown: false }}>
              <Stack.Screen
                name="ResultScreen"
                component={ResultScreen}
                initialParams={{
                  roundId: ROUND,
                  courseId: id,
                  courseName: course,
                  courseAttributes: courseAggregateView?.course.courseAttributes,
                  courseAggregateView,
                  hasCancelled: false,
                  analyticRoundFees: {},
                  isFreePlayRound: false,
                  isTokenRound: true,
                  tokenAmountPaid: 5,
                  hasLiveHost: false,
                  numberOfPutts: 2,
                  ...params,
                }}
              />
              <Stack.Screen name="HomeTabScreen">{() => null}</Stack.Screen>
              <Stack.Screen name="GameScreenV3">{() => null}</Stack.Screen>
            </Stack.Navigator>
          </WebRtcContextProvider>
        </IAPContext>
      </CommonRootContextProvider>
    </NavigationContainer>,
  );
  await until(() => navigator.isReady(), 'the navigator is ready');
  NavigationService.setTopLevelNavigator(navigator);
  act(() => root.setIsInGame(true));
}

const offer = () => screen.queryByRole('button', { name: 'PLAY AGAIN' });
const playAgain = () => press('PLAY AGAIN');
const accepts = () => sent('POST', '/round-continues/accept');
const refusals = () => sent('DELETE', '/round-continues');
const reachGame = () => waitFor(() => expect(here()?.name).toBe('GameScreenV3'), patience);
const gone = () => waitFor(() => expect(refusals()).toHaveLength(1), patience);
/** The robot says nothing by itself, so that only pushed messages and answers count. */
const silenceRobots = () => {
  for (const robot of Object.values(live.backend.world.robots)) live.backend.rounds.setAuto(robot.id, false);
};
const runningRound = () => live.backend.rounds.activeOf(live.userId);

describe('the offer to play on', () => {
  test('is paid for once, however often it is pressed, and the game opens with the new round', async () => {
    await finish();
    const tokens = appStore.get(userTokensAtom);
    const button = await screen.findByRole('button', { name: 'PLAY AGAIN' }, patience);
    fireEvent.press(button);
    fireEvent.press(button);
    await reachGame();
    expect(here()?.params).toMatchObject({
      isResumingRound: false,
      courses: [{ displayName: 'Bonsai Garden' }],
    });
    expect(accepts()).toHaveLength(1);
    expect(refusals()).toHaveLength(0);
    expect(root.isInGame).toBe(true);
    await waitFor(() => expect(appStore.get(userTokensAtom)).toBe(tokens - 4), patience);
  });

  test('behind others in the queue the player waits in the live view', async () => {
    await finish({ course: 'Lighthouse Cove' });
    await playAgain();
    expect(await home()).toMatchObject({
      screen: 'WatchLiveScreen',
      params: { isInGame: true, roundAggregate: { holeQueue: { estimatedQueuePosition: 4 } } },
    });
  });

  test('a panel that is leaving comes back for the player who wants it after all', async () => {
    silenceRobots();
    await finish();
    await press('Close');
    await playAgain();
    await until(runningRound, 'the round is paid for');
    // Past the moment at which the closed panel would have refused the offer.
    await new Promise((done) => setTimeout(done, 1200));
    expect(refusals()).toHaveLength(0);
    live.push('connection', 'BroadcastPlayerQueuedForFirstHole', runningRound());
    await reachGame();
  });

  test.each([
    ['a resumed round', () => live.push('connection', 'BroadcastResumeRound', runningRound())],
    ['a new round', () => live.push('connection', 'BroadcastPlayerQueuedForFirstHole', runningRound())],
    ['a round whose announcement was lost with the connection', () => live.backend.hubs.connection.drop()],
  ])('%s counts before the late answer does; the late failure does not', async (_what, announce) => {
    silenceRobots();
    const path = '^/round-continues/accept';
    live.backend.rules.add({ id: 'late', method: 'POST', path, status: 500, keepEffect: true, hold: true });
    await finish();
    await playAgain();
    await until(runningRound, 'the round is paid for');
    announce();
    await reachGame();
    live.backend.rules.release('late');
    await new Promise((done) => setTimeout(done, 300));
    expect(here()?.name).toBe('GameScreenV3');
    expect(refusals()).toHaveLength(0);
    expect(root.isInGame).toBe(true);
  });

  test('an acceptance whose answer is lost leads to the round that runs', async () => {
    silenceRobots();
    live.backend.rules.add({
      method: 'POST',
      path: '^/round-continues/accept',
      status: 502,
      keepEffect: true,
    });
    // The same bad network swallows the first questions for the round, too.
    live.backend.rules.add({ method: 'GET', path: '^/round-aggregates', abort: true, times: 1 });
    live.backend.rules.add({ method: 'GET', path: '^/round-aggregates', status: 503, times: 1 });
    await finish();
    await playAgain();
    await reachGame();
    expect(here()?.params).toMatchObject({
      isResumingRound: true,
      roundAggregate: { id: runningRound()?.id },
    });
    expect(refusals()).toHaveLength(0);
  });

  test('that fails after the player turned to a page without it leaves the way home open', async () => {
    const late = { id: 'late', method: 'POST', path: '^/round-continues/accept', status: 400, hold: true };
    live.backend.rules.add(late);
    await finish({ player: { completedTutorials: [] }, prizes: [firstTicket] });
    await playAgain();
    await waitFor(() => expect(accepts()).toHaveLength(1), patience);
    act(() => screen.UNSAFE_getByType(Pager).props.onPageSelected(1)); // a swipe
    live.backend.rules.release('late');
    await press('Done');
    await readAboutTicket();
    expect(await home()).toMatchObject({ screen: 'WinScreen' });
  });

  test('one that has ended says so, lets go of the hubs and leaves', async () => {
    await finish();
    await screen.findByRole('button', { name: 'PLAY AGAIN' }, patience);
    live.backend.clock.offsetMs = 3_600_000;
    await playAgain();
    await screen.findByText('The offer has expired, please try again next time.', {}, patience);
    await waitFor(() => expect(live.backend.hubs.hole.clients.size).toBe(0), patience);
    await gone();
    expect(offer()).toBeNull();
    await screen.findByRole('button', { name: 'Continue' }, patience);
  });

  test('tokens can be bought on the way: a closed sheet brings the offer back, a purchase accepts it', async () => {
    await finish({ tokens: 1 });
    await playAgain();
    await screen.findAllByRole('button', { name: /TOKENS,/ }, patience);
    fireEvent.press(screen.getByLabelText('Close'));
    await playAgain();
    const [pack] = await screen.findAllByRole('button', { name: /TOKENS,/ }, patience);
    if (pack) fireEvent.press(pack);
    await reachGame();
    expect(sent('POST', '/round-continues/extend')).toHaveLength(1);
    expect(accepts()).toHaveLength(1);
    expect(refusals()).toHaveLength(0);
  });

  test('one that cannot be held for a purchase is lost before anything is sold', async () => {
    live.backend.rules.add({ method: 'POST', path: '^/round-continues/extend', status: 400 });
    await finish({ tokens: 1 });
    await playAgain();
    await screen.findByText('Error claiming offer, please try again later.', {}, patience);
    expect(sent('GET', '/products')).toHaveLength(0);
    await gone();
  });

  test('is given back when the player leaves, before the next screen opens', async () => {
    live.backend.rules.add({ id: 'slow', method: 'DELETE', path: '^/round-continues', hold: true });
    await finish();
    await screen.findByRole('button', { name: 'PLAY AGAIN' }, patience);
    await turnToLastPage();
    await press('Done');
    await press('Done');
    await waitFor(() => expect(refusals()).toHaveLength(1), patience);
    expect(offer()).toBeNull();
    expect(here()?.name).toBe('ResultScreen');
    live.backend.rules.release('slow');
    expect(await home()).toMatchObject({ screen: 'CourseDetail' });
    expect(refusals()).toHaveLength(1);
    expect(root.isInGame).toBe(false);
  });
});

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
});

test('a guest is offered no other round and keeps the prizes for later', async () => {
  await finish({ player: { hasSelectedUsername: false } });
  await waitFor(() => expect(screen.queryByText('Loading results...')).toBeNull(), patience);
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
  await press('Finish');
  await screen.findByText('Lucky Cap', {}, patience);
});

test('without any result the player may try again or leave', async () => {
  for (const path of ['^/user-rounds', '^/notifications/recent']) {
    live.backend.rules.add({ method: 'GET', path, status: 500, times: 1 });
  }
  await finish({ course: 'Backyard Green' });
  await press('Try Again');
  await screen.findByRole('button', { name: 'Claim All' }, patience);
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
  expect(await screen.findByText('Daily play streak', { exact: false }, patience)).toBeOnTheScreen();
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
    fireEvent.press(await screen.findByText('Yes, let me know!', {}, patience));
    await screen.findByText("Notifications can be enabled from your device's app settings.", {}, patience);
    simulatedDevice.permission('notifications', 'granted');
    act(() => simulatedDevice.appState('background'));
    act(() => simulatedDevice.appState('active'));
    await waitFor(() => expect(screen.queryByText(/Wow, /)).toBeNull(), patience);
  });

  test('is not mentioned to a player who has turned the page', async () => {
    await reachBoard();
    await press('Continue');
    await new Promise((done) => setTimeout(done, 1500));
    expect(screen.queryByText(/Wow, /)).toBeNull();
  });
});
