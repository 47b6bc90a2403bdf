import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { MultiplayerTypeLocal } from '@/domain/LocalEnums';
import { requestedMatch } from '@/multiplayer/requestedMatch';
import {
  finishMatch,
  here,
  live,
  patience,
  press,
  ROUND,
  sent,
  startEachTestAfresh,
  turnToLastPage,
} from '../../test/finishedRound';
import { takesTaps } from '../../test/takesTaps';

startEachTestAfresh();

const winner = (title = 'WINNER') => screen.findByText(title, {}, patience);
const reachMatchmaking = () => waitFor(() => expect(here()?.name).toBe('MatchmakingScreen'), patience);

test.each([
  ['won', { scores: [[100, 50]] }, 'WINNER', 'Match Prizes:'],
  ['lost', { scores: [[0, 50]] }, 'WINNER', 'You lost 3 trophies in the round'],
  ['drawn', { scores: [[50, 50]] }, 'DRAW', 'Total'],
  ['ended by a resignation', { scores: [[0, 50]], resigns: true }, 'WINNER', 'Match Prizes:'],
] satisfies [string, Parameters<typeof finishMatch>[0], string, string][])(
  'a match that was %s',
  async (_how, match, title, detail) => {
    await finishMatch(match);
    await winner(title);
    expect(screen.getByText(detail)).toBeOnTheScreen();
  },
);

test('a match shows as soon as it is told, its winner and the offer with the ranks: without them it is no draw', async () => {
  const { rules, world } = live.backend;
  for (const path of ['^/user-prizes/v2/instant-win', '^/league', '^/user-rounds'])
    rules.add({ method: 'GET', path, hold: true });
  await finishMatch({ scores: [[100, 50]] });
  // The asking goes on, however slow the machine is.
  jest.spyOn(Date, 'now').mockReturnValue(Date.now());
  const summary = { ...world.matchSummaries[ROUND], userIdsAndRanksDict: null };
  rules.add({ method: 'GET', path: '^/multiplayer-summaries', body: summary });
  rules.add({ method: 'GET', path: '^/multiplayer-summaries', status: 404, times: 1 });
  await screen.findByText('Total', {}, patience);
  await new Promise((done) => setTimeout(done, 1500));
  expect(screen.queryByText('DRAW')).toBeNull();
  expect(sent('GET', '/round-continues/request')).toEqual([]);
  jest.mocked(Date.now).mockRestore();
  rules.clear();
  await winner();
});

test('ranks that never name a first place are a draw, and the offer follows', async () => {
  const { rules, world } = live.backend;
  rules.add({ method: 'GET', path: '^/multiplayer-summaries', status: 404 });
  await finishMatch({ scores: [[50, 50]] });
  const summary = { ...world.matchSummaries[ROUND], userIdsAndRanksDict: { [live.userId]: 2 } };
  rules.add({ method: 'GET', path: '^/multiplayer-summaries', body: summary });
  await winner('DRAW');
  await screen.findByRole('button', { name: 'PLAY AGAIN' }, patience);
});

test('a match of a player without a league, and without prizes, is complete', async () => {
  for (const path of ['^/league', '^/user-prizes/v2/instant-win'])
    live.backend.rules.add({ method: 'GET', path, status: 404 });
  await finishMatch();
  await winner();
  const told = jest.mocked(console.error);
  const isGivenUp = () => told.mock.calls.some((values) => values.includes('Error getting the league'));
  await waitFor(() => expect(isGivenUp()).toBe(true), patience);
  await act(async () => {});
  expect(screen.queryByText(/couldn't get all/)).toBeNull();
});

test('a match that ended before the first putt has no replays, and its only page leads a guest out', async () => {
  const { rules } = live.backend;
  rules.add({ method: 'GET', path: '^/league', status: 404 });
  rules.add({ method: 'GET', path: '^/notifications/recent', body: [] });
  await finishMatch({ player: { hasSelectedUsername: false } });
  await winner();
  await waitFor(() => expect(sent('GET', '/user-rounds')[0]).toMatchObject({ status: 200 }), patience);
  await press('Lose My Rank');
  await waitFor(() => expect(here()?.name).toBe('MultiplayerOptionsScreen'), patience);
});

test('after the winner comes the league, which explains itself', async () => {
  await finishMatch();
  await winner();
  await press('Continue');
  await press(/SILVER LEAGUE/);
  await screen.findByText('What Are Leagues?', {}, patience);
});

test('the offer is asked for once: dismissed, it does not come back with the winner', async () => {
  await finishMatch({
    scores: [
      [100, 50],
      [0, 0],
      [10, 0],
      [0, 10],
    ],
  });
  await press('Continue'); // in the middle of the holes
  await press('Close');
  await waitFor(() => expect(sent('DELETE', '/round-continues')).toHaveLength(1), patience);
  await turnToLastPage();
  expect(sent('GET', '/round-continues/request')).toHaveLength(1);
  await press('Done');
  await waitFor(() => expect(here()?.name).toBe('MultiplayerOptionsScreen'), patience);
});

test('a rematch that is accepted leads to the friend, though pings and analytics fail', async () => {
  await finishMatch({ multiplayerType: MultiplayerTypeLocal.Friend });
  await screen.findByText('Rematch!', {}, patience);
  live.backend.hubs.multiplayer.troubles.rejectMethod = 'ClientPing';
  live.backend.rules.add({ method: 'POST', path: '^/analytics', hold: true });
  const button = await takesTaps(screen.getByRole('button', { name: 'PLAY AGAIN' }));
  fireEvent.press(button);
  fireEvent.press(button);
  await reachMatchmaking();
  expect(sent('POST', '/round-continues/accept')).toHaveLength(1);
  expect(sent('DELETE', '/round-continues')).toHaveLength(0);
  // As many holes as the match that was played, and at less than the usual price.
  expect(requestedMatch()).toMatchObject({
    request: { config: { holeCount: 1, multiplayerType: MultiplayerTypeLocal.Friend } },
    isOnSale: true,
  });
});

describe('an acceptance without an answer', () => {
  const accept = async (keepEffect: boolean) => {
    const path = '^/round-continues/accept';
    live.backend.rules.add({ id: 'lost', method: 'POST', path, status: 502, hold: true, keepEffect });
    await finishMatch();
    await press('PLAY AGAIN');
    await waitFor(() => expect(sent('POST', '/round-continues/accept')).toHaveLength(1), patience);
    live.push('multiplayer', 'BroadcastMatchUpdateV2', live.backend.world.matches['finished-match']);
    live.backend.rules.release('lost');
  };

  test('leads to the match that it was paid for', async () => {
    await accept(true);
    await reachMatchmaking();
    expect(here()?.params).not.toMatchObject({ activeMultiplayerMatch: { id: 'finished-match' } });
  });

  test('has failed if there is only the finished match; one that begins late is entered all the same', async () => {
    await accept(false);
    await screen.findByText('Error starting round, please try again later.', {}, patience);
    expect(here()?.name).toBe('MultiplayerResultsScreen');
    live.backend.matches.startNext(live.userId, 'finished-match', 0);
    await reachMatchmaking();
  });
});

test('a match that is long in coming can be asked for again, and shows when it comes', async () => {
  live.backend.rules.add({ id: 'late', method: 'GET', path: '^/multiplayer-summaries', hold: true });
  await finishMatch();
  await screen.findByRole('button', { name: 'Try Again' }, patience);
  live.backend.rules.release('late');
  await winner();
});
