import { appStore } from '@/domain/atoms/appStore';
import { freePlayReplenishStatusAtom } from '@/domain/atoms/store';
import { userAtom } from '@/domain/atoms/user';
import { getFreePlayReplenishStatus } from './useGetFreePlayStatus';

test.each([
  ['is kept', 'ann', { currentFreePlaysCount: 3 }],
  ['is dropped when another player has come', 'bob', undefined],
])("a player's free plays: the answer %s", async (_case, playerAtAnswer, expected) => {
  appStore.set(userAtom, { id: 'ann' });
  appStore.set(freePlayReplenishStatusAtom, undefined);
  globalThis.fetch = (async () => {
    appStore.set(userAtom, { id: playerAtAnswer });
    return new Response('{"currentFreePlaysCount":3}');
  }) as typeof fetch;
  await getFreePlayReplenishStatus();
  expect(appStore.get(freePlayReplenishStatusAtom)).toEqual(expected);
});
