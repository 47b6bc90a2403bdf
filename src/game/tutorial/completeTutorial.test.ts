import { signInAs, startLiveBackend } from '../../../test/liveBackend';
import { completeTutorial } from './completeTutorial';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
beforeAll(async () => {
  live = await startLiveBackend();
  jest.spyOn(console, 'error').mockImplementation(() => {});
  await signInAs(live);
});
afterAll(() => live.stop());

test.each([
  ['is asked once more, and nothing else', true, 2],
  ['is not asked again once the screen has gone', false, 1],
])('a backend that fails %s', async (_case, isShown, asked) => {
  const since = live.logLength();
  live.backend.rules.add({ method: 'POST', path: 'complete-tutorial', status: 500 });
  expect(await completeTutorial(live.userId, () => isShown)).toBeNull();
  const requests = live.backend.log.since(since).map((entry) => 'path' in entry && entry.path);
  const path = expect.stringContaining('complete-tutorial');
  expect(requests).toEqual(Array(asked).fill(path));
});
