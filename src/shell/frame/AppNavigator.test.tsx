import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { useEffect } from 'react';
import { disableHeaderAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { userAtom, userDataStateAtom } from '@/domain/atoms/user';
import { UserTutorialEnumLocal } from '@/domain/LocalEnums';
import { NavigationService } from '@/domain/NavigationService';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { currentRouteAtom } from '../bars';
import { type CommonRoot, CommonRootContextProvider, useCommonRootContext } from '../CommonRootContext';
import { isHeaderSettling } from '../HeaderBackButton';
import { AppNavigator } from './AppNavigator';

// The frame alone, whatever stands in it.
let mockBroken = '';
let mockVisits = 0;
jest.mock('../screens', () => {
  const { Text } = jest.requireActual('react-native');
  const { useState } = jest.requireActual('react');
  const Screen = ({ route }: { route: { name: string } }) => {
    const [visit] = useState(() => {
      mockVisits += 1;
      return mockVisits;
    });
    if (route.name === mockBroken) throw new Error('broken');
    return <Text testID={`visit ${visit}`}>{`This is ${route.name}`}</Text>;
  };
  const lazy = Object.assign(Screen, { fetch: async () => {} });
  return { screens: new Proxy({}, { get: () => lazy }) };
});

jest.setTimeout(60_000);

let root: CommonRoot;
function Home() {
  const context = useCommonRootContext();
  useEffect(() => {
    root = context;
  });
  return <AppNavigator />;
}

const answers: Record<string, unknown> = {
  '/vitalstats': {
    apiHealthy: true,
    dbHealthy: true,
    message: 'Double points today',
    bannerUrl: 'https://news.test',
  },
};

beforeEach(async () => {
  jest.spyOn(console, 'error').mockImplementation(); // what the backend doesn't answer is logged
  globalThis.fetch = (async (url: string) => {
    const path = new URL(url, 'http://backend').pathname;
    const body = answers[path];
    return new Response(JSON.stringify(body ?? {}), { status: body ? 200 : 500 });
  }) as typeof fetch;
  simulatedDevice.reset();
  const user = { id: 'ann', completedTutorials: [UserTutorialEnumLocal.Gameplay] };
  appStore.set(userAtom, user);
  appStore.set(userDataStateAtom, { user, userPoints: 300, userCurrency: { currentTotal: 12_450 } });
  appStore.set(disableHeaderAtom, false);

  render(
    <NavigationContainer
      ref={NavigationService.setTopLevelNavigator}
      navigationInChildEnabled
      onReady={followRoute}
      onStateChange={followRoute}
    >
      <CommonRootContextProvider>
        <Home />
      </CommonRootContextProvider>
    </NavigationContainer>,
  );
  await screen.findByText('Double points today', undefined, patience);
  await waitFor(() => expect(isHeaderSettling()).toBe(false), patience);
});
afterEach(() => jest.restoreAllMocks());

const here = () => NavigationService.getCurrentRoute();
const followRoute = () => appStore.set(currentRouteAtom, { name: here() ?? '' });
const go = (name: 'CourseSelect' | 'CourseDetail' | 'TournamentDetails' | 'ManageAccountScreen') =>
  act(() => NavigationService.navigate(name));
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const patience = { timeout: 20_000 };
const openedLinks = () => simulatedDevice.calls('links.open').map(({ args }) => String(args[0]));

describe('the Play tab', () => {
  test('leads back to where the player left it', () => {
    go('CourseSelect');
    press('WIN');
    expect(here()).toBe('WinScreen');
    press('PLAY');
    expect(here()).toBe('CourseSelect');
  });

  test('goes back to its first screen when pressed again', async () => {
    go('CourseSelect');
    press('PLAY');
    await waitFor(() => expect(here()).toBe('ModeSelectScreen'), patience);
  });

  test('goes from a course back to the courses', async () => {
    go('CourseSelect');
    go('CourseDetail');
    press('PLAY');
    expect(here()).toBe('CourseSelect');
    press('PLAY');
    await waitFor(() => expect(here()).toBe('ModeSelectScreen'), patience);
  });

  test('takes no second half of the double tap that left a page without tabs', async () => {
    act(() => NavigationService.navigate('ResultScreen', {} as never));
    go('CourseDetail');
    press('PRIZES');
    expect(here()).toBe('CourseDetail');
    await waitFor(() => {
      press('PRIZES');
      expect(here()).toBe('PrizeShop');
    }, patience);
  });

  test('starts every tab afresh after a jump from a result', () => {
    go('TournamentDetails');
    go('CourseDetail');
    act(() => root.setNavState({ hasAuthDone: true, isFromResultScreen: true }));
    press('PLAY');
    expect(here()).toBe('ModeSelectScreen');
    expect(root.navState.isFromResultScreen).toBe(false);
    press('WIN');
    expect(here()).toBe('WinScreen');
  });
});

const live = (id: string, more = {}) => ({ courseAggregateView: { course: { id } }, ...more });
test.each([
  ['WatchLiveScreen', 'another course', live('a'), live('b', { isInGame: true }), 1],
  ['WatchLiveScreen', 'the same course', live('a'), live('a', { executeOnPurchaseSuccess: true }), 0],
  ['WatchLiveScreen', 'the global camera', live('a'), live('a', { isGlobalWatchCam: true }), 1],
  ['CourseDetail', 'another course', live('a'), live('b'), 1],
  ['PrizeProfile', 'another prize', { prize: { id: 'a' } }, { prize: { id: 'b' } }, 1],
] as const)('%s opened on %s', (name, _case, first, second, newVisits) => {
  act(() => NavigationService.navigate(name, first as never));
  const before = mockVisits;
  act(() => NavigationService.navigate(name, second as never));
  expect([here(), mockVisits - before]).toEqual([name, newVisits]);
});

test('a disabled header only clicks', () => {
  act(() => appStore.set(disableHeaderAtom, true));
  for (const name of ['Tokens: 12,450', 'Points: 300', 'Menu']) press(name);
  expect(here()).toBe('ModeSelectScreen');
  expect(screen.queryByRole('button', { name: 'Inventory' })).toBeNull();
  expect(appStore.get(disableHeaderAtom)).toBe(true);

  act(() => appStore.set(disableHeaderAtom, false));
  press('Points: 300');
  expect(here()).toBe('PrizeShop');
});

test('above the tabs the header has a way back and no drawer', () => {
  expect(screen.queryByRole('button', { name: 'Back' })).toBeNull();
  go('ManageAccountScreen');
  expect(screen.queryByRole('button', { name: 'Menu' })).toBeNull();
  const pressedAt = performance.now();
  const { now } = performance;
  performance.now = () => pressedAt;
  press('Back');
  expect(here()).toBe('ModeSelectScreen');
  // The second tap of a double tap lands on what the next header has there.
  press('Tokens: 12,450');
  expect(here()).toBe('ModeSelectScreen');
  performance.now = now;
});

test.each(['TournamentDetails', 'UnclaimedPrizes', 'Friends', 'HoleInOnes'] as const)(
  '%s opens in its tab, above the first screen, though the tab was never shown',
  async (name) => {
    act(() => void NavigationService.navigate(name));
    expect(here()).toBe(name);
    await screen.findByText(`This is ${name}`, undefined, patience);
    press('Back');
    expect(here()).not.toBe(name);
    expect(here()).not.toBe('ModeSelectScreen');
  },
);

test.each([
  ['CourseSelect', 'Menu'],
  ['CourseDetail', 'PLAY'],
] as const)('a broken %s leaves the rest alone, is reported once and can be tried again', (name, around) => {
  mockBroken = name;
  go(name);
  screen.getByText('Something went wrong');
  screen.getByRole('button', { name: around });
  expect(simulatedDevice.calls('crashReports.notify')).toHaveLength(1);
  mockBroken = '';
  press('Try again');
  screen.getByText(`This is ${name}`);
});

test('a broken screen without a header has a way home', () => {
  mockBroken = 'GameScreenV3';
  act(() => NavigationService.reset({ index: 0, routes: [{ name: 'GameScreenV3' }] }));
  press('Back');
  expect(here()).toBe('ModeSelectScreen');
  mockBroken = '';
});

test('a broken tutorial does not keep a new player out', () => {
  mockBroken = 'PlayTutorialScreen';
  act(() => {
    appStore.set(userAtom, { id: 'newcomer' });
    appStore.set(userDataStateAtom, undefined);
    NavigationService.reset({ index: 0, routes: [{ name: 'HomeTabScreen' }] });
  });
  expect(here()).toBe('PlayTutorialScreen');
  press('Back');
  expect(here()).toBe('ModeSelectScreen');
  mockBroken = '';
});

test('news whose link nothing can open stay as they are', async () => {
  simulatedDevice.fail('links.open');
  const news = screen.getByText('Double points today');
  fireEvent.press(news);
  await waitFor(() => expect(openedLinks()).toEqual(['https://news.test']), patience);
  expect(screen.getByText('Double points today')).toBe(news);
});
