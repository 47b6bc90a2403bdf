import { randomUUID } from 'node:crypto';
import {
  MultiplayerMatchStatusLocal,
  MultiplayerTypeLocal,
  PrizeTypeLocal,
  UserCurrencyTypeLocal,
} from '@/domain/LocalEnums';
import type { MultiplayerPricingDTO } from '@/domain/records/multiplayer';
import type { Backend } from '../Backend';
import { number, record, text, texts } from '../server/input';
import { found, Problem, type Routes } from '../server/router';
import type { World } from '../world/World';
import { pay, refund, tokensOf } from '../world/wallet';

const TOKENS_PER_HOLE = 5;

function priceOf({ world, picture }: Backend, request: unknown, userId: string) {
  const { config, boostIdsToUse } = record(request);
  const boostOffers = Object.values(world.boostOffers);
  const chosen = boostOffers.filter(({ boost }) => boost && texts(boostIdsToUse).includes(boost.id));
  const boosts = chosen.reduce((sum, { price }) => sum + (price?.amount ?? 0), 0);
  const amount = number(record(config).holeCount, 2) * TOKENS_PER_HOLE + boosts;
  const balance = tokensOf(world, userId);
  return {
    currencyTypeToBeConsumed: UserCurrencyTypeLocal.Tokens,
    currencyAmountToBeConsumed: amount,
    totalUserTokens: balance,
    totalUserCurrencyDisplayText: `You have ${balance} Tokens`,
    playCostDisplayText: `${amount} Tokens`,
    prizePoolDisplayText: 'Win real prizes!',
    prizes: [
      {
        name: 'Trophies',
        prizeType: PrizeTypeLocal.Trophies,
        amount: 10,
        imageUrl: picture('prize', 'trophy'),
      },
    ],
    trophyDeduction: 3,
    boostOffers,
    automaticBoosts: [],
  } satisfies MultiplayerPricingDTO;
}

const isIn = (userId: string) => (match: World['matches'][string]) =>
  match.orderedUserDisplays?.some((player) => player.id === userId) ?? false;

/** Looks for an opponent, or asks the one that was chosen. */
function startMatchmaking(backend: Backend, body: unknown, userId: string) {
  const { world, hubs } = backend;
  const { config: sent, opponentUserId } = record(body);
  const { PvP, Friend, Special } = MultiplayerTypeLocal;
  const multiplayerType = [Friend, Special].find((type) => type === record(sent).multiplayerType) ?? PvP;
  const course = Object.values(world.courses).find((one) => !one.isLocked && !one.isMaintenanceMode);
  if (!course) {
    throw new Problem(400, 'All courses are closed.', 'MatchRequestService-AddMatchRequest-E07');
  }
  const userDisplay = world.users[userId]?.userDisplay ?? { id: userId };
  const id = randomUUID();
  if (text(opponentUserId)) {
    const opponent = found(world.users[text(opponentUserId)], 'user');
    const holeCount = number(record(sent).holeCount, 2) === 4 ? 4 : 2;
    const challenge = { id, userId, userDisplay, multiplayerConfig: { multiplayerType, holeCount } } as const;
    world.matchRequests[id] = { ...challenge, opponentUserId: opponent.id };
    hubs.multiplayer.toUser(opponent.id, 'BroadcastNewFriendMatchRequest', challenge);
  }
  if (Object.values(world.matches).some(isIn(userId))) return;
  const { currencyAmountToBeConsumed: amount } = priceOf(backend, body, userId);
  pay(world, userId, UserCurrencyTypeLocal.Tokens, amount);
  world.matches[id] = {
    id,
    status: MultiplayerMatchStatusLocal.FindingOpponents,
    orderedUserDisplays: [userDisplay],
    userProgressionLevelNumberDict: { [userId]: world.dataStates[userId]?.userLevel ?? 1 },
    orderedCourses: [course],
    orderedHoleMetadatas: Object.values(world.holes).filter((hole) => hole.courseId === course.id),
    paid: amount,
  };
  hubs.multiplayer.toUser(userId, 'BroadcastMatchUpdateV2', world.matches[id]);
}

export const matchesRoutes: Routes = {
  'POST /match-requests/v2/price': ({ backend, body, userId }) => priceOf(backend, body, userId),
  'POST /match-requests/v2': ({ backend, body, userId }) => startMatchmaking(backend, body, userId),
  'GET /match-requests/opponent-user-id/:userId': ({ backend, userId }) =>
    Object.values(backend.world.matchRequests).filter((one) => one.opponentUserId === userId),
  'DELETE /match-requests/decline/:requestId': ({
    backend: { world, hubs },
    params: { requestId = '' },
    userId,
  }) => {
    const request = world.matchRequests[requestId];
    if (request?.opponentUserId !== userId) throw new Problem(404, 'There is no such challenge.');
    delete world.matchRequests[requestId];
    hubs.multiplayer.toUser(request.userId ?? '', 'BroadcastMatchRequestDeclined', request);
  },
  'POST /multiplayer/cancel/:userId': ({ backend: { world, hubs }, userId }) => {
    for (const match of Object.values(world.matches).filter(isIn(userId))) {
      const hasStarted = (match.status ?? 0) >= MultiplayerMatchStatusLocal.Playing;
      if (!hasStarted) refund(world, userId, UserCurrencyTypeLocal.Tokens, match.paid ?? 0);
      delete world.matches[match.id];
      for (const { id, opponentUserId, userId: challenger } of Object.values(world.matchRequests)) {
        if (challenger !== userId) continue;
        delete world.matchRequests[id];
        hubs.multiplayer.toUser(opponentUserId, 'BroadcastFriendNotInMatchMaking', { id, userId });
      }
      for (const player of match.orderedUserDisplays ?? []) {
        const cancelled = { ...match, cancelDetails: { cancelledByUserId: userId } };
        hubs.multiplayer.toUser(player.id ?? '', 'BroadcastMatchCancelledv2', cancelled);
      }
    }
  },
  'GET /multiplayer-matches/round-id/:roundId': ({ backend, params }) =>
    found(
      Object.values(backend.world.matches).find((match) => match.roundId === params.roundId),
      'match',
    ),
  'GET /multiplayer-summaries/:userId/:roundId': ({ backend, params: { roundId = '' } }) =>
    found(backend.world.matchSummaries[roundId], 'match'),
};
