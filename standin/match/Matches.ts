import { randomUUID } from 'node:crypto';
import { MultiplayerTypeLocal, UserCurrencyTypeLocal } from '@/domain/LocalEnums';
import type { Backend } from '../Backend';
import type { HubClient } from '../server/Hub';
import { record, text } from '../server/input';
import { found, Problem } from '../server/router';
import { Timers } from '../Timers';
import type { MatchConfig } from '../world/leagues';
import { playerIds } from '../world/players';
import { pay } from '../world/wallet';
import { hasOpenGreens } from './chooseHoles';
import { type Entrant, Match } from './Match';
import { boostIdsOf, configOf, priceOf } from './pricing';

const FIND_RIVAL_MS = 4_000;

/** How the next player of the simulated crowd behaves who is looked for or challenged. */
type RivalPlan = {
  answer?: 'accept' | 'decline' | 'none';
  starts?: boolean;
  /** 0: before the match begins. */
  resignsAtHole?: number;
};

/** Brings players together, with each other or with somebody of the simulated crowd. */
export class Matches {
  private plan: RivalPlan = {};
  /** Those who look for somebody, with the one whom they challenged. */
  private readonly searching = new Map<Match, string>();
  private readonly timers: Timers;

  constructor(private readonly backend: Backend) {
    this.timers = new Timers(backend);
  }

  /** Whoever found nobody under the old plan gets a new chance. */
  planRival(plan: RivalPlan) {
    this.plan = plan;
    for (const match of this.searching.keys()) this.lookForRival(match);
  }

  private matchOf(userId: string) {
    const played = this.backend.rounds.underWayOf(userId);
    return played instanceof Match ? played : undefined;
  }

  /** Tells the players how their match stands, and the others that there is none. */
  ping(client: HubClient) {
    const { world, rounds } = this.backend;
    const match = world.matches[rounds.activeOf(client.userId)?.matchId ?? ''];
    if (match) client.answer('BroadcastMatchUpdateV2', match);
    else client.answer('BroadcastNoActiveMatchRequest');
  }

  /** `offeredFor` is the price of an offer that the player accepts. */
  start(userId: string, request: unknown, offeredFor?: number) {
    const price = priceOf(this.backend, request, userId);
    const fee = offeredFor ?? price.currencyAmountToBeConsumed;
    const { world, rounds } = this.backend;
    // Asked twice, it is still one match.
    if (this.matchOf(userId)) return;
    if (rounds.activeOf(userId)) throw new Problem(400, 'You are already playing a round.');
    if (price.multiplayerCooldown) throw new Problem(400, 'You left your last match. Wait a moment.');
    if (!hasOpenGreens(this.backend)) {
      throw new Problem(400, 'All courses are closed.', 'MatchRequestService-AddMatchRequest-E07');
    }
    const opponentUserId = text(record(request).opponentUserId);
    if (opponentUserId) found(world.users[opponentUserId], 'user');
    pay(world, userId, UserCurrencyTypeLocal.Tokens, fee);
    this.search({ userId, fee, boostIds: boostIdsOf(request) }, configOf(request), opponentUserId);
  }

  /** Looks for somebody, or for the one who was challenged. */
  search(entrant: Entrant, config: MatchConfig, opponentUserId = '') {
    const { userId } = entrant;
    const { hubs } = this.backend;
    hubs.multiplayer.toUser(userId, 'BroadcastMatchmakingStarted');
    const waiting = [...this.searching].find(([match, challengedId]) => {
      const [first] = match.contestants;
      if (opponentUserId) return first?.userId === opponentUserId && challengedId === userId;
      const { holeCount, multiplayerType } = match.config;
      return !challengedId && holeCount === config.holeCount && multiplayerType === config.multiplayerType;
    })?.[0];
    if (waiting) {
      this.end(waiting);
      waiting.enter(entrant);
      return waiting.findHoles();
    }
    const match = new Match(this.backend, config);
    this.searching.set(match, opponentUserId);
    match.enter(entrant);
    if (this.challengeTo(userId, opponentUserId)) {
      // Somebody of the crowd who challenged this player has waited for the answer.
      this.withdraw(userId, opponentUserId);
      this.end(match);
      return match.admitRival(opponentUserId, this.takePlan());
    }
    if (opponentUserId) this.challenge(userId, opponentUserId, config);
    this.lookForRival(match);
  }

  private challengeTo(userId: string, challengerId: string) {
    return Object.values(this.backend.world.matchRequests).find(
      (one) => one.opponentUserId === userId && one.userId === challengerId,
    );
  }

  private challenge(userId: string, opponentUserId: string, multiplayerConfig: MatchConfig) {
    const { world, hubs } = this.backend;
    // One at a time, or the former would outlive this one.
    this.withdraw(opponentUserId, userId);
    const id = randomUUID();
    const challenge = { id, userId, userDisplay: world.users[userId]?.userDisplay, multiplayerConfig };
    world.matchRequests[id] = { ...challenge, opponentUserId };
    hubs.multiplayer.toUser(opponentUserId, 'BroadcastNewFriendMatchRequest', challenge);
  }

  private takePlan() {
    const { plan } = this;
    this.plan = {};
    return plan;
  }

  private lookForRival(match: Match) {
    this.timers.after(FIND_RIVAL_MS, () => {
      const challengedId = this.searching.get(match);
      const [player] = match.contestants;
      if (challengedId === undefined || !player) return;
      // Somebody with a phone answers for himself.
      if (challengedId && !this.backend.isAway(challengedId)) return;
      const { answer = 'accept' } = this.plan;
      if (answer === 'none' || (answer === 'decline' && !challengedId)) return;
      const plan = this.takePlan();
      if (answer === 'decline') return this.decline(challengedId, player.userId);
      const free = playerIds.filter((id) => id !== player.userId && this.backend.isAway(id));
      const rival = challengedId || free[Math.floor(Math.random() * free.length)];
      if (!rival || !this.backend.world.users[rival]) return;
      this.end(match);
      match.admitRival(rival, plan);
    });
  }

  /** The search is over, and with it the challenge. */
  private end(match: Match) {
    const challengedId = this.searching.get(match);
    this.searching.delete(match);
    const [challenger] = match.contestants;
    if (challengedId && challenger) this.withdraw(challengedId, challenger.userId);
  }

  private withdraw(challengedId: string, challengerId: string) {
    const { world, hubs } = this.backend;
    const challenge = this.challengeTo(challengedId, challengerId);
    if (!challenge) return;
    delete world.matchRequests[challenge.id];
    const lapsed = { id: challenge.id, userId: challengerId };
    hubs.multiplayer.toUser(challengedId, 'BroadcastFriendNotInMatchMaking', lapsed);
  }

  decline(userId: string, challengerId: string) {
    const { hubs } = this.backend;
    const challenge = found(this.challengeTo(userId, challengerId), 'challenge');
    const match = this.matchOf(challengerId);
    if (match && this.searching.get(match) === userId) this.cancel(challengerId);
    else this.withdraw(userId, challengerId);
    hubs.multiplayer.toUser(challengerId, 'BroadcastMatchRequestDeclined', challenge);
  }

  /** One more against the same friend, or against whoever comes. */
  startNext(userId: string, matchId: string, fee: number) {
    const { config, orderedUserDisplays } = found(this.backend.world.matches[matchId], 'match');
    const isFriendly = config?.multiplayerType === MultiplayerTypeLocal.Friend;
    const friend = isFriendly && orderedUserDisplays?.find(({ id }) => id !== userId);
    this.start(userId, { config, opponentUserId: friend ? friend.id : undefined }, fee);
  }

  cancel(userId: string) {
    const match = this.matchOf(userId);
    if (!match) return;
    this.end(match);
    match.leave(userId);
  }

  reset() {
    for (const match of this.searching.keys()) match.stop();
    this.searching.clear();
    this.timers.clear();
    this.plan = {};
  }
}
