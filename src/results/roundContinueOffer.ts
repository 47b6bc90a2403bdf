import type { RoundContinueOffer } from '@/domain/records/round';
import { serverNow } from '@/domain/serverClock';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { RoundContinuesAPI } from '@/services/RoundContinuesAPI';
import { HttpError } from '@/services/rest';

const log = new ZbqLogger('RoundContinueOffer');

/** For how many seconds to show it from now on. Where the offer itself ends first, one is left for the player's answer. */
export function secondsToShow({ continueOffer, defaultDisplayTime }: RoundContinueOffer, now = serverNow()) {
  const longest = defaultDisplayTime ?? 0;
  const left = Math.trunc((Date.parse(continueOffer?.expiryDate ?? '') - now) / 1000);
  return left < longest ? left - 1 : longest;
}

/** Never rejects: without an answer there is no offer. */
export async function fetchOffer(roundId: string): Promise<RoundContinueOffer | undefined> {
  try {
    const { data } = await inTime(RoundContinuesAPI.getRoundContinueOffer(roundId));
    return data ?? undefined;
  } catch (error) {
    if (error instanceof HttpError && error.status === 404) log.debug('No round continue offer found');
    else log.error('Error getting the round continue offer', errorRecord(error));
    return undefined;
  }
}

/** Never rejects: an offer that can't be refused runs out by itself. */
export async function refuseOffer(roundId: string) {
  try {
    await inTime(RoundContinuesAPI.refuseRoundContinueOffer(roundId), 5000);
  } catch (error) {
    log.error('Error when deleting offer', errorRecord(error));
  }
}
