import { appStore } from '@/domain/atoms/appStore';
import { holeViewModelListAtom } from '@/domain/atoms/courses';
import { AppName, RoundTypeLocal } from '@/domain/LocalEnums';
import { startLiveBackend } from '../../test/liveBackend';
import { getActiveRound, lookUpRound, resumeRound } from './resumeRound';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
beforeAll(async () => {
  live = await startLiveBackend();
});
afterAll(() => live.stop());

test('a solo round goes on when its course and holes never answer, with the holes known before', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  for (const path of ['^/courses', '^/round-metadata'])
    live.backend.rules.add({ method: 'GET', path, hold: true });
  const holes = [{ id: 'first', userInstantWins: [], nextAvailableAbsUtc: null }];
  appStore.set(holeViewModelListAtom, holes);

  const round = { id: 'r', courseId: 'c', roundType: RoundTypeLocal.Solo, appName: AppName.VurezoVozo };
  const roundAggregate = { id: 'r', round, holeQueue: { estimatedQueuePosition: 3 } };
  expect(await resumeRound(roundAggregate, live.userId)).toEqual({
    screen: 'GameScreenV3',
    params: { roundAggregate, isResumingRound: true, courses: [], matchHoleMetaData: holes },
  });
});

test.each([
  [404, null],
  [429, undefined],
  // A gateway's word is no answer, so the backend is asked once more.
  [502, null],
])('after status %i the player is held to have the round %s', async (status, round) => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  live.backend.rules.add({ method: 'GET', path: '^/round-aggregates', status, body: {}, times: 1 });
  expect(await lookUpRound(live.userId)).toBe(round);
});

test('a round is not taken for none because of some lost answers in a row', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const round = { id: 'r' };
  live.backend.rules.add({ method: 'GET', path: '^/round-aggregates', status: 200, body: round });
  live.backend.rules.add({ method: 'GET', path: '^/round-aggregates', status: 502, times: 3 });
  expect(await getActiveRound(live.userId)).toEqual(round);
});
