import { kv } from '@/platform/kv';
import { StorageHelper } from './storage';

beforeEach(() => StorageHelper.clearAll());

test('a fresh install has sounds on, and knows that nothing was ever decided', () => {
  expect(StorageHelper.getMuteMusicAndNav()).toBe(false);
  expect(StorageHelper.getMuteInGameSound()).toBe(false);
  expect(StorageHelper.isPuttTutorialEnabled()).toBeUndefined();
  expect(StorageHelper.getLocalTokenExpiry()).toBeUndefined();
  expect(StorageHelper.getUser()).toBeNull();
});

test('tokens without lifetime count as over, and an empty one does not replace the old', () => {
  const before = Date.now();
  StorageHelper.setToken({ bearerToken: 'old', expiresMilliseconds: 60_000 });
  StorageHelper.setToken({ bearerToken: '' });
  expect(StorageHelper.getToken()).toBe('old');
  expect(StorageHelper.getLocalTokenExpiry()).toBeGreaterThanOrEqual(before);
  expect(StorageHelper.getLocalTokenExpiry()).toBeLessThan(before + 60_000);
});

test('a damaged record reads as nothing', () => {
  kv.set('golfer', '{"id":');
  expect(StorageHelper.getUser()).toBeNull();
});

test('records keep the encoding that earlier builds wrote', () => {
  const date = new Date('2024-05-01T10:00:00.000Z');
  StorageHelper.setLastStoreReviewPromptDate(date);
  expect(StorageHelper.getLastStoreReviewPromptDate()).toEqual(date);
  StorageHelper.setUser({ id: 'ann' });
  expect(Object.fromEntries(StorageHelper.getAll())).toMatchObject({
    'last-store-review-prompt-date': '"2024-05-01T10:00:00.000Z"',
    golfer: '{"id":"ann"}',
  });
});

test('what a full device refuses to keep counts until the app ends', () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  StorageHelper.setSession({ user: { id: 'ann' }, auth: { bearerToken: 'old', expiresMilliseconds: 5 } });
  const full = jest.spyOn(kv, 'set').mockImplementation(() => {
    throw new Error('no space left');
  });
  const auth = { bearerToken: 'new', expiresMilliseconds: 9e9, userToken: 'ut' };
  StorageHelper.setSession({ user: { id: 'bea' }, auth });
  StorageHelper.setMuteInGameSound(true);
  expect(StorageHelper.getUser()).toEqual({ id: 'bea' });
  expect([StorageHelper.getToken(), StorageHelper.getUserToken()]).toEqual(['new', 'ut']);
  expect(StorageHelper.getLocalTokenExpiry()).toBeGreaterThan(Date.now() + 8e9);
  expect(StorageHelper.getMuteInGameSound()).toBe(true);
  StorageHelper.clearUser();
  expect(StorageHelper.getUser()).toBeNull();

  full.mockRestore();
  StorageHelper.setMuteInGameSound(false);
  expect(StorageHelper.getMuteInGameSound()).toBe(false);
  jest.restoreAllMocks();
});

test('a user without an id takes no account away, and one from an earlier build reads as none', () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  StorageHelper.setUser({ id: 'ann' });
  StorageHelper.setUser({ username: 'Ann' } as never);
  expect(StorageHelper.getUser()).toEqual({ id: 'ann' });
  kv.set('golfer', '{"username":"Ann"}');
  expect(StorageHelper.getUser()).toBeNull();
  jest.restoreAllMocks();
});

test('only the same player has been placed in a league before', () => {
  StorageHelper.setUser({ id: 'ann' });
  StorageHelper.setHasBeenPlacedInLeagueBefore(true);
  StorageHelper.setUser({ id: 'ann', username: 'Ann' });
  expect(StorageHelper.getHasBeenPlacedInLeagueBefore()).toBe(true);
  StorageHelper.setUser({ id: 'ben' });
  expect(StorageHelper.getHasBeenPlacedInLeagueBefore()).toBeUndefined();
});

test.each([
  ['signs in to an account takes along', () => StorageHelper.setUser({ id: 'ann' }), { pack: 'ann' }],
  ['is given up leaves to anybody', () => StorageHelper.clearUser(), {}],
])('a guest who %s what was bought', (_case, leave, left) => {
  StorageHelper.setUser({ id: 'guest', guest: true });
  StorageHelper.setBuyers({ pack: 'guest', gift: 'ben' });
  leave();
  expect(StorageHelper.getBuyers()).toEqual({ gift: 'ben', ...left });
});
