import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { createDrawerNavigator } from '@react-navigation/drawer';
import {
  CardStyleInterpolators,
  createStackNavigator,
  type StackNavigationOptions,
} from '@react-navigation/stack';
import { useAtomValue, useSetAtom } from 'jotai';
import { useEffect } from 'react';
import { isAppNavigatorReadyAtom, serverTextDictAtom } from '@/domain/atoms/app';
import { type RouteParams, TAB_SCREENS } from '@/domain/NavScreenKeys';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { upperCase } from '@/domain/utils/text';
import { device } from '@/platform/device';
import { type FirstParams, useCommonRootContext } from '../CommonRootContext';
import { PlayerStatusBar } from '../PlayerStatusBar';
import { screens } from '../screens';
import { BottomTabs } from './BottomTabs';
import { DrawerContent } from './DrawerContent';
import { hasPlayedTutorialAtom } from './hasPlayedTutorialAtom';
import { openInItsTab } from './openInItsTab';
import { popOnNavigate } from './popOnNavigate';
import { ScreenFrame } from './ScreenFrame';

const Stack = createStackNavigator<RouteParams>();
const everyStack = { UNSTABLE_router: popOnNavigate, screenLayout: ScreenFrame };
const Tabs = createBottomTabNavigator<RouteParams>();
const Drawer = createDrawerNavigator<{ Home: RouteParams['HomeTabScreen'] }>();

// Browsers would let a screen that fills the window grow with its lists, and then draw them whole.
const cardStyle = { flex: 1, overflow: 'hidden' } as const;
/** The card below stays where it is: phones would leave it aside if the one above goes without sliding back. */
const slidesAlone: StackNavigationOptions = {
  cardStyleInterpolator: ({ next: _above, ...card }) => CardStyleInterpolators.forHorizontalIOS(card),
};
const sharedHeader: StackNavigationOptions = {
  ...slidesAlone,
  cardStyle,
  headerShown: true,
  // Floating headers would be shared by the stack's screens; each needs its own, with its own back button.
  headerMode: 'screen',
  header: () => <PlayerStatusBar />,
  headerStyle: { backgroundColor: MyColors.orange },
  // Lists measure themselves while they come in; in browsers a screen that grows would leave them too narrow.
  animation: 'slide_from_right',
};
const plain: StackNavigationOptions = { cardStyle, headerShown: false, animation: 'none' };
/** Browsers scroll what hides its rest, and would show the waiting drawer when something in it gets the focus. */
const besideDrawer: StackNavigationOptions = { cardStyle: { flex: 1, overflow: 'visible' } };
/** Fills the screen. An iPhone's own sheet would leave the status bar's room twice, and follow the finger away. */
const sheet: StackNavigationOptions = {
  presentation: 'modal',
  animation: 'slide_from_bottom',
  gestureEnabled: false,
  detachPreviousScreen: device.os !== 'ios',
};
const overlay: StackNavigationOptions = { presentation: 'transparentModal' };

/** What the first screen after sign-in was told, for the route that it names. */
function useFirstParams() {
  const { deepLinkObj } = useCommonRootContext().navState;
  return <Name extends keyof FirstParams>(name: Name) =>
    deepLinkObj?.screen === name ? (deepLinkObj.params as FirstParams[Name]) : undefined;
}

const APP_ROUTES = ['MatchmakingScreen', 'GameScreenV3'] as const;

export function AppNavigator() {
  const { navState } = useCommonRootContext();
  const firstParams = useFirstParams();
  const setIsReady = useSetAtom(isAppNavigatorReadyAtom);
  useEffect(() => setIsReady(true), [setIsReady]);

  return (
    <Stack.Navigator
      initialRouteName={APP_ROUTES.find((name) => name === navState.deepLinkObj?.screen) ?? 'HomeTabScreen'}
      screenOptions={plain}
      {...everyStack}
    >
      <Stack.Screen name="HomeTabScreen" component={DrawerNavigator} options={besideDrawer} />
      <Stack.Screen
        name="MultiplayerOptionsScreen"
        component={screens.MultiplayerOptionsScreen}
        options={sharedHeader}
      />
      <Stack.Screen
        name="MatchmakingScreen"
        component={screens.MatchmakingScreen}
        initialParams={firstParams('MatchmakingScreen')}
      />
      <Stack.Screen name="ResultScreen" component={screens.ResultScreen} />
      <Stack.Screen name="MultiplayerResultsScreen" component={screens.MultiplayerResultsScreen} />
      <Stack.Screen name="IAPScreen" component={screens.IAPScreen} options={sheet} />
      <Stack.Screen name="SettingsModal" component={screens.SettingsModal} options={overlay} />
      <Stack.Screen name="PrizeProfile" component={screens.PrizeProfile} options={sheet} />
      <Stack.Screen
        name="ManageAccountScreen"
        component={screens.ManageAccountScreen}
        options={{ ...sharedHeader, animation: 'none' }}
      />
      <Stack.Screen name="ContestRulesModal" component={screens.ContestRulesModal} options={overlay} />
      <Stack.Screen name="InventoryModal" component={screens.InventoryModal} options={sheet} />
      <Stack.Screen name="CustomizeModal" component={screens.CustomizeModal} options={sheet} />
      <Stack.Screen name="InviteModal" component={screens.InviteModal} options={overlay} />
      <Stack.Screen name="UserStandingsModal" component={screens.UserStandingsModal} options={sheet} />
      <Stack.Screen
        name="GameScreenV3"
        component={screens.GameScreenV3}
        initialParams={firstParams('GameScreenV3')}
      />
    </Stack.Navigator>
  );
}

function DrawerNavigator() {
  return (
    <Drawer.Navigator
      drawerContent={() => <DrawerContent />}
      screenOptions={{
        headerShown: false,
        swipeEnabled: false,
        drawerPosition: 'right',
        drawerType: 'front',
      }}
    >
      <Drawer.Screen name="Home" component={TabNavigator} />
    </Drawer.Navigator>
  );
}

/** By then home has its news and pictures. */
const HOME_RESTS_MS = 2000;
/** A phone stands still while it reads a file. */
const PAUSE_MS = 300;
/** Where players go from home. */
const NEXT_SCREENS = [
  'WinScreen',
  'PrizeShop',
  'Leagues',
  'Profile',
  'CourseSelect',
  'CourseDetail',
] as const;

/** Nobody looks at an empty screen while its file comes. */
function useNextScreens() {
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>;
    const fetchAfter = (pauseMs: number, [name, ...others]: readonly (typeof NEXT_SCREENS)[number][]) => {
      if (!name) return;
      timer = setTimeout(() => {
        // What fails is asked for again by the screen itself.
        screens[name].fetch().catch(() => {});
        fetchAfter(PAUSE_MS, others);
      }, pauseMs);
    };
    fetchAfter(HOME_RESTS_MS, NEXT_SCREENS);
    return () => clearTimeout(timer);
  }, []);
}

const TAB_ROUTES = Object.keys(TAB_SCREENS) as (keyof typeof TAB_SCREENS)[];

function TabNavigator() {
  const { navState } = useCommonRootContext();
  const texts = useAtomValue(serverTextDictAtom);
  const label = (key: ServerTextKey) => ({ tabBarLabel: upperCase(texts[key]) });
  useNextScreens();
  return (
    <Tabs.Navigator
      initialRouteName={TAB_ROUTES.find((name) => name === navState.deepLinkObj?.screen) ?? 'PlayTab'}
      backBehavior="history"
      screenOptions={{ headerShown: false }}
      UNSTABLE_router={openInItsTab}
      tabBar={(props) => <BottomTabs {...props} />}
    >
      <Tabs.Screen name="PlayTab" component={PlayNavigatorStack} options={label(ServerTextKey.PLAY)} />
      <Tabs.Screen name="WinTab" component={WinNavigatorStack} options={label(ServerTextKey.WIN)} />
      <Tabs.Screen
        name="PrizesTab"
        component={PrizeShopNavigatorStack}
        options={label(ServerTextKey.PRIZES)}
      />
      <Tabs.Screen
        name="LeadersTab"
        component={LeaguesNavigatorStack}
        options={label(ServerTextKey.LEAGUES)}
      />
      <Tabs.Screen
        name="ProfileTab"
        component={ProfileNavigatorStack}
        options={label(ServerTextKey.PROFILE)}
      />
    </Tabs.Navigator>
  );
}

function PlayNavigatorStack() {
  const firstParams = useFirstParams();
  const hasPlayedTutorial = useAtomValue(hasPlayedTutorialAtom);
  const still: StackNavigationOptions = { ...sharedHeader, animation: 'none' };
  return (
    <Stack.Navigator
      initialRouteName={hasPlayedTutorial ? 'ModeSelectScreen' : 'PlayTutorialScreen'}
      screenOptions={{ headerShown: false }}
      {...everyStack}
    >
      <Stack.Screen
        name="ModeSelectScreen"
        component={screens.ModeSelectScreen}
        options={still}
        initialParams={firstParams('ModeSelectScreen')}
      />
      <Stack.Screen name="CourseSelect" component={screens.CourseSelect} options={still} />
      <Stack.Screen name="CourseDetail" component={screens.CourseDetail} options={slidesAlone} />
      <Stack.Screen name="WatchLiveScreen" component={screens.WatchLiveScreen} options={plain} />
      <Stack.Screen name="PlayTutorialScreen" component={screens.PlayTutorialScreen} options={plain} />
    </Stack.Navigator>
  );
}

const tabStack = { ...everyStack, screenOptions: sharedHeader };

function WinNavigatorStack() {
  const firstParams = useFirstParams();
  return (
    <Stack.Navigator {...tabStack}>
      <Stack.Screen name="WinScreen" component={screens.WinScreen} initialParams={firstParams('WinTab')} />
      <Stack.Screen name="TournamentDetails" component={screens.TournamentDetails} />
    </Stack.Navigator>
  );
}

function PrizeShopNavigatorStack() {
  const firstParams = useFirstParams();
  return (
    <Stack.Navigator {...tabStack}>
      <Stack.Screen name="PrizeShop" component={screens.PrizeShop} initialParams={firstParams('PrizesTab')} />
      <Stack.Screen name="UnclaimedPrizes" component={screens.UnclaimedPrizes} />
    </Stack.Navigator>
  );
}

function LeaguesNavigatorStack() {
  return (
    <Stack.Navigator {...tabStack}>
      <Stack.Screen name="Leagues" component={screens.Leagues} />
      <Stack.Screen name="LegacyLeaderboards" component={screens.LegacyLeaderboards} />
      <Stack.Screen name="Points" component={screens.Points} />
      <Stack.Screen name="ConsecutiveDays" component={screens.ConsecutiveDays} />
      <Stack.Screen name="HoleInOnes" component={screens.HoleInOnes} />
    </Stack.Navigator>
  );
}

function ProfileNavigatorStack() {
  return (
    <Stack.Navigator {...tabStack}>
      <Stack.Screen name="Profile" component={screens.Profile} />
      <Stack.Screen name="Friends" component={screens.Friends} />
    </Stack.Navigator>
  );
}
