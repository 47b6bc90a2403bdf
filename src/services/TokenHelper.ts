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

let isRefreshingToken = false;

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
    log.info('Token refreshed');
    return data.auth?.bearerToken;
  } catch (error) {
    log.error('Unable to refresh token', errorRecord(error));
    return isOutdated() ? StorageHelper.getToken() : undefined;
  }
}

export const TokenHelper = {
  /**
   * The bearer token to use, or nothing. From an hour before its end the first caller renews it; whoever
   * asks meanwhile gets the stored one, because the renewal makes requests of its own.
   */
  async GetToken(force = false) {
    const isPaused = appStore.get(isSigningInAtom) || isRefreshingToken;
    if (isPaused || (!force && !isNearExpiry())) return StorageHelper.getToken();
    isRefreshingToken = true;
    log.info('Token Expiring');
    try {
      return await inTime(renewToken());
    } catch {
      // An answer that comes later is stored all the same.
      return StorageHelper.getToken();
    } finally {
      isRefreshingToken = false;
    }
  },

  /** While the start-up screen signs in, renewing would be a second sign-in, at worst with a second account. */
  pauseRenewal(paused: boolean) {
    appStore.set(isSigningInAtom, paused);
  },
};

setTokenSource(() => TokenHelper.GetToken());
