/*
 * Passes requests for matches on to backend.matches and priceOf, which do the work, and looks
 * matches up by round. One lookup goes from the round to its matchId and then to the match;
 * summaries are keyed by round id directly. The asker's userId, not the one in a path, says who
 * acts.
 */
import { priceOf } from '../match/pricing';
import { found, type Routes } from '../server/router';

export const matchesRoutes: Routes = {
  'POST /match-requests/v2/price': ({ backend, body, userId }) => priceOf(backend, body, userId),
  'POST /match-requests/v2': ({ backend, body, userId }) => backend.matches.start(userId, body),
  'GET /match-requests/opponent-user-id/:userId': ({ backend, userId }) =>
    Object.values(backend.world.matchRequests).filter((one) => one.opponentUserId === userId),
  'DELETE /match-requests/decline/:challengerId': ({ backend, params: { challengerId = '' }, userId }) =>
    backend.matches.decline(userId, challengerId),
  'POST /multiplayer/cancel/:userId': ({ backend, userId }) => backend.matches.cancel(userId),
  'GET /multiplayer-matches/round-id/:roundId': ({ backend: { world }, params: { roundId = '' } }) =>
    found(world.matches[world.rounds[roundId]?.matchId ?? ''], 'match'),
  'GET /multiplayer-summaries/:userId/:roundId': ({ backend, params: { roundId = '' } }) =>
    found(backend.world.matchSummaries[roundId], 'match'),
};
