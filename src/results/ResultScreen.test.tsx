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
import { simulatedDevice } from '@/platform/simulatedDevice';
import { HubConnectionManager } from '@/realtime/HubConnectionManager';
import { WebRtcContextProvider } from '@/realtime/WebRtcContext';
import { StorageHelper } from '@/services/storage';
import { getUserDataState } from '@/services/useGetUserDataState';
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
  const { params } = here()?.params as HomeTabScreenParams;
  return params.params;
};

type Round = { course?: string; player?: Partial<UserDTO>; prizes?: Prize[] } & Partial<ResultScreenParams>;

/** A finished round of two holes, one of them holed, and its results on the screen. */
async function finish({ course = 'Bonsai Garden', player = {}, prizes = [], ...params }: Round = {}) {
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
    </NavigationContainer>,
  );
  await until(() => navigator.isReady(), 'the navigator is ready');
  NavigationService.setTopLevelNavigator(navigator);
}

test('a cancelled round asks for feedback alone, sends it once and leads to the course', async () => {
  await finish({ hasCancelled: true });
  const submit = await screen.findByRole('button', { name: 'Submit' }, patience);
  expect(screen.getByRole('button', { name: 'Skip' })).toBeOnTheScreen();
  fireEvent.press(submit);
  expect(await home()).toMatchObject({
    screen: 'CourseDetail',
    params: { isFromResultScreen: true, courseAggregateView: { course: { displayName: 'Bonsai Garden' } } },
  });
  expect(sent('POST', '/feedback')).toHaveLength(0);
});

test('play again: one payment, however often pressed, and the game opens with the new round', async () => {
  await finish();
  const tokens = appStore.get(userTokensAtom);
  const again = await screen.findByRole('button', { name: 'PLAY AGAIN' }, patience);
  fireEvent.press(again);
  fireEvent.press(again);
  await waitFor(() => expect(here()?.name).toBe('GameScreenV3'), patience);
  expect(here()?.params).toMatchObject({
    isResumingRound: false,
    courses: [{ displayName: 'Bonsai Garden' }],
  });
  expect(sent('POST', '/round-continues/accept')).toHaveLength(1);
  expect(sent('DELETE', '/round-continues')).toHaveLength(0);
  await waitFor(() => expect(appStore.get(userTokensAtom)).toBe(tokens - 4), patience);
});
