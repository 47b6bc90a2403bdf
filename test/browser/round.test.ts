import { until } from '../until';
import { bea, button, screen, startEachTestAfresh, world } from './freshWorld';
import { signedInAs } from './harness';
import { profileOf, putt, startRound } from './startRound';

startEachTestAfresh();

type Connection = { hub: string };
type HubCall = { event?: string; method?: string };

const patience = { timeout: 60_000 };
jest.setTimeout(180_000);
const calls = async (method: string) =>
  (await world.control<HubCall[]>('log')).filter((one) => one.method === method).length;

test('a round by thumb alone, with a trip to another app and a lost hub on the way', async () => {
  const page = await world.open(await profileOf(world, 'Bonsai Garden'), signedInAs(bea));
  await startRound(page);
  await page.getByText('Raked Sand', { exact: true }).waitFor(patience);

  await button(page, 'AIM ←').tap(patience);
  await page.evaluate(() => window.simulatedDevice.appState('background'));
  await page.evaluate(() => window.simulatedDevice.appState('active'));
  await page.getByText('Resuming round...').waitFor();
  await putt(page);
  await page.getByText('Hole 2', { exact: true }).waitFor(patience);

  await button(page, 'AIM →').waitFor(patience);
  const entered = await calls('ClientStartHoleTimeout');
  await world.control('hubs', { hub: 'hole', drop: true });
  await until(async () => (await calls('ClientStartHoleTimeout')) > entered, 'the hole is entered again');
  await putt(page);
  await screen(page, 'ResultScreen').waitFor(patience);
  expect(await calls('ClientPutt')).toBe(2);
  const isLeft = async () => {
    const hubs = (await world.control<Connection[]>('connections')).map(({ hub }) => hub);
    return !hubs.includes('hole') && !hubs.includes('webrtc-signalling');
  };
  await until(isLeft, 'the green has been left');
});
