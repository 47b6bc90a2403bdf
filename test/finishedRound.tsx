import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { settleMatch } from '@standin/match/settleMatch';
import { settleRound } from '@standin/round/settleRound';
import { courseId } from '@standin/world/courses';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { setUser } from '@/domain/atoms/player';
import {
  HoleCountEnumLocal,
  MultiplayerMatchStatusLocal,
  MultiplayerTypeLocal,
  PrizeTypeLocal,
  PuttResultTypeLocal,
  UserPrizeSourceLocal,
  UserTutorialEnumLocal,
} from '@/domain/LocalEnums';
import { NavigationService } from '@/domain/NavigationService';
import type {
  HomeTabScreenParams,
  MultiplayerResultsScreenParams,
  ResultScreenParams,
  RouteParams,
} from '@/domain/NavScreenKeys';
import type { Prize } from '@/domain/records/prize';
import type { UserDTO } from '@/domain/records/user';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { HubConnectionManager } from '@/realtime/HubConnectionManager';
import { WebRtcContextProvider } from '@/realtime/WebRtcContext';
import { MultiplayerResultScreen } from '@/results/MultiplayerResultScreen';
import { ResultScreen } from '@/results/ResultScreen';
import { StorageHelper } from '@/services/storage';
import { getUserDataState } from '@/services/useGetUserDataState';
import { CommonRootContextProvider, useCommonRootContext } from '@/shell/CommonRootContext';
import { IAPContext } from '@/store/IAPContext';
import { layOut } from './layOut';
import { startLiveBackend } from './liveBackend';
import { takesTaps } from './takesTaps';
import { until } from './until';

export let live: Awaited<ReturnType<typeof startLiveBackend>>;
const Stack = createStackNavigator<RouteParams>();
const navigator = createNavigationContainerRef<RouteParams>();
export const patience = { timeout: 20_000 };
export const ROUND = 'finished-round';

/** One live backend for the test file; each test begins with its world as new. */
export function startEachTestAfresh() {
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
}

/** Buttons of a page that has just come take no presses yet. */
export async function press(name: string | RegExp) {
  await waitFor(() => expect(screen.getByRole('button', { name })).toBeEnabled(), patience);
  fireEvent.press(await takesTaps(() => screen.getByRole('button', { name })));
}
export const sent = (method: string, path: string) =>
  live.backend.log
    .since(0)
    .filter((one) => one.kind === 'rest' && one.method === method && one.path?.startsWith(path));
export const here = () => navigator.getCurrentRoute();
/** The tab's screen to which the history was replaced. */
export const home = async () => {
  await waitFor(() => expect(here()?.name).toBe('HomeTabScreen'), patience);
  return (here()?.params as HomeTabScreenParams | undefined)?.params.params;
};

/** Passes by every page; points alone have to be claimed first. */
export async function turnToLastPage() {
  for (;;) {
    await screen.findByRole('button', { name: /^(Continue|Claim All|Done|Submit)$/ }, patience);
    const next = [/^(Continue|Maybe Later)$/, 'Claim All'].find((name) =>
      screen.queryByRole('button', { name }),
    );
    if (!next) return;
    await press(next);
  }
}

export const firstTicket = {
  prizeType: PrizeTypeLocal.PrizeDrawTicket,
  relatedId: 'golden-ticket',
  name: 'Golden Ticket',
};
export async function readAboutTicket() {
  await screen.findByText('Golden Ticket', {}, patience);
  layOut();
  await press('NEXT');
}

export let root: ReturnType<typeof useCommonRootContext>;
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
export async function finish({
  course = 'Bonsai Garden',
  player = {},
  prizes = [],
  tokens = 60,
  ...params
}: Round = {}) {
  const { world, clock } = live.backend;
  const id = courseId(course);
  prepare(player);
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
  for (const [index, prizeAwarded] of prizes.entries()) {
    const prize = { id: `prize-${index}`, userId: live.userId, roundId: ROUND, prizeAwarded };
    const source = UserPrizeSourceLocal.InstantWinPrize;
    world.userPrizes[prize.id] = { ...prize, source, isClaimed: false, createdDate: clock.iso() };
  }
  const courseAggregateView = live.backend.courseView(id);
  await open(tokens, 'ResultScreen', {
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
  });
}

type Match = {
  /** Hole by hole; who resigns loses whatever the score. */
  scores?: [own: number, rival: number][];
  resigns?: boolean;
  multiplayerType?: MultiplayerTypeLocal;
  player?: Partial<UserDTO>;
  tokens?: number;
} & Partial<MultiplayerResultsScreenParams>;

/** A finished match against another player of the world, and its results on the screen. */
export async function finishMatch({
  scores = [[100, 0]],
  resigns = false,
  multiplayerType = MultiplayerTypeLocal.PvP,
  player = {},
  tokens = 60,
  ...params
}: Match = {}) {
  const { world } = live.backend;
  prepare(player);
  const rival = Object.values(world.users).find(({ id }) => id !== live.userId);
  const userIds = [live.userId, rival?.id ?? ''];
  const holes = Object.values(world.holes).slice(0, scores.length);
  const match = {
    id: 'finished-match',
    config: { multiplayerType, holeCount: HoleCountEnumLocal.Two, userCount: 2 },
    status: MultiplayerMatchStatusLocal.Completed,
    orderedUserDisplays: userIds.map((id) => world.users[id]?.userDisplay ?? { id }),
    orderedHoleMetadatas: holes,
  };
  world.matches[match.id] = match;
  const round = { id: ROUND, matchId: match.id, round: { id: ROUND }, isOver: true, userId: live.userId };
  world.rounds[ROUND] = round;
  const results = scores.flatMap((hole, index) =>
    hole.map((score, at) => ({ userId: userIds[at], holeId: holes[index]?.id, score })),
  );
  const contestants = userIds.map((userId, at) => ({ userId, fee: 10, round: at ? undefined : round }));
  settleMatch(live.backend, match, contestants, results, resigns ? userIds[1] : undefined);
  await open(tokens, 'MultiplayerResultsScreen', {
    roundId: ROUND,
    courseIds: [],
    hasCancelled: false,
    opponentPlayerInfo: rival && { userDisplay: rival.userDisplay ?? {}, level: 7 },
    numberOfPutts: scores.length,
    analyticRoundFees: {},
    ...params,
  });
}

function prepare(player: Partial<UserDTO>) {
  Object.assign(live.backend.world.users[live.userId] ?? {}, {
    hasSelectedUsername: true,
    verified: true,
    hasSelectedCountry: true,
    completedTutorials: [UserTutorialEnumLocal.PrizeDraw],
    ...player,
  });
}

/** Signs the player in and opens the results. */
async function open<Name extends 'ResultScreen' | 'MultiplayerResultsScreen'>(
  tokens: number,
  name: Name,
  params: RouteParams[Name],
) {
  const { world } = live.backend;
  const balances = world.dataStates[live.userId];
  if (balances) balances.userCurrency = { currentTotal: tokens };
  act(() => setUser(world.users[live.userId]));
  StorageHelper.setUser(world.users[live.userId] ?? { id: live.userId });
  await act(() => getUserDataState());
  render(
    <NavigationContainer ref={navigator} initialState={{ routes: [{ name, params }] }}>
      <CommonRootContextProvider>
        <Root />
        <IAPContext>
          <WebRtcContextProvider>
            <Stack.Navigator screenOptions={{ animation: 'none', headerShown: false }}>
              <Stack.Screen name="ResultScreen" component={ResultScreen} />
              <Stack.Screen name="MultiplayerResultsScreen" component={MultiplayerResultScreen} />
              <Stack.Screen name="HomeTabScreen">{() => null}</Stack.Screen>
              <Stack.Screen name="GameScreenV3">{() => null}</Stack.Screen>
              <Stack.Screen name="MatchmakingScreen">{() => null}</Stack.Screen>
              <Stack.Screen name="MultiplayerOptionsScreen">{() => null}</Stack.Screen>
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
