/*
 * Checks the user's atoms through the app's one default store: their defaults, what a change of
 * player clears, and how the match request falls back. The tests share that store, so they run in
 * sequence on the same state. Signing out before each one clears the player's atoms only if
 * somebody was signed in, because `setUser` forgets on a changed id.
 */
import { appStore } from './appStore';
import { defaultMultiplayerConfig, multiplayerRequestAtom } from './multiplayer';
import { setUser } from './player';
import { unclaimedPrizesAtom } from './prizes';
import {
  completedTutorialsAtom,
  unreadNotificationsAtom,
  userDataStateAtom,
  userLanguageCodeAtom,
  userLevelAtom,
  usernameAtom,
  userPointsAtom,
  userReferralDataAtom,
  userTokensAtom,
} from './user';

const { get, set } = appStore;

beforeEach(() => setUser(undefined));

test('what the server sends stands, also 0 and ""; the rest has defaults', () => {
  const read = () => [
    get(usernameAtom),
    get(userTokensAtom),
    get(userPointsAtom),
    get(userLevelAtom),
    get(userLanguageCodeAtom),
  ];
  // Nothing has been fetched yet, so these are the defaults, with level 1 and language "en".
  expect(read()).toEqual(['', 0, 0, 1, 'en']);
  set(userDataStateAtom, {
    userLevel: 0,
    userPoints: 5,
    user: { id: 'ann', languageCode: '', username: null },
  });
  // Null and missing values fall back (username, tokens), but level 0 and language "" stand: the
  // atoms use `??`, and `||` would turn them into 1 and "en".
  expect(read()).toEqual(['', 0, 5, 0, '']);
});

test('a new player finds nothing of the former one', () => {
  const belongings = () => ({
    tokens: get(userTokensAtom),
    tutorials: get(completedTutorialsAtom),
    unread: get(unreadNotificationsAtom).length,
    prizes: get(unclaimedPrizesAtom).length,
    match: get(multiplayerRequestAtom),
    referral: get(userReferralDataAtom),
  });
  // Signing in has to come before the writes below, since the new id would wipe them.
  setUser({ id: 'ann' });
  set(userDataStateAtom, {
    userCurrency: { currentTotal: 90 },
    user: { id: 'ann', completedTutorials: [2] },
  });
  set(unreadNotificationsAtom, [{ id: 'n' }]);
  set(unclaimedPrizesAtom, [{ id: 'p' }]);
  set(multiplayerRequestAtom, { config: defaultMultiplayerConfig, userId: 'ann', opponentUserId: 'cleo' });
  set(userReferralDataAtom, { referralCode: 'FRIEND', userReferralDTO: {} });

  const ofAnn = belongings();
  setUser({ id: 'ann', username: 'Ann' });
  // The same id with a new record forgets nothing, so a refreshed user keeps balance, prizes and
  // match.
  expect(belongings()).toEqual(ofAnn);

  setUser({ id: 'bob' });
  // The default request also has `opponentUserId` and `boostIdsToUse` as undefined; `toEqual`
  // takes these as absent, `toStrictEqual` would not.
  expect(belongings()).toEqual({
    tokens: 0,
    tutorials: [],
    unread: 0,
    prizes: 0,
    match: { config: defaultMultiplayerConfig, userId: 'bob' },
    referral: undefined,
  });
});

test('the match request follows the player until one is chosen', () => {
  expect(get(multiplayerRequestAtom).userId).toBeUndefined();
  setUser({ id: 'ann' });
  expect(get(multiplayerRequestAtom).userId).toBe('ann');

  const before: unknown[] = [];
  const choose = () =>
    set(multiplayerRequestAtom, (chosen) => {
      before.push(chosen);
      return { config: defaultMultiplayerConfig, userId: 'ann', opponentUserId: 'bob' };
    });
  choose();
  choose();
  // The first updater gets undefined rather than the default request, the second gets what the
  // first one wrote.
  expect(before).toEqual([undefined, expect.objectContaining({ opponentUserId: 'bob' })]);
  set(multiplayerRequestAtom, undefined);
  expect(get(multiplayerRequestAtom).opponentUserId).toBeUndefined();
});
