import { until } from '../until';
import { bea, button, screen, startEachTestAfresh, world } from './freshWorld';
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

test('a league of sixty opens at the place of the player', async () => {
  const leagueLeaderboardStandings = Array.from({ length: 60 }, (_, at) => ({
    userId: at === 39 ? bea.id : `player-${at}`,
    username: at === 39 ? bea.username : `Player ${at + 1}`,
    rank: at + 1,
    score: 600 - 10 * at,
  }));
  const league = { id: 'silver', name: 'Silver', maxPromotionRank: 5, minDemotionRank: 50 };
  const leagueLeaderboard = { isActive: true, league };
  const body = { leagueLeaderboard, leagueLeaderboardStandings, userRank: 40 };
  await world.rule({ method: 'GET', path: '^/league-leaderboards', body });
  const page = await world.open('/', signedInAs(bea));
  await button(page, 'LEAGUES').click();
  const row = screen(page, 'Leagues').getByText(bea.username);
  await row.waitFor(patience);
  // Below the one above it.
  await until(async () => ((await row.boundingBox())?.y ?? 0) < 400, 'the list stands at the player');
});
