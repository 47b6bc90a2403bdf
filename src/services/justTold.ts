import { atom } from 'jotai';
import { appStore } from '@/domain/atoms/appStore';
import { isStillPlayer } from '@/domain/atoms/isStillPlayer';
import { perPlayerAtom } from '@/domain/atoms/perPlayerAtom';
import { userDataStateAtom, userIdAtom, userPointsAtom, userTokensAtom } from '@/domain/atoms/user';
import type { UserDataState, UserDTO } from '@/domain/records/user';
import { areEqualObjects } from '@/domain/utils/objects';
import { StorageHelper } from './storage';

/** Some seconds of lag are ordinary. What the backend says after that is the truth. */
const LONGEST_LAG_MS = 10_000;

type Told = { until: number };
const now = (): Told => ({ until: Date.now() + LONGEST_LAG_MS });
/** The phone's clock may be set back meanwhile. */
const isRecent = ({ until }: Told) => until > Date.now() && until <= now().until;

type Change = Told & { by: number };
/** `missing` is what the answers don't hold yet, in order; `total` is all that was ever told. */
const noChanges = { missing: [] as readonly Change[], total: 0 };
const balances = {
  tokens: { shownAtom: userTokensAtom, changesAtom: perPlayerAtom(noChanges) },
  points: { shownAtom: userPointsAtom, changesAtom: perPlayerAtom(noChanges) },
};
type Balance = keyof typeof balances;
const BALANCES = ['tokens', 'points'] as const;

type Facts = Readonly<Record<string, Told & { value: unknown }>>;
const accountFactsAtom = perPlayerAtom<Facts>({});
const otherFactsAtom = perPlayerAtom<Facts>({});

/** Changes as long as answers are awaited that hold what the player knows of the account. */
export const awaitedAccountAtom = atom((get) => [
  ...BALANCES.flatMap((of) => get(balances[of].changesAtom).missing),
  ...Object.values(get(accountFactsAtom)),
]);
export const isAccountAwaited = () => appStore.get(awaitedAccountAtom).some(isRecent);

const withBalance = (state: UserDataState, of: Balance, value: number): UserDataState =>
  of === 'points'
    ? { ...state, userPoints: value }
    : { ...state, userCurrency: { ...state.userCurrency, currentTotal: value } };

/**
 * An answer may hold none, some or all of the changes. It is read in the way that comes closest to what the player
 * sees: nothing counts twice, and what the backend changes by itself shows at once.
 */
function layBalance(state: UserDataState, of: Balance) {
  const { shownAtom, changesAtom } = balances[of];
  const { total, missing } = appStore.get(changesAtom);
  if (!missing.length) return state;
  const shown = appStore.get(shownAtom);
  const answer = (of === 'points' ? state.userPoints : state.userCurrency?.currentTotal) ?? 0;
  const readWith = (late: readonly Change[]) => late.reduce((value, { by }) => value + by, answer);
  const distance = (late: readonly Change[]) => Math.abs(readWith(late) - shown);
  const recent = missing.filter(isRecent);
  let late: readonly Change[] = [];
  for (let from = recent.length - 1; from >= 0; from -= 1) {
    const more = recent.slice(from);
    if (distance(more) < distance(late)) late = more;
  }
  appStore.set(changesAtom, { total, missing: late });
  return withBalance(state, of, readWith(late));
}

function layFact<T>(factsAtom: typeof otherFactsAtom, name: string, answer: T): T {
  const { [name]: fact, ...others } = appStore.get(factsAtom);
  if (!fact) return answer;
  if (isRecent(fact) && !areEqualObjects(fact.value, answer)) return fact.value as T;
  appStore.set(factsAtom, others);
  return answer;
}

/** The account as the player knows it, from an answer that may be some seconds old. */
export function readAccount(answer: UserDataState): UserDataState {
  const state = BALANCES.reduce(layBalance, answer);
  const user = state.user && { ...state.user };
  for (const name of Object.keys(appStore.get(accountFactsAtom)) as (keyof UserDTO)[]) {
    if (user) Object.assign(user, { [name]: layFact(accountFactsAtom, name, user[name]) });
  }
  return { ...state, user };
}

/** What was told about anything else, such as how many tickets are left, or else the answer. */
export const readFact = <T>(name: string, answer: T) => layFact(otherFactsAtom, name, answer);

const tellFacts = (factsAtom: typeof otherFactsAtom, facts: object) =>
  appStore.set(factsAtom, (known) => ({
    ...known,
    ...Object.fromEntries(Object.entries(facts).map(([name, value]) => [name, { value, ...now() }])),
  }));

export const tellFact = (name: string, value: unknown) => tellFacts(otherFactsAtom, { [name]: value });

/** Takes over what the account holds now, such as a new name. */
export function tellAccount(fields: Partial<UserDTO>) {
  tellFacts(accountFactsAtom, fields);
  appStore.set(userDataStateAtom, (state) =>
    state?.user ? { ...state, user: { ...state.user, ...fields } } : state,
  );
  const stored = StorageHelper.getUser();
  if (stored) StorageHelper.setUser({ ...stored, ...fields });
}

/** What a balance would be without all that was told: this moves by itself only. */
const untold = (of: Balance) =>
  appStore.get(balances[of].shownAtom) - appStore.get(balances[of].changesAtom).total;

/**
 * Called before something that changes the balances, this takes over by how much once that is done. An answer may have
 * been quicker.
 *
 *     const tellBalance = beginChange();
 *     await buyIt();
 *     tellBalance({ tokens: -15 });
 */
export function beginChange() {
  const userId = appStore.get(userIdAtom);
  const before = { tokens: untold('tokens'), points: untold('points') };
  return (changes: Partial<Record<Balance, number>>) => {
    // A balance that nobody knows yet will come with the change.
    if (!isStillPlayer(userId) || !appStore.get(userDataStateAtom)) return;
    for (const of of BALANCES) {
      const { [of]: by = 0 } = changes;
      const { shownAtom, changesAtom } = balances[of];
      const moved = untold(of) - before[of];
      const isHeld = Math.abs(moved - by) <= Math.abs(moved);
      appStore.set(changesAtom, ({ total, missing }) => ({
        total: total + by,
        missing: isHeld ? missing : [...missing, { by, ...now() }],
      }));
      if (isHeld) continue;
      const shown = appStore.get(shownAtom) + by;
      appStore.set(userDataStateAtom, (state) => state && withBalance(state, of, shown));
    }
  };
}
