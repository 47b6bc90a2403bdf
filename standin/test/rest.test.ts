/** @jest-environment ./standin/test/nodeEnvironment.js */
import { connect as openSocket } from 'node:net';
import { until } from '../../test/until';
import { startStandin } from '../startStandin';
import { ask, type Standin, signIn } from './client';

/**
 * The one server that the tests share. It outlives each test, so what a test changes in it would
 * reach the next one without the reset in `beforeEach`; the log test, for instance, counts on
 * numbering that begins at 1 again.
 */
let standin: Standin;
/**
 * Control requests go out without a token, under the `/_standin` prefix, so `/state` becomes
 * `/_standin/state`.
 */
const control = (method: string, path: string, json?: unknown) =>
  ask(standin, method, `/_standin${path}`, json);

beforeAll(async () => {
  standin = await startStandin();
});
beforeEach(() => control('POST', '/reset'));
afterAll(() => standin.stop());

test('bad requests get the status that a real server gives', async () => {
  const { token } = await signIn(standin);
  expect(await ask(standin, 'GET', '/no-such-thing', undefined, token)).toMatchObject({ status: 404 });
  expect(await ask(standin, 'DELETE', '/healthcheck')).toMatchObject({ status: 405 });
  expect(await ask(standin, 'GET', '/course-tabs/active')).toMatchObject({ status: 401 });
  // Cut-off JSON cannot be made by serialising a value, so the raw text goes out through `fetch`.
  const broken = await fetch(`${standin.url}/auth/v2`, { method: 'POST', body: '{"device":' });
  expect(broken.status).toBe(400);
  // The body is 11,534,336 bytes long and no JSON either; 413 instead of 400 shows that the size
  // is judged before the content.
  const large = await fetch(`${standin.url}/auth/v2`, { method: 'POST', body: 'x'.repeat(11 * 1024 * 1024) });
  expect(large.status).toBe(413);
  const socket = openSocket(standin.port, '127.0.0.1').on('error', () => {});
  socket.write('GET http://[ HTTP/1.1\r\nHost: x\r\nUpgrade: websocket\r\nConnection: Upgrade\r\n\r\n');
  // Either a reply or a closed connection will do; `bytesRead` stays 0, and so falsy, until
  // something arrives.
  await until(() => socket.bytesRead || socket.destroyed);
  socket.destroy();
  // This is the point of the broken request: the server must still be answering others afterwards.
  expect((await ask(standin, 'GET', '/healthcheck')).body).toBe('Healthy');
});

test('sign-in: a new guest, the same again, and the codes of refused ones', async () => {
  // `json` is spread last, so a case can override the defaults. A `userId` that it leaves out is
  // missing from the request, not null.
  const auth = (json: object) =>
    ask(standin, 'POST', '/auth/v2', { device: {}, appName: 'VurezoVozo', ...json });
  const first = (await auth({ userId: null, userToken: '' })).body;
  expect(first).toMatchObject({ isFirstOpen: true, user: { guest: true } });
  const stored = { userId: first.user.id, userToken: first.auth.userToken };
  expect((await auth(stored)).body).toMatchObject({ isFirstOpen: false, user: { id: stored.userId } });

  const codeOf = async (json: object) => (await auth(json)).body.errorCode;
  // The stored pair was accepted just above, and each case spoils one part of it, so the code can
  // be traced to that part: no id gives 02, a wrong token 04, an unknown id 05.
  expect(await codeOf({ userToken: stored.userToken })).toBe('bad-auth-02');
  expect(await codeOf({ ...stored, userToken: 'other' })).toBe('bad-auth-04');
  expect(await codeOf({ ...stored, userId: 'other' })).toBe('bad-auth-05');
  // The patch merges into the user. Id and token still match afterwards, which is why the ban is
  // reported and not one of the codes above.
  await control('PATCH', '/state', { users: { [stored.userId]: { isBanned: true } } });
  expect(await codeOf(stored)).toBe('bad-auth-13');

  const emailAddress = 'BirdieBea@example.com';
  expect((await ask(standin, 'POST', '/auth/send-code', { emailAddress })).status).toBe(200);
  expect((await ask(standin, 'POST', '/auth/verify-code', { emailAddress, token: '654321' })).status).toBe(
    400,
  );
  // A wrong code does not use up the one that was sent: 654321 is refused, and 123456 still works.
  // The new username is the part of the address before the @, with its capitals kept.
  const byEmail = await ask(standin, 'POST', '/auth/verify-code', { emailAddress, token: '123456' });
  expect(byEmail.body).toMatchObject({
    user: { username: 'BirdieBea' },
    auth: { bearerToken: expect.any(String) },
  });
  expect(byEmail.body.user).not.toHaveProperty('userToken');
});

test('a token runs out by the clock of the backend', async () => {
  const { token } = await signIn(standin);
  // Moves the backend's clock 90,000,000 ms, or 25 hours, ahead. Sign-in has to come first, so
  // that the token dates from before the jump.
  await control('POST', '/clock', { offsetMs: 25 * 3_600_000 });
  expect((await ask(standin, 'GET', '/course-tabs/active', undefined, token)).status).toBe(401);
});

test('rules replace, lose, hold and delay replies; the newest counts, so often as it says', async () => {
  // `path` is the source of a regular expression. `change` comes last, so a case can aim its rule
  // at another method or path, as the clip rule below does.
  const rule = (change: object) =>
    control('POST', '/rules', { method: 'POST', path: '^/auth/v2$', ...change });
  const auth = () => ask(standin, 'POST', '/auth/v2', { device: {} });
  // Counting users shows whether a sign-in took effect in the backend, whatever reply the client
  // got.
  const userCount = async () => Object.keys((await control('GET', '/state')).body.users).length;
  const before = await userCount();

  // The lasting rule is set first and the single-use one second. The first request meets the newer
  // rule and gets 503; that rule is then spent, and the second request falls back to 500.
  await rule({ status: 500, body: '[1]' });
  await rule({ status: 503, body: '<html>', times: 1 });
  expect(await auth()).toEqual({ status: 503, body: '<html>' });
  expect(await auth()).toEqual({ status: 500, body: [1] });
  // A replaced reply also keeps the request from being carried out, so no user was added.
  expect(await userCount()).toBe(before);

  // With `keepEffect` the client loses the reply although the backend has done the work: the call
  // rejects, yet there is one user more.
  await rule({ abort: true, keepEffect: true, times: 1 });
  await expect(auth()).rejects.toThrow();
  expect(await userCount()).toBe(before + 1);

  await control('DELETE', '/rules');
  await rule({ id: 'held', hold: true });
  const answered = jest.fn();
  const pending = auth().then(answered);
  // Waiting for the new user proves that the request was carried out. Only then does the silence
  // checked next mean that the reply is held, and not that it is merely early.
  await until(async () => (await userCount()) === before + 2);
  expect(answered).not.toHaveBeenCalled();
  await control('POST', '/release', { id: 'held' });
  await pending;
  expect(answered.mock.calls[0][0].status).toBe(200);

  await rule({ method: 'GET', path: '^/clips/holed-1.mp4$', status: 410, times: 1 });
  const clip = () => fetch(`${standin.url}/clips/holed-1.mp4`, { headers: { Range: 'bytes=0-9' } });
  // Array elements are evaluated in order, so the first fetch uses up the rule and the second gets
  // the real clip, as 206 because of the `Range` header.
  expect([(await clip()).status, (await clip()).status]).toEqual([410, 206]);

  // An expression that does not compile and a status that HTTP does not have are both refused when
  // the rule is set, not when a request meets it.
  for (const wrong of [{ path: '(' }, { path: '.', status: 0 }]) {
    expect((await control('POST', '/rules', { method: 'GET', ...wrong })).status).toBe(400);
  }
});

test('the log tells what clients did, and leaves out who asks for it', async () => {
  await ask(standin, 'GET', '/app-configs?version=2.8.0');
  await ask(standin, 'POST', '/auth/send-code', { emailAddress: 'nobody' });
  const { body } = await control('GET', '/log');
  // `toMatchObject` also compares the length of arrays, so this proves that the reset and the log
  // request itself were not recorded. The refused request is logged with its body.
  expect(body).toMatchObject([
    { n: 1, kind: 'rest', method: 'GET', path: '/app-configs?version=2.8.0', status: 200, body: null },
    { n: 2, method: 'POST', path: '/auth/send-code', body: { emailAddress: 'nobody' }, status: 400 },
  ]);
  expect((await control('GET', '/log?since=1')).body).toHaveLength(1);
});

test('every start and reset builds the same world', async () => {
  // Timestamps differ from build to build and are blanked before comparing: ten characters of
  // date, then twelve of time, as in 09:05:07.123. The rest must agree as text, including the
  // order of keys.
  const dates = /"[\d-]{10}T[\d:.]{12}Z"/g;
  const world = async () => JSON.stringify((await control('GET', '/state')).body).replace(dates, '""');
  const before = await world();
  await control('POST', '/reset');
  expect(await world()).toBe(before);
});

test('every picture that the world names can be seen', async () => {
  // The lookbehind requires a quoted http address but leaves its host out of the match, so only
  // the path remains. The set drops repeated pictures.
  const names = new Set(
    JSON.stringify((await control('GET', '/state')).body).match(/(?<="http:[^"]+)\/pictures\/[^"]+/g),
  );
  // Guards the loop below, which would pass without checking anything if no picture were found.
  expect(names.size).toBeGreaterThan(50);
  // The path stands on both sides so that a failure names the picture.
  for (const path of names) expect([path, (await fetch(standin.url + path)).status]).toEqual([path, 200]);
});

test('a patch of the state is what clients see, until the world is built anew', async () => {
  const { userId, token } = await signIn(standin);
  // Null removes a field, other values are merged in. The reply about the user draws on both
  // `users` and `dataStates`, and the settings under `2.8.0` are laid over the general ones for a
  // client that asks with that version.
  await control('PATCH', '/state', {
    users: { [userId]: { username: 'Ada', email: null } },
    dataStates: { [userId]: { userPoints: 7, user: { countryCode: 'SE' } } },
    appConfig: { showMultiplayer: false, '2.8.0': { forceUpdateMinVersion: '9.0.0' } },
  });
  const { body } = await ask(standin, 'GET', `/user-data-states/${userId}`, undefined, token);
  expect(body).toMatchObject({ userPoints: 7, user: { id: userId, username: 'Ada', countryCode: 'SE' } });
  expect(body.user).toMatchObject({ userDisplay: { username: 'Ada' } });
  expect(body.user).not.toHaveProperty('email');
  expect((await ask(standin, 'GET', '/app-configs?version=2.8.0')).body).toMatchObject({
    showMultiplayer: false,
    forceUpdateMinVersion: '9.0.0',
  });

  await control('POST', '/reset', { world: 'empty' });
  const { users, courses } = (await control('GET', '/state')).body;
  expect([users, courses]).toEqual([{}, {}]);
  // Even a world without users or courses lets a new guest sign in.
  expect((await signIn(standin)).userId).toBeTruthy();
});

test('a watch camera sends its picture without end, until it is broken off', async () => {
  const { appConfig } = (await control('GET', '/state')).body;
  const response = await fetch(`${appConfig.prefixUrlForRTMPStream}/any-camera`);
  const reader = response.body?.getReader();
  // Only one chunk is read, since waiting for the whole body of an endless stream would never
  // finish.
  const first = await reader?.read();
  expect(String.fromCharCode(...(first?.value ?? []).slice(0, 3))).toBe('FLV');
  expect((await control('POST', '/streams', { camera: 'another', drop: true })).body).toEqual({ dropped: 0 });
  expect((await control('POST', '/streams', { camera: 'any-camera', drop: true })).body).toEqual({
    dropped: 1,
  });
  // Returns once the stream ends. If the drop had not reached this connection, the loop would go
  // on until the test times out.
  const readOn = async () => {
    for (;;) if ((await reader?.read())?.done) return;
  };
  // A broken connection may show as a normal end or as an error, and both count as broken off.
  await readOn().catch(() => {});
});
