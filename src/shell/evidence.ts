import { appStore } from '@/domain/atoms/appStore';
import { perPlayerAtom } from '@/domain/atoms/perPlayerAtom';
import { userIdAtom } from '@/domain/atoms/user';
import { PrizeDrawsAPI } from '@/services/PrizeDrawsAPI';
import { UsersAPI } from '@/services/UsersAPI';

/** What grows with payments only, and so shows what was paid for. */
export type Evidence = { name: string; count: () => Promise<number> };

/** The prizes of the shop that the player has had. */
export const redeemedPrizes: Evidence = {
  name: 'redeemed prizes',
  async count() {
    const { data } = await UsersAPI.getProfile(appStore.get(userIdAtom) ?? '');
    if (data?.redeemedPrizeCount == null) throw new Error('The profile holds no count of prizes');
    return data.redeemedPrizeCount;
  },
};

const ENTRIES = 'entries in ';

/** How often the player is in a draw. */
export const entriesIn = (prizeDrawId: string): Evidence => ({
  name: ENTRIES + prizeDrawId,
  async count() {
    const { data } = await PrizeDrawsAPI.getAggregateById(prizeDrawId);
    return data?.userEntry?.numEntries ?? 0;
  },
});

/** For what can be counted after a restart, too. */
export function evidenceNamed(name: string) {
  if (name.startsWith(ENTRIES)) return entriesIn(name.slice(ENTRIES.length));
  return name === redeemedPrizes.name ? redeemedPrizes : undefined;
}

const countsAtom = perPlayerAtom<Readonly<Record<string, number>>>({});
export const knownCount = (name: string) => appStore.get(countsAtom)[name];

/** The count that an answer means: one that knows of less than was paid for is some seconds old. */
export function learnCount(name: string, answer: number) {
  const count = Math.max(answer, knownCount(name) ?? 0);
  appStore.set(countsAtom, (counts) => ({ ...counts, [name]: count }));
  return count;
}

export const lookAt = async ({ name, count }: Evidence) => learnCount(name, await count());
