import { appStore } from '@/domain/atoms/appStore';
import { multiplayerRequestAtom } from '@/domain/atoms/multiplayer';
import { setUser } from '@/domain/atoms/player';
import { AppName } from '@/domain/LocalEnums';
import type { AuthRequestDTO, AuthResponseDTO, DeviceInfo, UserDTO } from '@/domain/records/user';
import { emojiToCodePoint } from '@/domain/utils/text';
import { advertisements } from '@/platform/advertisements';
import { analytics } from '@/platform/analytics';
import { crashReports } from '@/platform/crashReports';
import { engagement } from '@/platform/engagement';
import { describeUser, identifyUser, setDefaultEventParameters } from '@/services/identifyUser';
import { StorageHelper } from '@/services/storage';
import { TokenHelper } from '@/services/TokenHelper';
import { registerPushToken } from '@/services/useRegisterPushToken';
import { handleUserReferralFlow } from './handleUserReferralFlow';

function storedAccount() {
  const userId = StorageHelper.getUser()?.id;
  const userToken = StorageHelper.getUserToken();
  return userId && userToken ? { userId, userToken } : {};
}

/** As the stored account, or as a new guest when id or token is missing. */
export const signInRequest = (device: DeviceInfo): AuthRequestDTO => ({
  device,
  appName: AppName.VurezoVozo,
  ...storedAccount(),
});

/** For an answer that nobody waits for any more: without it, the next sign-in would make a second guest. */
export function keepForNextSignIn({ user, auth, isFirstOpen }: AuthResponseDTO, asked: AuthRequestDTO) {
  const { userId, userToken } = storedAccount();
  if (userId !== asked.userId || userToken !== asked.userToken) return;
  StorageHelper.setSession({ user, auth });
  // No later answer says so again.
  if (isFirstOpen) void handleUserReferralFlow(true);
}

/** Outside services may know the player only from a successful sign-in until the next refusal. */
export function allowTracking(isAllowed: boolean) {
  StorageHelper.setHasPreviousAuthSuccess(isAllowed);
  analytics.setCollectionEnabled(isAllowed).catch(() => {});
  engagement.setOptOut(!isAllowed);
}

function introduce(user: UserDTO) {
  const properties = describeUser(user);
  void identifyUser(user.id, { ...properties, email: user.email ?? '' });
  void setDefaultEventParameters({ username: emojiToCodePoint(properties.username), userId: user.id });
}

/** Makes the answer's account the device's own. Nothing here waits, so it happens whole or not at all. */
export function takeOverSession({ user, auth, locale }: AuthResponseDTO, device: DeviceInfo) {
  StorageHelper.setSession({ user, auth });
  setUser(!locale && device.languageCode ? { ...user, locale: device.languageCode } : { ...user });
  // Only now: what waited for the sign-in goes on as this player.
  TokenHelper.pauseRenewal(false);
  appStore.set(multiplayerRequestAtom, undefined);

  allowTracking(true);
  advertisements.setConsent(true);
  crashReports.setUser({ id: user.id, username: user.username });
  introduce(user);
  // Messages follow the player who is signed in.
  const pushToken = StorageHelper.getPushToken();
  if (pushToken) void registerPushToken(pushToken);
}
