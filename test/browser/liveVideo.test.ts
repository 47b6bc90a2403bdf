import { HubConnectionBuilder, LogLevel } from '@microsoft/signalr';
import { becomeWatchPage } from '@standin/hole/watch/becomeWatchPage';
import type { Page } from 'playwright-core';
import { startWorld } from './harness';

type State = {
  courses: Record<string, { id: string; displayName: string; watchCameras: { robotId: string }[] }>;
};

let world: Awaited<ReturnType<typeof startWorld>>;
let courseId = '';
let channel = '';

beforeAll(async () => {
  world = await startWorld();
  const { courses } = await world.control<State>('state');
  const course = Object.values(courses).find(({ displayName }) => displayName === 'Backyard Green');
  courseId = course?.id ?? '';
  channel = `green-${course?.watchCameras[0]?.robotId.slice(0, 8)}`;
});
afterAll(() => world.stop());

async function watch() {
  const page = await world.open('/_standin/connections');
  await becomeWatchPage(page);
  await page.evaluate((name) => window.watch(name), channel);
  await moreFrames(page);
  return page;
}

/** Waits for fresh pictures; a frozen one gives none. */
async function moreFrames(page: Page) {
  const seen = await page.evaluate(() => window.watched.frames);
  await page.waitForFunction((count) => window.watched.frames > count + 5, seen);
}

/** Where the cup lies, as the mean column of its white rim and the pole. */
const cupColumn = (page: Page) =>
  page.evaluate(() => {
    const canvas = document.createElement('canvas');
    const [width, top, height] = [360, 225, 40];
    Object.assign(canvas, { width, height });
    const context = canvas.getContext('2d');
    const video = document.querySelector('video');
    if (!context || !video) throw new Error('There is no picture');
    context.drawImage(video, 0, -top);
    const { data } = context.getImageData(0, 0, width, height);
    let columns = 0;
    let count = 0;
    for (let i = 0; i < data.length; i += 4) {
      const column = (i / 4) % width;
      // The kerb at both edges is white too.
      if (column < 100 || column > 260 || Math.min(data[i] ?? 0, data[i + 1] ?? 0, data[i + 2] ?? 0) < 190)
        continue;
      columns += column;
      count += 1;
    }
    return columns / count;
  });

test.each([
  ['client', 'offer'],
  ['hole', 'answer'],
] as const)('the picture comes when the %s makes the offer', async (offerFrom, sent) => {
  await world.control('video', { channel, offerFrom, timeCode: true });
  const page = await watch();
  const log =
    await world.control<{ method: string; args: { session_description: { type: string } }[] }[]>('log');
  const described = log.filter(({ method }) => method === 'ClientRelaySessionDescription').at(-1);
  expect(described?.args[0]?.session_description.type).toBe(sent);
  // Every frame tells when it was drawn, if it is asked to.
  expect(await page.evaluate(() => window.watched.delaysMs.length)).toBeGreaterThan(0);
  await page.close();
});

/** Brings a new guest to the robot and answers with the hole hub, once it takes orders. */
async function startRound() {
  const post = async (path: string, body: unknown, token = '') => {
    const headers = { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` };
    const response = await fetch(world.url + path, { method: 'POST', headers, body: JSON.stringify(body) });
    expect(response.status).toBe(200);
    return response.json();
  };
  const { auth } = await post('/auth/v2', { device: {}, appName: 'VurezoVozo' });
  const hub = new HubConnectionBuilder()
    .withUrl(`${world.url}/hubs/hole`, { accessTokenFactory: () => auth.bearerToken })
    .configureLogging(LogLevel.None)
    .build();
  const ready = new Promise((done) => hub.on('BroadcastReadyToPlay', done));
  hub.on('BroadcastFirstHoleQueueHealthCheck', () => hub.invoke('ClientAckFirstHoleHealthCheck'));
  await hub.start();
  await post('/rounds/start', { courseId }, auth.bearerToken);
  await ready;
  return hub;
}

test('the camera turns with the aim', async () => {
  const page = await watch();
  const hub = await startRound();
  const straight = await cupColumn(page);
  for (const [nudge, side] of [
    [30, 1],
    [-60, -1],
  ] as const) {
    await hub.invoke('ClientHandleAimNudge', '', nudge);
    // As the robot turns to the left, the green moves to the right.
    while (side * ((await cupColumn(page)) - straight) < 12) await moreFrames(page);
  }
  await hub.stop();
  await page.close();
});

test('the hole can freeze, change its computer, or leave its place to a test', async () => {
  const page = await watch();
  const frames = () => page.evaluate(() => window.watched.frames);
  const hasPicture = (wanted: boolean) =>
    page.waitForFunction((is) => Boolean(document.querySelector('video')) === is, wanted);

  await world.control('video', { channel, stall: true });
  for (let last = -1, now = 0; last !== now; now = await frames()) {
    last = now;
    await page.waitForTimeout(500);
  }
  await world.control('video', { channel, stall: false });
  await moreFrames(page);

  await world.control('video', { channel, replacePeer: true });
  await moreFrames(page);

  await world.control('video', { channel, simulated: false });
  await hasPicture(false);
  await world.control('video', { channel, simulated: true });
  await hasPicture(true);
  await moreFrames(page);
  await page.close();
});
