import { RESET } from 'jotai/utils';
import { useEffect, useRef, useState } from 'react';
import { AppEventBus, NetworkChangeEventType } from '@/domain/AppEventBus';
import { appStore } from '@/domain/atoms/appStore';
import { setUser } from '@/domain/atoms/player';
import { unreadNotificationsAtom, userDataStateAtom, userIdAtom } from '@/domain/atoms/user';
import { RoundTypeLocal } from '@/domain/LocalEnums';
import type { AuthResponseDTO, DeviceInfo, UserDTO } from '@/domain/records/user';
import { timeout } from '@/domain/utils/timeout';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { useConnectionHub } from '@/realtime/useSignalRHub';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { AuthAPI } from '@/services/AuthAPI';
import { DeviceInfoHelpers } from '@/services/DeviceInfoHelpers';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { requestTrackingPermissionIOS } from '@/services/permissionPrompts';
import { isPlainRefusal } from '@/services/rest';
import { StorageHelper } from '@/services/storage';
import { TokenHelper } from '@/services/TokenHelper';
import { insistOnServerText } from '@/services/useGetServerText';
import { getUnclaimedPrizes } from '@/services/useGetUnclaimedPrizes';
import { followBalance, getUserDataState } from '@/services/useGetUserDataState';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { type DeepLinkObj, useCommonRootContext } from '../CommonRootContext';
import { hasPlayedTutorialAtom } from '../frame/hasPlayedTutorialAtom';
import { getActiveRound, isOfSiblingApp, reportSiblingRound, resumeRound } from '../resumeRound';
import { AuthLoadingState } from './AuthLoadingState';
import { mustAskForTracking, readAdvertisingId } from './advertisingId';
import { checkHealth, HealthCheckStatusEnum } from './checkHealth';
import { pendingDeepLink, readDeepLink } from './deepLinks';
import { handleUserReferralFlow } from './handleUserReferralFlow';
import { allFontsLoaded } from './loadFonts';
import { isAccountRefusal, Retries, refusalOf } from './refusals';
import { allowTracking, keepForNextSignIn, signInRequest, takeOverSession } from './session';
import { unlessLost } from './unlessLost';

const log = new ZbqLogger('AuthLoadingFC');
const START_DELAY_MS = 1000;
const RETRY_DELAY_MS = 50;
const TEXTS_PATIENCE_MS = 3000;

const HEALTH_STATES = {
  [HealthCheckStatusEnum.NotHealthy]: AuthLoadingState.MAINTENANCE,
  [HealthCheckStatusEnum.NetworkError]: AuthLoadingState.OFFLINE,
  [HealthCheckStatusEnum.ForbiddenError]: AuthLoadingState.FORBIDDEN,
};

type Dialog = 'tracking' | 'login' | 'otherAppsRound';
type Run = { byCancel: boolean };

/**
 * Signs the device in and finds its first screen. One run at a time: a second would make a second account. Only the
 * login dialog may supersede a run, which then changes nothing more.
 */
export function useStartUp() {
  const root = useCommonRootContext();
  const { startHub } = useConnectionHub({ attemptStartHubOnInit: false });
  const [state, setState] = useState<AuthLoadingState>(AuthLoadingState.LOADING);
  const [dialog, setDialog] = useState<Dialog>();
  // Once there is no way around the login, there is none until the screen is shown anew.
  const [isLoginForced, setIsLoginForced] = useState(false);
  const [forbiddenMessage, setForbiddenMessage] = useState('');
  const [device, setDevice] = useState<DeviceInfo>();
  const [retries] = useState(() => new Retries());
  const currentRun = useRef<Run>(undefined);
  const isShown = useRef(false);
  /** The server turned the account down, so that Cancel may give it up. */
  const cancelForgetsUser = useRef(false);

  const openScreen = (deepLinkObj?: DeepLinkObj) => {
    root.setNavState({ hasAuthDone: true, deepLinkObj });
  };

  const followDeepLink = async (isWanted: () => boolean) => {
    const link = await readDeepLink(pendingDeepLink.take());
    if (!isWanted()) return;
    if (link?.screen === 'PrizesTab') {
      void getUnclaimedPrizes().then((prizes) => root.toggleIsWinner(prizes.length > 0));
    }
    openScreen(link);
  };

  const findFirstScreen = async (user: UserDTO, isWanted: () => boolean) => {
    const findRound = async () => {
      const round = await unlessLost(getActiveRound(user.id));
      // With a limit of its own: a round that was found must not be lost with its details.
      return { round, screen: round && (await unlessLost(resumeRound(round, user.id))) };
    };
    // Calls wait in the hub's queue until it is connected, so the first screen need not wait for it.
    void startHub();
    const [{ round, screen }] = await Promise.all([
      findRound(),
      unlessLost(getUserDataState()),
      // Texts that are late appear when they come.
      inTime(insistOnServerText(user.languageCode), TEXTS_PATIENCE_MS).catch(() => {}),
      unlessLost(allFontsLoaded()),
    ]);
    if (!isWanted()) return;
    // One that nobody knows would count as none, and every price lead to the token shop.
    if (!appStore.get(userDataStateAtom)) followBalance();

    if (round && isOfSiblingApp(round)) {
      reportSiblingRound(round, user.id);
      setDialog('otherAppsRound');
      return;
    }
    const canPlay = !!round || appStore.get(hasPlayedTutorialAtom);
    if (!canPlay) {
      setState(AuthLoadingState.ROBOT_CONSENT_WARNING);
      return;
    }
    // After a resumed solo round the player goes on in the tab that it was started from.
    if (!screen || round?.round?.roundType !== RoundTypeLocal.Solo) StorageHelper.clearPersistedCourseTabId();
    if (screen) openScreen(screen);
    else await followDeepLink(isWanted);
  };

  const showLogin = (isForced = false) => {
    setDialog('login');
    if (isForced) setIsLoginForced(true);
  };

  /** True when the sign-in is to be tried again. */
  const handleFailure = (error: unknown) => {
    // A lost answer or a fault of the server's own says nothing about the account.
    if (!isPlainRefusal(error)) {
      log.error('signing in failed', errorRecord(error));
      setState(AuthLoadingState.OFFLINE);
      return false;
    }
    const refusal = refusalOf(error.body.errorCode);
    cancelForgetsUser.current = isAccountRefusal(error);
    if (refusal.retry && retries.take(refusal.retry)) return true;

    if (refusal.endsTracking) allowTracking(false);
    if (typeof refusal.end === 'number') {
      setDialog(undefined);
      setState(refusal.end);
    } else {
      // Who sees the dialog's Cancel keeps it.
      showLogin(refusal.end === 'forcedLogin' && !currentRun.current?.byCancel);
    }
    return false;
  };

  /** One try; true when there is to be another. */
  const trySignIn = async (isWanted: () => boolean) => {
    const stored = StorageHelper.getUser();
    if (stored) setUser(stored);
    setState(AuthLoadingState.LOADING);

    // The device asks for its public address; meanwhile the backend can say how it is.
    const describing = DeviceInfoHelpers.getDeviceInfo(true);
    const health = await checkHealth();
    if (!isWanted()) return false;
    if (health.status !== HealthCheckStatusEnum.Healthy) {
      setForbiddenMessage(health.message ?? '');
      setState(HEALTH_STATES[health.status]);
      return false;
    }

    // A renewal that began before may bring another user token, in place of the stored one.
    const [deviceInfo] = await Promise.all([describing, TokenHelper.renewed()]);
    if (!isWanted()) return false;
    setDevice(deviceInfo);
    const request = signInRequest(deviceInfo);
    const signIn = async () => {
      const { data } = await AuthAPI.auth(request);
      if (!isWanted()) keepForNextSignIn(data, request);
      return data;
    };
    let answer: AuthResponseDTO;
    try {
      answer = await inTime(signIn());
    } catch (error) {
      return isWanted() && handleFailure(error);
    }
    if (!isWanted()) return false;

    takeOverSession(answer, deviceInfo);
    pendingDeepLink.signedIn(answer.user.id);
    setDialog(undefined);
    if (answer.isFirstOpen) void trackEvent(AnalyticEventName.First_App_Open_ZBQ);
    void handleUserReferralFlow(answer.isFirstOpen ?? false);
    await findFirstScreen(answer.user, isWanted);
    return false;
  };

  const begin = async (run: Run) => {
    currentRun.current = run;
    const isWanted = () => currentRun.current === run;
    appStore.set(unreadNotificationsAtom, RESET);
    if (StorageHelper.isPuttTutorialEnabled() === undefined) StorageHelper.enablePuttTutorial();
    retries.restart();
    while (await trySignIn(isWanted)) {
      await timeout(RETRY_DELAY_MS);
      if (!isWanted()) return;
    }
    if (isWanted()) currentRun.current = undefined;
  };

  const retry = () => {
    if (!isShown.current || currentRun.current) return;
    setDialog(undefined);
    void begin({ byCancel: false });
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: the start-up begins once, when its screen is shown
  useEffect(() => {
    TokenHelper.pauseRenewal(true);
    isShown.current = true;
    const timer = setTimeout(async () => {
      const mustAsk = await mustAskForTracking();
      if (!isShown.current) return;
      if (mustAsk) setDialog('tracking');
      else retry();
    }, START_DELAY_MS);
    return () => {
      isShown.current = false;
      clearTimeout(timer);
      currentRun.current = undefined;
    };
  }, []);

  // A phone's network often comes seconds after it is unlocked.
  useEffect(() => {
    if (state === AuthLoadingState.OFFLINE) return AppEventBus.on(NetworkChangeEventType.onChange, retry);
  });

  return {
    state,
    dialog,
    isLoginForced,
    forbiddenMessage,
    device,
    retry,

    async promptTrackingPermission() {
      setDialog(undefined);
      await requestTrackingPermissionIOS().catch(log.error);
      readAdvertisingId();
      retry();
    },

    /** The dialog has stored the account already. */
    successfulLogin() {
      setDialog(undefined);
      void begin({ byCancel: false });
    },

    cancelLogin() {
      // A second tap must not ask for a second guest.
      if (currentRun.current?.byCancel) return;
      if (cancelForgetsUser.current) StorageHelper.clearUser();
      void begin({ byCancel: true });
    },

    /** The tutorial shows the tab bar when it has ended. */
    startTutorial: () => root.setNavState({ hasAuthDone: true }),

    /** The sibling app's round may have ended meanwhile. */
    async lookForRoundAgain() {
      if (currentRun.current) return;
      const run = { byCancel: false };
      currentRun.current = run;
      const isWanted = () => currentRun.current === run;
      const round = await unlessLost(getActiveRound(appStore.get(userIdAtom) ?? ''));
      if (isWanted() && !round) {
        setDialog(undefined);
        await followDeepLink(isWanted);
      }
      if (isWanted()) currentRun.current = undefined;
    },
  };
}
