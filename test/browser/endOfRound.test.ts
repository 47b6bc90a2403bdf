import { until } from '../until';
import { bea, screen, startEachTestAfresh, world } from './freshWorld';
import { signedInAs } from './harness';
import { profileOf, putt, startRound } from './startRound';

startEachTestAfresh();

const patience = { timeout: 60_000 };
jest.setTimeout(180_000);

type State = { rounds: Record<string, { isOver?: boolean; results?: unknown[] }> };
const rounds = async () => Object.values((await world.control<State>('state')).rounds);
const silence = (silent: boolean) => world.control('hubs', { hub: 'hole', silent });
/** The round ends while nobody hears it. */
async function endUnheard() {
  await silence(true);
  await until(async () => (await rounds()).every(({ isOver }) => isOver), 'the round is over');
  await silence(false);
}

test('a round whose end was lost opens its results', async () => {
  const page = await world.open(await profileOf(world, 'Bonsai Garden'), signedInAs(bea));
  await startRound(page);
  await putt(page);
  await page.getByText('Hole 2', { exact: true }).waitFor(patience);
  await putt(page);
  await until(async () => (await rounds())[0]?.results?.length === 2, 'the last hole has its result');
  await endUnheard();
  await screen(page, 'ResultScreen').waitFor(patience);
});

test('so does a match that the rival gave up meanwhile', async () => {
  await world.control('rival', { starts: true, resignsAtHole: 1 });
  const page = await world.open('/?screen=MultiplayerOptionsScreen', signedInAs(bea));
  await page.getByRole('button', { name: /^Play, \d+ Tokens/ }).tap(patience);
  await screen(page, 'GameScreenV3').waitFor(patience);
  await page
    .getByText(/^Watching /)
    .first()
    .waitFor(patience);
  await endUnheard();
  await screen(page, 'MultiplayerResultsScreen').waitFor(patience);
});
