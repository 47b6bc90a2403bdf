import { REGISTER_EMAIL_REWARD, REGISTER_USERNAME_REWARD } from '@/domain/account';
import { appStore } from '@/domain/atoms/appStore';
import { userRolesAtom } from '@/domain/atoms/user';
import type { UpdateUsernameDTO, VerifyCodeDTO } from '@/domain/records/user';
import { EmailVerificationAPI } from './EmailVerificationAPI';
import { inTime } from './inTime';
import { beginChange, tellAccount } from './justTold';
import { StorageHelper } from './storage';
import { TokenHelper } from './TokenHelper';
import { UsersAPI } from './UsersAPI';
import { getUserDataState } from './useGetUserDataState';

/** The account as the backend knows it now; rejects when that can't be learnt. */
async function lookAtAccount() {
  const state = await getUserDataState();
  if (!state) throw new Error('The account could not be fetched');
  return state;
}

/** Takes the player's new name over. There are few changes, and a lost answer must not cost another one. */
export async function changeUsername(request: UpdateUsernameDTO) {
  const player = StorageHelper.getUser();
  if (!player) throw new Error('There is no stored player');
  const { newUsername: username, claimReward } = request;
  const before = (await lookAtAccount()).user ?? player;
  const { hasSelectedUsername, usernameSetCount } = before;
  if (before.username === username && hasSelectedUsername && usernameSetCount) {
    // An earlier try went through after all.
    tellAccount({ username, hasSelectedUsername, usernameSetCount });
    return;
  }
  const tellBalance = beginChange();
  const isTaken = await UsersAPI.updateUsername(player.id, request).settle(async () => {
    const { user } = await lookAtAccount();
    // Who chooses for the first time may keep the name that they were given.
    const isNew =
      user?.username !== before.username || (user?.hasSelectedUsername && !before.hasSelectedUsername);
    return isNew && user?.username === username;
  });
  if (!isTaken) throw new Error('The backend did not take over the name');
  tellAccount({
    username,
    hasSelectedUsername: true,
    usernameSetCount: (usernameSetCount ?? 0) + 1,
  });
  if (claimReward) tellBalance({ tokens: REGISTER_USERNAME_REWARD });
}

/** Trades a mailed code, which works once, for a verified address; answers whether it was accepted. */
export async function verifyEmail(request: VerifyCodeDTO) {
  const tellBalance = beginChange();
  const isVerified = async () => (await lookAtAccount()).user?.verified;
  if (!(await EmailVerificationAPI.verifyCode(request).settle(isVerified))) return false;
  const userRoles = [...new Set([...appStore.get(userRolesAtom), 'VerifiedUser'])];
  tellAccount({ email: request.emailAddress, verified: true, guest: false, userRoles });
  if (request.claimReward) tellBalance({ tokens: REGISTER_EMAIL_REWARD });
  return true;
}

export async function changeCountry(userId: string, countryCode: string) {
  await inTime(UsersAPI.updateCountryCode(userId, countryCode));
  tellAccount({ countryCode, hasSelectedCountry: true });
}

/** Deletes the account for good. */
export const deleteAccount = (userId: string) =>
  UsersAPI.delete(userId).settle(async () => {
    if (await TokenHelper.GetToken(true)) return false;
    if (!TokenHelper.isAccountRefused()) throw new Error('The account could not sign in');
    return true;
  });
