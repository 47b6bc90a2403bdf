/*
 * Runs the claim of won prizes, or the purchase of a shop prize, together with the form for what
 * the account lacks. With a form, `submit` saves the username and country and has a code sent if
 * the e-mail address is missing; `check` then verifies that code, and both paths end in
 * `getPrizes`. Without a form, an effect calls `getPrizes` as soon as the hook is mounted.
 * `useEmailCode` holds the step, the error and the running state that all of these share. The
 * account is read from the store again at each step, because earlier steps change it.
 */
import { useAtomValue } from 'jotai';
import { useEffect, useEffectEvent, useState } from 'react';
import { usernameLengthError } from '@/domain/account';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { userDataStateAtom } from '@/domain/atoms/user';
import { PrizeTypeLocal, UserPrizeSourceLocal } from '@/domain/LocalEnums';
import type { UserPrize } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { lowerCase } from '@/domain/utils/text';
import { validateEmailAddress } from '@/domain/utils/validation';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { changeCountry, changeUsername, verifyEmail } from '@/services/accountChanges';
import { EmailVerificationAPI } from '@/services/EmailVerificationAPI';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { beginChange } from '@/services/justTold';
import { refreshAccount } from '@/services/refreshAccount';
import { HttpError } from '@/services/rest';
import { UserPrizesAPI } from '@/services/UserPrizesAPI';
import { tellClaimed } from '@/services/useGetUnclaimedPrizes';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { type EmailCodeStep, useEmailCode } from '@/ui/useEmailCode';
import { balanceOf, missingForPrizes } from '../prizeRules';
import { fetchPrizes } from '../shop/useGetPrizes';
import { type Redemption, redeemPrize } from './redeemPrize';

const log = new ZbqLogger('PrizeVerificationBottomModal');

export type ClaimOptions = {
  /** The sheet was dismissed, or has nothing to show after an error. */
  onClose: () => void;
  onSuccess: () => void;
  onError?: (text: string) => void;
  /** The account lacks a username, a verified e-mail address or a country, and the prize asks for them. */
  needsClaimProcess: boolean;
  prizesToClaim?: readonly UserPrize[];
  /** The screen, for analytics. */
  claimedFrom: string;
  /** In place of `prizesToClaim`: a prize of the shop, to be bought once the account has what it needs. */
  redemption?: Redemption;
};

/**
 * Reads the store at the moment of the call. The async steps below outlive the render that created
 * them, so the `user` of that render could be out of date after an account refresh.
 */
const userNow = () => appStore.get(userDataStateAtom)?.user;

const SOURCES: Record<number, string> = {
  [UserPrizeSourceLocal.TournamentPrize]: 'Tournament Win',
  [UserPrizeSourceLocal.InstantWinPrize]: 'Instant Win',
};

/**
 * Answers whether a claim has gone through: none of its ids may be among the unclaimed prizes any
 * more. With ids a and b, a list that still holds b gives false. A reply without data counts as
 * not claimed.
 */
async function areClaimed(ids: readonly string[]) {
  const { data } = await UserPrizesAPI.getAllUnclaimedUserPrizes(userNow()?.id ?? '');
  return !!data && !data.some(({ id }) => ids.includes(id));
}

/**
 * Sends one event for each prize, each after the one before. The caller doesn't wait for it, so
 * analytics can't hold up the claim.
 */
async function trackClaims(prizes: readonly UserPrize[], claimedFrom: string, isEmailNew: boolean) {
  for (const { prizeAwarded, source } of prizes) {
    const { id, name, prizeType, amount } = prizeAwarded ?? {};
    await trackEvent(AnalyticEventName.Claim_Prize, {
      prizeId: id,
      prizeName: name,
      prizeSource: SOURCES[source ?? UserPrizeSourceLocal.Unknown] ?? 'Unknown',
      prizeType: prizeType ? PrizeTypeLocal[prizeType] : undefined,
      prizeAmount: amount,
      claimedFrom,
    });
  }
  if (isEmailNew) await trackEvent(AnalyticEventName.User_PrizeVerificationEmail);
}

export function useClaim({
  onClose,
  onSuccess,
  onError,
  needsClaimProcess,
  prizesToClaim = [],
  claimedFrom,
  redemption,
}: ClaimOptions) {
  const texts = useAtomValue(serverTextDictAtom);
  const user = useAtomValue(userDataStateAtom)?.user;
  // Once shown, the sheet stays until it is done: an error of its last step needs a place.
  const [isShown] = useState(needsClaimProcess);
  // The username is taken over from the account on the first render only. The country starts
  // empty, so a player who lacks one has to choose it.
  const [form, setForm] = useState({ username: user?.username ?? '', country: '' });

  // The word that is filled into the error texts below, so that they name a purchase or a claim.
  const doing = redemption ? texts[ServerTextKey.REDEEMING] : lowerCase(texts[ServerTextKey.CLAIMING]);
  // `setError` is declared further down. That works because this function is called only after the
  // render has reached that line.
  const change = (fields: Partial<typeof form>) => {
    setError('');
    setForm((now) => ({ ...now, ...fields }));
  };

  /** What the server says about a refusal, if it does. */
  const explain = (failure: unknown) => {
    log.error(errorRecord(failure));
    // Only the message of a status 400 is shown to the player. Any other failure, or an empty
    // message, falls through to the general text.
    const reason = failure instanceof HttpError && failure.status === 400 ? failure.body.message : '';
    return reason || fillText(texts[ServerTextKey.PRIZE_ERROR_TRY_AGAIN], doing);
  };

  // `redeemPrize` returns its failures as text, so there is nothing to catch here. The text goes
  // to `onError` if the caller gave one, otherwise into the form.
  const redeem = async (wanted: Redemption) => {
    const error = await redeemPrize(wanted);
    if (error) (onError ?? setError)(error);
    return !error;
  };

  const claim = async (isEmailNew = false) => {
    // Nothing to claim counts as success, so the caller still gets its `onSuccess`.
    if (prizesToClaim.length === 0) return true;
    const ids = prizesToClaim.map(({ id }) => id);
    // Must begin before the request is sent; the function it gives is called only once the claim
    // has succeeded.
    const tellBalance = beginChange();
    try {
      // `areClaimed` is handed over as the way to find out from the server whether these ids were
      // claimed.
      await UserPrizesAPI.claimByUserPrizeIds(userNow()?.id, ids).settle(() => areClaimed(ids));
    } catch (failure) {
      setError(explain(failure));
      // Without a sheet the error in the form can't be seen, so the caller is told instead, in a
      // text of its own.
      if (!isShown) onError?.(fillText(texts[ServerTextKey.ERROR_GETTING_PRIZE_TRY_AGAIN_TXT], doing));
      return false;
    }
    tellClaimed(ids);
    tellBalance(balanceOf(prizesToClaim.map(({ prizeAwarded }) => prizeAwarded)));
    void trackClaims(prizesToClaim, claimedFrom, isEmailNew);
    return true;
  };
  /** The form stays for another try where there is one. */
  const getPrizes = async (isEmailNew = false): Promise<EmailCodeStep> => {
    // 'address' leads back to the form, whose button can then start another try; `onSuccess` is
    // called on success only.
    if (!(await (redemption ? redeem(redemption) : claim(isEmailNew)))) return 'address';
    onSuccess();
    return 'done';
  };

  // Checks only what the account lacks, in the order username, e-mail address, country, and gives
  // the first mistake found. An empty string means that the form can be sent.
  const findMistake = (email: string) => {
    const missing = missingForPrizes(userNow());
    const nameError = missing.includes('Username') && usernameLengthError(form.username, texts);
    if (nameError) return nameError;
    if (missing.includes('Email') && !validateEmailAddress(email)) {
      return texts[ServerTextKey.ENTER_VALID_EMAIL];
    }
    return missing.includes('Country') && !form.country ? texts[ServerTextKey.COUNTRY_SELECT_ERROR] : '';
  };

  const submit = async (emailAddress: string) => {
    // Taken once at the start: the refresh below changes the account, but the last line must still
    // know whether a code was sent in this run.
    const missing = missingForPrizes(userNow());
    let isAccountChanged = false;
    try {
      if (missing.includes('Username')) {
        const newUsername = form.username;
        const request = { newUsername, claimLastRound: false, claimReward: false };
        await changeUsername(request);
        isAccountChanged = true;
        void trackEvent(AnalyticEventName.User_PrizeVerificationUsername);
      }
      if (missing.includes('Country')) {
        await changeCountry(userNow()?.id ?? '', form.country);
        isAccountChanged = true;
        void trackEvent(AnalyticEventName.User_PrizeVerificationCountry);
      }
      // Comes last, because the code leads to a further step, while username and country are
      // complete once saved.
      if (missing.includes('Email')) {
        const request = { userId: userNow()?.id ?? '', emailAddress };
        const { data } = await inTime(EmailVerificationAPI.sendVerificationCode(request));
        if (!data) throw new Error('No code was sent');
      }
    } finally {
      // Runs after a failure, too. If the username was saved but sending the code failed, the
      // account is still refreshed, so that the next try starts from what has been saved already.
      if (isAccountChanged) {
        await refreshAccount();
        // The shop sells what can be sent to the player.
        void fetchPrizes();
      }
    }
    return missing.includes('Email') ? 'code' : getPrizes();
  };

  const emailCode = useEmailCode({
    initialAddress: user?.email ?? '',
    findMistake,
    send: submit,
    // The account is refreshed before the prizes are fetched, so that the claim runs with the
    // verified address in place. A rejected code is thrown, as `verifyEmail` answers it with a
    // falsy value only.
    async check(token, emailAddress) {
      if (!(await verifyEmail({ token, emailAddress }))) throw new Error('The code was not accepted');
      await refreshAccount();
      // A code works once: should the claim fail, the form's button tries it again.
      return getPrizes(true);
    },
    explain,
  });
  const { setError, isRunning } = emailCode;

  // An effect event sees the latest props without being a dependency. `isShown` never changes, so
  // a new `prizesToClaim` or callback doesn't start a second claim.
  const getUnseen = useEffectEvent(() =>
    emailCode.run(async () => {
      const next = await getPrizes();
      // Nothing is shown that the player could close.
      if (next !== 'done') onClose();
      return next;
    }),
  );
  useEffect(() => {
    if (!isShown) void getUnseen();
  }, [isShown]);

  return {
    isShown,
    missing: missingForPrizes(user),
    form,
    change,
    emailCode,
    // A failure to list the countries is shown in the form and told to the caller as well.
    failToListCountries(text: string) {
      setError(text);
      onError?.(text);
    },
    // Dismissing is ignored while a step runs, so the sheet can't vanish in the middle of a claim
    // or purchase.
    close() {
      if (!isRunning) onClose();
    },
  };
}
