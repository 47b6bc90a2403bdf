import { appStore } from '@/domain/atoms/appStore';
import { userPointsAtom, userTokensAtom } from '@/domain/atoms/user';
import type { UpdateUsernameDTO, VerifyCodeDTO } from '@/domain/records/user';
import { EmailVerificationAPI } from './EmailVerificationAPI';
import { inTime } from './inTime';
import { StorageHelper } from './storage';
import { TokenHelper } from './TokenHelper';
import { UsersAPI } from './UsersAPI';
import { getUserDataState } from './useGetUserDataState';

/** The account as the backend knows it now; rejects when that can't be learnt. */
export async function lookAtAccount() {
  const state = await getUserDataState();
  if (!state) throw new Error('The account could not be fetched');
  return state;
}

type Price = { tokenPrice?: number | null; pointPrice?: number | null };

/** What a payment waits for the newest balance at most. */
const BALANCE_PATIENCE_MS = 1500;

/** To be called before a payment: gives what finds out afterwards whether the player has paid exactly that. */
export async function watchPayment({ tokenPrice, pointPrice }: Price) {
  // A reward that nobody has fetched yet would hide the payment.
  await inTime(getUserDataState(), BALANCE_PATIENCE_MS).catch(() => {});
  const tokens = appStore.get(userTokensAtom);
  const points = appStore.get(userPointsAtom);
  return async () => {
    const { userCurrency, userPoints } = await lookAtAccount();
    const hasPaid = (before: number, now?: number | null, price?: number | null) =>
      !!price && now != null && before - now === price;
    return hasPaid(tokens, userCurrency?.currentTotal, tokenPrice) || hasPaid(points, userPoints, pointPrice);
  };
}

/** Takes the player's new name over. There are few changes, and a lost answer must not cost another one. */
export async function changeUsername(request: UpdateUsernameDTO) {
  const player = StorageHelper.getUser();
  if (!player) throw new Error('There is no stored player');
  const isTaken = await UsersAPI.updateUsername(player.id, request).settle(async () => {
    const { user } = await lookAtAccount();
    if (user?.username !== player.username) return !!user?.username;
    // Who chooses for the first time may keep the name that they were given.
    return (
      user?.username === request.newUsername && !!user?.hasSelectedUsername && !player.hasSelectedUsername
    );
  });
  if (!isTaken) throw new Error('The backend did not take over the name');
}

/** Trades a mailed code, which works once, for a verified address; answers whether it was accepted. */
export async function verifyEmail(request: VerifyCodeDTO) {
  const isVerified = async () => (await lookAtAccount()).user?.verified;
  return !!(await EmailVerificationAPI.verifyCode(request).settle(isVerified));
}

/** Deletes the account for good. */
export const deleteAccount = (userId: string) =>
  UsersAPI.delete(userId).settle(async () => {
    if (await TokenHelper.GetToken(true)) return false;
    if (!TokenHelper.isAccountRefused()) throw new Error('The account could not sign in');
    return true;
  });
