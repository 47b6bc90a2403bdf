import { bea, screen, startEachTestAfresh, world } from './freshWorld';
import { signedInAs } from './harness';

startEachTestAfresh();

const patience = { timeout: 60_000 };
type State = { dataStates: Record<string, { userCurrency: { currentTotal: number } }> };
const tokens = async () =>
  (await world.control<State>('state')).dataStates[bea.id]?.userCurrency.currentTotal ?? 0;

test('a match is paid once though its answer is lost, looked for across a restart, and begun', async () => {
  await world.control('rival', { answer: 'none' });
  await world.rule({
    method: 'POST',
    path: '^/match-requests/v2$',
    abort: true,
    keepEffect: true,
    times: 20,
  });
  const page = await world.open('/?screen=MultiplayerOptionsScreen', signedInAs(bea));
  const play = page.getByRole('button', { name: /^Play, \d+ Tokens/ });
  await play.waitFor(patience);
  const before = await tokens();
  await play.tap();
  await screen(page, 'MatchmakingScreen').waitFor(patience);

  await page.goto(world.url);
  await page.getByLabel('Finding Opponent...').waitFor(patience);
  await world.control('rival', { starts: true });
  await page.getByText('Goes First!').waitFor(patience);
  await screen(page, 'GameScreenV3').waitFor(patience);
  await page
    .getByText(/^Watching /)
    .first()
    .waitFor(patience);
  expect(before - (await tokens())).toBe(10);
});
