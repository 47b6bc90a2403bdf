import {
  BoostUsageTypeLocal,
  HoleCountEnumLocal,
  MultiplayerTypeLocal,
  UserCurrencyTypeLocal,
} from '@/domain/LocalEnums';
import type { League } from '@/domain/records/league';
import type {
  BoostOfferDTO,
  CompletedMultiplayerSummaryDTO,
  MatchRequest,
  MultiplayerConfig,
  MultiplayerMatchDTO,
} from '@/domain/records/multiplayer';
import type { Clock } from '../server/Clock';
import { endOfWeek } from './boards';
import type { Tools } from './buildWorld';
import { EMPTY_GUID, guid } from './guid';
import { addRival, playerIds } from './players';
import { prizeId, tokens } from './prizes';
import type { Records, World } from './World';

export type StoredMatch = MultiplayerMatchDTO & { config?: MatchConfig };
export type MatchConfig = Pick<MultiplayerConfig, 'holeCount' | 'multiplayerType'>;

/** Matches between players, and the leagues that they count for. */
export type Leagues = {
  leagues: Records<League>;
  /** Each player's league and trophies in it. */
  leagueStandings: Records<{ leagueId: string; score: number }>;
  /** `settlesAt` is set from its end until everybody has moved. */
  leagueSeason: { endDate: string; settlesAt?: string };
  /** Challenges, each addressed to one player. */
  matchRequests: Records<MatchRequest & { opponentUserId: string }>;
  matches: Records<StoredMatch>;
  /** By round id. */
  matchSummaries: Records<CompletedMultiplayerSummaryDTO>;
  boostOffers: Records<BoostOfferDTO>;
  /** By player: until when those who left a match too late have to wait. */
  matchCooldowns: Records<string>;
};

export const emptyLeagues = (clock: Clock): Leagues => ({
  leagues: {},
  leagueStandings: {},
  leagueSeason: { endDate: endOfWeek(clock) },
  matchRequests: {},
  matches: {},
  matchSummaries: {},
  boostOffers: {},
  matchCooldowns: {},
});

export const orderedLeagues = (world: World) =>
  Object.values(world.leagues).sort((a, b) => (a.displayOrder ?? 0) - (b.displayOrder ?? 0));

/** Players start in the lowest league. */
export const leagueIdOf = (world: World, userId: string) =>
  world.leagueStandings[userId]?.leagueId ?? orderedLeagues(world)[0]?.id ?? EMPTY_GUID;

/** From now on the player stands on the board of the league. */
export function standingOf(world: World, userId: string) {
  world.leagueStandings[userId] ??= { leagueId: leagueIdOf(world, userId), score: 0 };
  return world.leagueStandings[userId];
}

const LEAGUES = ['Bronze', 'Silver', 'Gold', 'Diamond'];
/** From the first place down; some share one. */
const TROPHIES = [186, 171, 158, 140, 131, 131, 112, 95, 74, 74, 41, 17];
const BOOSTS = ['Double Trophies', 'Trophy Shield'] as const;
export const boostId = (name: (typeof BOOSTS)[number]) => guid(`boost:${name}`);

export function buildLeagues(world: World, tools: Tools) {
  const { picture } = tools;
  LEAGUES.forEach((name, displayOrder) => {
    const id = guid(`league:${name}`);
    const next = LEAGUES[displayOrder + 1];
    world.leagues[id] = {
      id,
      name,
      description: next ? `Finish among the first 3 to reach the ${next} League.` : 'The top of the game.',
      unlockedImageUrl: picture('league', name.toLowerCase()),
      lockedImageUrl: picture('league', `${name.toLowerCase()}-locked`),
      displayOrder,
      isStarterLeague: displayOrder === 0,
      promotionLeagueId: next ? guid(`league:${next}`) : EMPTY_GUID,
      maxPromotionRank: 3,
      minDemotionRank: 8,
      prizeList: [
        { startLeaderboardRank: 1, endLeaderboardRank: 1, prize: world.prizes[prizeId('$10 Gift Card')] },
        { startLeaderboardRank: 2, endLeaderboardRank: 3, prize: tokens(50, picture) },
      ],
    };
  });
  for (const displayName of BOOSTS) {
    const id = boostId(displayName);
    const imageUrl = picture('boost', displayName.toLowerCase().replace(' ', '-'));
    const usageType = BoostUsageTypeLocal.LimitedUses;
    world.boostOffers[id] = {
      boost: { id, displayName, imageUrl, usageType, isManualUse: true },
      userOwnedCount: 0,
      price: { amount: 5, currencyType: UserCurrencyTypeLocal.Tokens },
    };
  }
  playerIds.forEach((opponentUserId, i) => {
    // Each is challenged by a friend.
    const userId = playerIds[(i + 1) % playerIds.length] ?? '';
    const id = guid(`challenge:${opponentUserId}`);
    const multiplayerConfig = {
      multiplayerType: MultiplayerTypeLocal.Friend,
      holeCount: HoleCountEnumLocal.Two,
    };
    const { userDisplay } = world.users[userId] ?? {};
    world.matchRequests[id] = { id, userId, userDisplay, opponentUserId, multiplayerConfig };
  });
  LEAGUES.forEach((league, at) => {
    // The known players stand in the middle, where there is something to win and to lose.
    const known = playerIds.filter((_id, i) => (i + 1) % LEAGUES.length === at);
    const members = TROPHIES.slice(known.length).map((_score, i) => addRival(world, tools, at, i));
    members.splice(4, 0, ...known);
    members.forEach((userId, place) => {
      world.leagueStandings[userId] = { leagueId: guid(`league:${league}`), score: TROPHIES[place] ?? 0 };
    });
  });
}
