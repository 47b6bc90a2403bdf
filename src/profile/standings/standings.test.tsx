import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { setUser } from '@/domain/atoms/player';
import { NavigationService } from '@/domain/NavigationService';
import { StandingsContainer } from '@/profile/StandingsContainer';
import { UserStandingsModal } from '@/profile/UserStandingsModal';
import { LeaderboardsAPI } from '@/services/LeaderboardsAPI';
import { gone } from '../../../test/gone';
import { startLiveBackend } from '../../../test/liveBackend';
import { until } from '../../../test/until';

const patience = { timeout: 20_000 };
const Nothing = () => null;

describe('the time left on a card', () => {
  beforeEach(() => jest.useFakeTimers({ now: Date.UTC(2030, 0, 1) }));
  afterEach(() => jest.useRealTimers());
  const show = (seconds: number) => {
    const getCurrentStandings = jest.fn();
    render(
      <StandingsContainer
        standing={{ leaderboardEndDate: new Date(Date.now() + 1000 * seconds).toISOString() }}
        scoreTitle="Score:"
        onPress={() => {}}
        getCurrentStandings={getCurrentStandings}
      />,
    );
    return getCurrentStandings;
  };
  const colorOf = (time: string) => StyleSheet.flatten(screen.getByText(time).props.style).color;

  test.each([
    [3601, '01:00:01', '#FFF'],
    [3600, '01:00:00', 'red'],
    [1, '00:00:01', 'red'],
    [-5, '00:00:00', '#FFF'],
  ])('%s seconds', (seconds, time, color) => {
    show(seconds);
    expect(colorOf(time)).toBe(color);
  });

  test('turns red for the last hour, and the end asks for the new standings', () => {
    const getCurrentStandings = show(3601);
    act(() => jest.advanceTimersByTime(1000));
    expect(colorOf('01:00:00')).toBe('red');
    for (let second = 0; second < 3600; second++) act(() => jest.advanceTimersByTime(1000));
    expect(getCurrentStandings).toHaveBeenCalledTimes(1);
  });
});

describe('the standings', () => {
  let live: Awaited<ReturnType<typeof startLiveBackend>>;
  beforeAll(async () => {
    live = await startLiveBackend();
  });
  afterAll(() => live.stop());
  beforeEach(() => {
    jest.spyOn(console, 'error').mockImplementation(); // refused requests are logged
    live.backend.reset('demo');
    setUser({ id: live.userId });
  });
  afterEach(() => jest.restoreAllMocks());

  const Stack = createStackNavigator();
  const open = () =>
    render(
      <NavigationContainer ref={NavigationService.setTopLevelNavigator}>
        <Stack.Navigator initialRouteName="UserStandingsModal" screenOptions={{ headerShown: false }}>
          <Stack.Screen name="HomeTabScreen" component={Nothing} />
          <Stack.Screen name="UserStandingsModal" component={UserStandingsModal} />
        </Stack.Navigator>
      </NavigationContainer>,
    );
  const here = () => NavigationService.getCurrentRoute();
  const pressFirstCourse = () => fireEvent.press(screen.getAllByText('Wins:')[0] ?? screen.root);
  const courseError = 'Error viewing course, please try again';

  test('can be asked for again after a failure', async () => {
    live.backend.rules.add({ method: 'GET', path: '/current-standings', times: 1, status: 500 });
    open();
    await screen.findByText('Error getting standings, please try again', undefined, patience);
    fireEvent.press(screen.getByRole('button', { name: /try again/i }));
    await screen.findByText('DAILY TOP GOLFERS', undefined, patience);
    expect(screen.queryByText(/error/i)).toBeNull();
  });

  test.each([
    ['has no answer', null],
    ['was taken away', { course: null }],
  ])('say so when a course %s, until the next try leads there', async (_case, body) => {
    live.backend.rules.add({ method: 'GET', path: '/v2/course/', times: 1, status: 200, body });
    open();
    await screen.findByText('DAILY TOP GOLFERS', undefined, patience);
    pressFirstCourse();
    await screen.findByText(courseError, undefined, patience);
    expect(here()).toBe('UserStandingsModal');
    live.backend.rules.add({ id: 'course', method: 'GET', path: '/v2/course/', hold: true });
    pressFirstCourse();
    await gone(() => screen.queryByText(courseError));
    await until(() => live.backend.rules.release('course').released);
    await waitFor(() => expect(here()).toBe('HomeTabScreen'), patience);
  });

  test('closed before the course came, they lead nowhere any more', async () => {
    const reset = jest.spyOn(NavigationService, 'reset');
    live.backend.rules.add({ id: 'course', method: 'GET', path: '/v2/course/', hold: true });
    const { unmount } = open();
    await screen.findByText('DAILY TOP GOLFERS', undefined, patience);
    pressFirstCourse();
    unmount();
    await until(() => live.backend.rules.release('course').released);
    await LeaderboardsAPI.getUserStandings(live.userId); // the answer before this one has been heard by now
    expect(reset).not.toHaveBeenCalled();
  });
});
