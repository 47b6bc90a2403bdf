import { appStore } from '@/domain/atoms/appStore';
import { isSigningInAtom } from '@/domain/atoms/user';
import { AppName } from '@/domain/LocalEnums';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { AuthAPI } from './AuthAPI';
import { DeviceInfoHelpers } from './DeviceInfoHelpers';
import { errorRecord } from './errorRecord';
import { inTime } from './inTime';
import { setTokenSource } from './rest';
import { StorageHelper } from './storage';

const log = new ZbqLogger('TokenHelper');
const RENEW_BEFORE_MS = 3_600_000;

/** A token that is refused so soon after its renewal would be refused again. */
const RENEWED_LATELY_MS = 60_000;

let renewal: Promise<string | null | undefined> | undefined;
let renewedAt: number | undefined;

const readSession = () => ({
  userId: StorageHelper.getUser()?.id,
  userToken: StorageHelper.getUserToken(),
  token: StorageHelper.getToken(),
});

function isNearExpiry() {
  const expiry = StorageHelper.getLocalTokenExpiry();
  return expiry !== undefined && expiry - Date.now() <= RENEW_BEFORE_MS;
}

/** Signs in again as the stored user. */
async function renewToken() {
  const session = readSession();
  // An e-mail login or a later renewal may finish meanwhile; what we then learn must not replace it.
  const isOutdated = () => {
    const { userId, userToken, token } = readSession();
    return userId !== session.userId || userToken !== session.userToken || token !== session.token;
  };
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
    renewedAt = Date.now();
    log.info('Token refreshed');
    return data.auth?.bearerToken;
  } catch (error) {
    log.error('Unable to refresh token', errorRecord(error));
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
    if (isPaused || (!force && !isNearExpiry())) return StorageHelper.getToken();
    log.info('Token Expiring');
    return renewOnce();
  },

  /**
   * Another token for a request whose own was refused, or nothing. All such requests wait for one renewal. Without a
   * stored account it would sign in somebody new.
   */
  async replaceToken(refused: string | null | undefined) {
    if (appStore.get(isSigningInAtom) || !StorageHelper.getUser()?.id) return undefined;
    const stored = StorageHelper.getToken();
    const isLatelyRenewed = renewedAt !== undefined && Math.abs(Date.now() - renewedAt) < RENEWED_LATELY_MS;
    if (stored && stored !== refused) return stored;
    if (!renewal && isLatelyRenewed) return undefined;
    const renewed = await (renewal ?? renewOnce());
    return renewed === refused ? undefined : renewed;
  },

  /** While the start-up screen signs in, renewing would be a second sign-in, at worst with a second account. */
  pauseRenewal(paused: boolean) {
    appStore.set(isSigningInAtom, paused);
  },
};

setTokenSource({ getToken: () => TokenHelper.GetToken(), replaceToken: TokenHelper.replaceToken });
