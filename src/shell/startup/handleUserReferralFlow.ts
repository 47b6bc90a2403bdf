import { appStore } from '@/domain/atoms/appStore';
import { isStillPlayer } from '@/domain/atoms/isStillPlayer';
import { userIdAtom, userReferralDataAtom } from '@/domain/atoms/user';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { links } from '@/platform/links';
import { errorRecord } from '@/services/errorRecord';
import { StorageHelper } from '@/services/storage';
import { UserReferralsAPI } from '@/services/UserReferralsAPI';
import { getParameterFromUrl } from './deepLinks';

const log = new ZbqLogger('AuthLoadingFC');

/** Who signed in first after the link that opened the app. */
let invited: string | undefined;

async function readReferralCode(link: Promise<string | null>) {
  const url = await link.catch(() => null);
  return getParameterFromUrl(url ?? '', 'referralCode');
}

/** Who had to install the app first was told the code in its shop. */
const findReferralCode = async (isFirstOpen: boolean) =>
  (await readReferralCode(links.initialUrl())) ||
  (isFirstOpen ? readReferralCode(links.installReferrer()) : '');

async function loadReferral(referralCode: string) {
  const userId = appStore.get(userIdAtom);
  const { data } = await UserReferralsAPI.getUserReferralDTO();
  // The player may have changed while the answer was on its way.
  if (!isStillPlayer(userId)) return;
  appStore.set(userReferralDataAtom, (known) => ({ ...known, referralCode, userReferralDTO: data }));
}

/** Loads what the player earns by inviting, and rewards who invited a new player. Never rejects. */
export async function handleUserReferralFlow(isFirstOpen: boolean) {
  // The device's account: it is known before anybody plays as it.
  const userId = StorageHelper.getUser()?.id;
  invited ??= userId;
  const code = userId === invited ? await findReferralCode(isFirstOpen) : '';
  const fail = (error: unknown) => log.error('the referral failed', errorRecord(error));
  await Promise.all([
    loadReferral(code).catch(fail),
    isFirstOpen && code && UserReferralsAPI.processUserReferralCode(code).catch(fail),
  ]);
}
