import { appStore } from '@/domain/atoms/appStore';
import { isSigningInAtom } from '@/domain/atoms/user';
import { AppName } from '@/domain/LocalEnums';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { AuthAPI } from './AuthAPI';
import { DeviceInfoHelpers } from './DeviceInfoHelpers';
import { errorRecord } from './errorRecord';
import { inTime } from './inTime';
import { isPlainRefusal, isRefusal, setTokenSource } from './rest';
import { StorageHelper } from './storage';

const log = new ZbqLogger('TokenHelper');
const RENEW_BEFORE_MS = 3_600_000;

/** Only these say that the account itself can't sign in any more. */
const ACCOUNT_REFUSALS = ['bad-auth-04', 'bad-auth-05', 'bad-auth-13', 'bad-auth-16'];

/** So soon after the server gave a token, or none, another sign-in would end the same way. */
const ANSWERED_LATELY_MS = 60_000;

let renewal: Promise<string | null | undefined> | undefined;
let answeredAt: number | undefined;
/** The session that the server turned down with its account. */
let refused: ReturnType<typeof readSession> | undefined;

const readSession = () => ({
  userId: StorageHelper.getUser()?.id,
  userToken: StorageHelper.getUserToken(),
  token: StorageHelper.getToken(),
});

function isStored(session: ReturnType<typeof readSession>) {
  const { userId, userToken, token } = readSession();
  return userId === session.userId && userToken === session.userToken && token === session.token;
}

function isNearExpiry() {
  const expiry = StorageHelper.getLocalTokenExpiry();
  return expiry !== undefined && expiry - Date.now() <= RENEW_BEFORE_MS;
}

/** Signs in again as the stored user. */
async function renewToken() {
  const session = readSession();
  // An e-mail login or a later renewal may finish meanwhile; what we then learn must not replace it.
  const isOutdated = () => !isStored(session);
  try {
    const device = await DeviceInfoHelpers.getDeviceInfo(true);
    const { data } = await AuthAPI.auth({
      device,
      userId: session.userId ?? null,
      userToken: session.userId ? session.userToken : '',
      appName: AppName.VurezoVozo,
    });
    if (isOutdated()) return StorageHelper.getToken();

    StorageHelper.setSession(data);
    answeredAt = Date.now();
    log.info('Token refreshed');
    return data.auth?.bearerToken;
  } catch (error) {
    log.error('Unable to refresh token', errorRecord(error));
    if (isPlainRefusal(error)) answeredAt = Date.now();
    if (isRefusal(error) && ACCOUNT_REFUSALS.includes(error.body.errorCode ?? '')) refused = session;
    return isOutdated() ? StorageHelper.getToken() : undefined;
  }
}

function renewOnce() {
  renewal = inTime(renewToken())
    // An answer that comes later is stored all the same.
    .catch(() => StorageHelper.getToken())
    .finally(() => {
      renewal = undefined;
    });
  return renewal;
}

export const TokenHelper = {
  /**
   * The bearer token to use, or nothing. From an hour before its end the first caller renews it; whoever
   * asks meanwhile gets the stored one, because the renewal makes requests of its own.
   */
  async GetToken(force = false) {
    const isPaused = appStore.get(isSigningInAtom) || renewal;
    const isOfUse = isNearExpiry() && !TokenHelper.isAccountRefused();
    if (isPaused || (!force && !isOfUse)) return StorageHelper.getToken();
    log.info('Token Expiring');
    return renewOnce();
  },

  /**
   * Another token for a request whose own was refused, or nothing. All such requests wait for one renewal. Without a
   * stored account it would sign in somebody new.
   */
  async replaceToken(former: string | null | undefined) {
    if (appStore.get(isSigningInAtom) || !StorageHelper.getUser()?.id) return undefined;
    // Hubs try for ever, every few seconds.
    if (TokenHelper.isAccountRefused()) return undefined;
    const stored = StorageHelper.getToken();
    const isLatelyAnswered =
      answeredAt !== undefined && Math.abs(Date.now() - answeredAt) < ANSWERED_LATELY_MS;
    if (stored && stored !== former) return stored;
    if (!renewal && isLatelyAnswered) return undefined;
    const renewed = await (renewal ?? renewOnce());
    return renewed === former ? undefined : renewed;
  },

  /** Whether the stored account can't sign in any more. */
  isAccountRefused: () => !!refused && isStored(refused),

  /** Ends with a renewal that is under way. */
  async renewed() {
    await renewal;
  },

  /** While the start-up screen signs in, renewing would be a second sign-in, at worst with a second account. */
  pauseRenewal(paused: boolean) {
    appStore.set(isSigningInAtom, paused);
  },
};

setTokenSource({ getToken: () => TokenHelper.GetToken(), replaceToken: TokenHelper.replaceToken });
