import { useAtomValue } from 'jotai';
import {
  createContext,
  type ReactNode,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { userIdAtom } from '@/domain/atoms/user';
import type { RouteParams } from '@/domain/NavScreenKeys';
import type { VitalStats } from '@/domain/records/appConfig';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { useAppState } from '@/domain/useAppState';
import { contactSupportEmail } from '@/domain/utils/links';
import { HubConnectionManager } from '@/realtime/HubConnectionManager';
import { NetworkStatusIndicator } from '@/realtime/NetworkStatusIndicator';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { StorageHelper } from '@/services/storage';
import { useMASAds } from '@/services/useMASAds';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { DialogHost } from '@/ui/DialogHost';
import { barsAtom, currentRouteAtom } from './bars';
import { ForcedUpdate } from './frame/ForcedUpdate';
import { MaintenanceView } from './frame/MaintenanceView';
import { useNetworkChanges } from './frame/useNetworkChanges';
import { useRefunds } from './frame/useRefunds';
import { type ScreenshotShareOptions, useScreenshotShare } from './frame/useScreenshotShare';
import { useServerConfig } from './frame/useServerConfig';
import { useVitalStats } from './frame/useVitalStats';
import { openModalsAtom } from './modalStack';
import { pendingDeepLink } from './startup/deepLinks';

const CHECK_EVERY_MS = 15_000;
/** After that, what any screen shows of courses, draws and prizes may be over. */
const LONG_ABSENCE_MS = 3_600_000;

/** A tab that is opened by a link takes the parameters of its first screen. */
export type FirstParams = Omit<RouteParams, 'PrizesTab' | 'WinTab'> & {
  PrizesTab: RouteParams['PrizeShop'];
  WinTab: RouteParams['WinScreen'];
};

/** A screen to open after sign-in, with its parameters. */
export type DeepLinkObj = {
  [Name in keyof FirstParams]: { screen: Name; params?: FirstParams[Name] };
}[keyof FirstParams];

/** Always replaced whole. */
type NavState = {
  hasAuthDone: boolean;
  deepLinkObj?: DeepLinkObj;
  /** The player came to the Play tab from a round's results. */
  isFromResultScreen?: boolean;
};

export type CommonRoot = {
  setIsMaintenanceMode(isOn: boolean): void;
  toggleIsWinner(isWinner: boolean): void;
  setNavState(state: NavState): void;
  clearDeepLinkObj(): void;
  /** Back to the start-up screen, which signs in anew. What is stored stays. */
  logout(): Promise<void>;
  /** Prizes wait to be claimed. */
  isWinner: boolean;
  navState: NavState;
  checkVitals(): Promise<void>;
  vitalStats: VitalStats | null;
  /** A round is played or its results are shown: nothing may cover them. */
  isInGame: boolean;
  setIsInGame(isInGame: boolean): void;
  captureAndShareScreenshot(options?: ScreenshotShareOptions): void;
};

const ignore = () => {};
const CommonRootContext = createContext<CommonRoot>({
  setIsMaintenanceMode: ignore,
  toggleIsWinner: ignore,
  setNavState: ignore,
  clearDeepLinkObj: ignore,
  logout: async () => {},
  isWinner: false,
  navState: { hasAuthDone: false },
  checkVitals: async () => {},
  vitalStats: null,
  isInGame: false,
  setIsInGame: ignore,
  captureAndShareScreenshot: ignore,
});

export const useCommonRootContext = () => useContext(CommonRootContext);

function sendMaintenanceMail(isInGame: boolean) {
  const texts = appStore.get(serverTextDictAtom);
  const mode = texts[ServerTextKey.MAINTENANCE_MODE];
  const details = `\n${mode}\n${appStore.get(userIdAtom) ?? null}\n${isInGame}`;
  contactSupportEmail(`${mode}: `, details, texts[ServerTextKey.SUPPORT_EMAIL_LINK]);
}

/** Also before the sign-in, which maintenance may prevent. */
const isStaff = () => !!StorageHelper.getUser()?.userRoles?.includes('Internal');

/** What the whole app shares, and what stands in its way: maintenance and forced updates. */
export function CommonRootContextProvider({ children }: { children: ReactNode }) {
  const [navState, setNavState] = useState<NavState>({ hasAuthDone: false });
  const { networkBadge } = useAtomValue(barsAtom)(useAtomValue(currentRouteAtom));
  const [isWinner, toggleIsWinner] = useState(false);
  const [isInGame, setIsInGame] = useState(false);
  const { vitalStats, checkVitals, isMaintenanceMode, setIsMaintenanceMode } = useVitalStats();
  const { isUpdateForced, checkAppConfig } = useServerConfig();
  const captureAndShareScreenshot = useScreenshotShare();
  useNetworkChanges();
  useRefunds();
  useMASAds();

  const logout = useCallback(async () => {
    await HubConnectionManager.getInstance()
      .stopAllConnections()
      .catch(() => {});
    appStore.set(openModalsAtom, []);
    // The next player's prizes are asked for anew.
    toggleIsWinner(false);
    setNavState({ hasAuthDone: false });
  }, []);

  const startAnew = useCallback(() => {
    // Said before the hubs have closed: a backend that is well again by then would bring the old screens back.
    setNavState({ hasAuthDone: false });
    void logout();
  }, [logout]);

  // Rounds begin and end meanwhile, so the way back is a new start, which finds out.
  const isClosed = isMaintenanceMode && !isInGame && !isStaff();
  useEffect(() => {
    if (isClosed) startAnew();
  }, [isClosed, startAnew]);

  // Phones also start the app in the background.
  const leftAt = useRef(Date.now());
  const { hasAuthDone } = navState;
  const mayStartAnew = hasAuthDone && !isInGame;
  const appState = useAppState(
    useCallback(async () => {
      if (mayStartAnew && Date.now() - leftAt.current > LONG_ABSENCE_MS) startAnew();
      void trackEvent(AnalyticEventName.App_EnterForeground);
      await checkVitals();
      await checkAppConfig();
    }, [mayStartAnew, startAnew, checkVitals, checkAppConfig]),
    useCallback(() => {
      leftAt.current = Date.now();
      // The link of a message that was tapped while the app ran is none for the next start.
      if (hasAuthDone) pendingDeepLink.take();
      void trackEvent(AnalyticEventName.App_EnterBackground);
    }, [hasAuthDone]),
  );

  useEffect(() => {
    checkVitals();
    checkAppConfig();
  }, [checkVitals, checkAppConfig]);

  useEffect(() => {
    if (appState !== 'active') return;
    const timer = setInterval(() => {
      checkVitals();
      checkAppConfig();
    }, CHECK_EVERY_MS);
    return () => clearInterval(timer);
  }, [appState, checkVitals, checkAppConfig]);

  const clearDeepLinkObj = useCallback(
    () => setNavState((state) => (state.deepLinkObj ? { ...state, deepLinkObj: undefined } : state)),
    [],
  );
  const value = useMemo<CommonRoot>(
    () => ({
      setIsMaintenanceMode,
      toggleIsWinner,
      setNavState,
      clearDeepLinkObj,
      logout,
      isWinner,
      navState,
      checkVitals,
      vitalStats,
      isInGame,
      setIsInGame,
      captureAndShareScreenshot,
    }),
    [
      setIsMaintenanceMode,
      clearDeepLinkObj,
      logout,
      isWinner,
      navState,
      checkVitals,
      vitalStats,
      isInGame,
      captureAndShareScreenshot,
    ],
  );

  const isOutdated = isUpdateForced && !isInGame;
  return (
    <CommonRootContext value={value}>
      {isClosed && (
        <View style={styles.overlay}>
          <MaintenanceView onSupport={() => sendMaintenanceMail(isInGame)} onRetry={checkVitals} />
        </View>
      )}
      {isOutdated ? <ForcedUpdate /> : !isClosed && children}
      {networkBadge && <NetworkStatusIndicator />}
      <DialogHost />
    </CommonRootContext>
  );
}

const styles = StyleSheet.create({
  overlay: { ...StyleSheet.absoluteFill, zIndex: 2000, elevation: 2000, backgroundColor: MyColors.orange },
});
