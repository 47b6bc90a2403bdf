/*
 * Works out what a match costs a player and how many trophies ride on it. priceOf combines the
 * request, the offers, the inventory and the token balance into one answer, while spendBoosts
 * takes the uses away once settleMatch settles the match. Both find boosts through usableBoosts,
 * so a boost that counts as owned in a price is one that can be spent.
 */
import {
  HoleCountEnumLocal,
  MultiplayerTypeLocal,
  PrizeTypeLocal,
  UserCurrencyTypeLocal,
} from '@/domain/LocalEnums';
import type { MultiplayerPricingDTO } from '@/domain/records/multiplayer';
import { ServerTextKey } from '@/domain/ServerTextKey';
import type { Backend } from '../Backend';
import { record, texts } from '../server/input';
import { isPast } from '../world/boards';
import { boostId, type MatchConfig } from '../world/leagues';
import { inventoryOf, tokensOf } from '../world/wallet';

const TOKENS_PER_HOLE = 5;
const TROPHIES_WON = 10;
const TROPHIES_LOST = 3;

/** The kind of match that a client asks for. */
export function configOf(request: unknown): MatchConfig {
  const { holeCount, multiplayerType } = record(record(request).config);
  const { PvP, Friend, Special } = MultiplayerTypeLocal;
  const { Two, Four } = HoleCountEnumLocal;
  // Anything but Four becomes Two, and an unknown type becomes PvP, so a match always has a config
  // that can be priced.
  return {
    holeCount: holeCount === Four ? Four : Two,
    multiplayerType: [Friend, Special].find((type) => type === multiplayerType) ?? PvP,
  };
}

export const trophies = ({ picture }: Backend, amount: number) => ({
  name: 'Trophies',
  realName: 'Trophies',
  displayName: `${amount} Trophies`,
  prizeType: PrizeTypeLocal.Trophies,
  amount,
  imageUrl: picture('prize', 'trophy'),
});

export const boostIdsOf = (request: unknown) => texts(record(request).boostIdsToUse);

const usableBoosts = ({ world, clock }: Backend, userId: string, boostId: string | undefined) =>
  inventoryOf(world, userId).boosts.filter(
    ({ boost, endDate, remainingUses }) =>
      boost?.id === boostId && remainingUses && !isPast(endDate, clock.now()),
  );

/** One that was bought for the match was never put into the inventory. */
export function spendBoosts(backend: Backend, userId: string, boostIds: readonly string[]) {
  // Looks each id up anew, so an id listed twice takes two uses; with one use left, the second
  // lookup finds nothing and is skipped.
  for (const id of boostIds) {
    const [held] = usableBoosts(backend, userId, id);
    if (!held) continue;
    held.remainingUses = (held.remainingUses ?? 0) - 1;
    const inventory = inventoryOf(backend.world, userId);
    // Compares objects rather than ids, so another entry of the same boost stays.
    if (!held.remainingUses) inventory.boosts = inventory.boosts.filter((one) => one !== held);
  }
}

/** The trophies that a match brings or takes; nobody can lose more than there are. */
export function stakesOf({ world }: Backend, userId: string, boostIds: readonly string[]) {
  // A player without a standing holds 0 and has nothing to lose; with a score of 2 the loss is
  // min(3, 2) = 2.
  const held = world.leagueStandings[userId]?.score ?? 0;
  return {
    won: TROPHIES_WON * (boostIds.includes(boostId('Double Trophies')) ? 2 : 1),
    lost: boostIds.includes(boostId('Trophy Shield')) ? 0 : Math.min(TROPHIES_LOST, held),
  };
}

export function priceOf(backend: Backend, request: unknown, userId: string) {
  const { world, clock } = backend;
  const boostIds = boostIdsOf(request);
  const boostOffers = Object.values(world.boostOffers).map((offer) => {
    // A boost can lie in several entries: one with 2 uses and one with 1 count as 3 owned.
    const uses = usableBoosts(backend, userId, offer.boost?.id);
    return {
      ...offer,
      userOwnedCount: uses.reduce((sum, { remainingUses }) => sum + (remainingUses ?? 0), 0),
    };
  });
  // A boost that is still owned costs nothing more, and an id repeated in the request does not
  // charge its offer twice.
  const toBuy = boostOffers.filter(
    ({ boost, userOwnedCount }) => boost && boostIds.includes(boost.id) && !userOwnedCount,
  );
  const boosts = toBuy.reduce((sum, { price }) => sum + (price?.amount ?? 0), 0);
  const { won, lost } = stakesOf(backend, userId, boostIds);
  // Boosts are charged per match, not per hole: a hole count of 4 and a boost of 30 make 4 * 5 +
  // 30 = 50.
  const amount = configOf(request).holeCount * TOKENS_PER_HOLE + boosts;
  const balance = tokensOf(world, userId);
  const language = world.users[userId]?.languageCode === 'de' ? 'de' : 'en';
  // The answer has a multiplayerCooldown only while this date lies ahead; spreading false adds no
  // key.
  const cooldown = world.matchCooldowns[userId];
  return {
    currencyTypeToBeConsumed: UserCurrencyTypeLocal.Tokens,
    currencyAmountToBeConsumed: amount,
    totalUserTokens: balance,
    totalUserCurrencyDisplayText: `${world.texts[language]?.[ServerTextKey.BALANCE]}: ${balance.toLocaleString(language)} Tokens`,
    playCostDisplayText: `${amount} Tokens`,
    prizes: [trophies(backend, won)],
    trophyDeduction: lost,
    boostOffers,
    automaticBoosts: [],
    ...(Date.parse(cooldown ?? '') > clock.now() && { multiplayerCooldown: { expiryDate: cooldown } }),
  } satisfies MultiplayerPricingDTO;
}
