import {
  HoleCountEnumLocal,
  MultiplayerTypeLocal,
  PrizeTypeLocal,
  UserCurrencyTypeLocal,
} from '@/domain/LocalEnums';
import type { MultiplayerPricingDTO } from '@/domain/records/multiplayer';
import type { Backend } from '../Backend';
import { record, texts } from '../server/input';
import type { MatchConfig } from '../world/leagues';
import { tokensOf } from '../world/wallet';

const TOKENS_PER_HOLE = 5;
export const TROPHIES_WON = 10;
export const TROPHIES_LOST = 3;

/** The kind of match that a client asks for. */
export function configOf(request: unknown): MatchConfig {
  const { holeCount, multiplayerType } = record(record(request).config);
  const { PvP, Friend, Special } = MultiplayerTypeLocal;
  const { Two, Four } = HoleCountEnumLocal;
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

export function priceOf(backend: Backend, request: unknown, userId: string) {
  const { world, clock } = backend;
  const { boostIdsToUse } = record(request);
  const boostOffers = Object.values(world.boostOffers);
  const chosen = boostOffers.filter(({ boost }) => boost && texts(boostIdsToUse).includes(boost.id));
  const boosts = chosen.reduce((sum, { price }) => sum + (price?.amount ?? 0), 0);
  const amount = configOf(request).holeCount * TOKENS_PER_HOLE + boosts;
  const balance = tokensOf(world, userId);
  const cooldown = world.matchCooldowns[userId];
  return {
    currencyTypeToBeConsumed: UserCurrencyTypeLocal.Tokens,
    currencyAmountToBeConsumed: amount,
    totalUserTokens: balance,
    totalUserCurrencyDisplayText: `You have ${balance} Tokens`,
    playCostDisplayText: `${amount} Tokens`,
    prizePoolDisplayText: 'Win real prizes!',
    prizes: [trophies(backend, TROPHIES_WON)],
    trophyDeduction: Math.min(TROPHIES_LOST, world.leagueStandings[userId]?.score ?? 0),
    boostOffers,
    automaticBoosts: [],
    ...(Date.parse(cooldown ?? '') > clock.now() && { multiplayerCooldown: { expiryDate: cooldown } }),
  } satisfies MultiplayerPricingDTO;
}
