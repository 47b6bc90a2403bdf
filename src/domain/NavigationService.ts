import {
  CommonActions,
  type NavigationContainerRef,
  type ParamListBase,
  StackActions,
  TabActions,
} from '@react-navigation/native';
import {
  type GameScreenV3Params,
  type HomeTabScreenParams,
  NavScreenKeys,
  type RouteParams,
} from './NavScreenKeys';

type Container = Pick<NavigationContainerRef<ParamListBase>, 'isReady' | 'dispatch' | 'getCurrentRoute'>;
type Action = Parameters<Container['dispatch']>[0];
type ResetState = Parameters<typeof CommonActions.reset>[0];

// The first screens of the tabs have nothing to pop; course selection stays as it is, too.
const KEPT_ROUTES: readonly (string | undefined)[] = [
  NavScreenKeys.CourseSelect,
  NavScreenKeys.WinScreen,
  NavScreenKeys.PrizeShop,
  NavScreenKeys.Profile,
  NavScreenKeys.Leagues,
];

let container: Container | null | undefined;

/** Dispatches once the navigators can take it, and answers whether they could. */
function dispatch(action: Action) {
  if (!container?.isReady()) return false;
  container.dispatch(action);
  return true;
}

/** Navigation for code outside screens. Nothing is kept for later: an early call is skipped. */
export const NavigationService = {
  setTopLevelNavigator(navigator: Container | null | undefined) {
    container = navigator;
  },

  isReady: () => container?.isReady() ?? false,

  getCurrentRoute: () => container?.getCurrentRoute()?.name,

  navigate: <Name extends keyof RouteParams>(name: Name, params?: RouteParams[Name]) =>
    dispatch(CommonActions.navigate(name, params)),

  switchTab: <Name extends keyof RouteParams>(name: Name, params?: RouteParams[Name]) =>
    dispatch(TabActions.jumpTo(name, params)),

  popToTop() {
    const kept = KEPT_ROUTES.includes(NavigationService.getCurrentRoute());
    return kept ? NavigationService.isReady() : dispatch(StackActions.popToTop());
  },

  reset: (state: ResetState) => (state ? dispatch(CommonActions.reset(state)) : NavigationService.isReady()),

  /** A tab's screen replaces the whole history; every tab starts afresh. */
  resetToTab(params: HomeTabScreenParams['params']) {
    const home: HomeTabScreenParams = { screen: 'Home', params };
    return dispatch(
      CommonActions.reset({ index: 0, routes: [{ name: NavScreenKeys.HomeTabScreen, params: home }] }),
    );
  },

  /** The game screen replaces the whole history: there is no way back into a round's past. */
  navigateToGameScreen(params: GameScreenV3Params) {
    dispatch(CommonActions.reset({ index: 0, routes: [{ name: NavScreenKeys.GameScreenV3, params }] }));
  },
};
