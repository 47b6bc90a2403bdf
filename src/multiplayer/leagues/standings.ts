import type { League, LeagueStanding } from '@/domain/records/league';
import { isNullOrEmptyGuid } from '@/domain/utils/validation';
import { getLeaderboardPrizeHeaderText } from '@/prizes/getLeaderboardPrizeHeaderText';
import { looksOf } from '@/ui/looksOf';
import { prizeNameOf } from './prizeWords';

/** What stands between a league's players. */
export const ZoneType = {
  Header: 'Header',
  Promotion: 'Promotion',
  Demotion: 'Demotion',
  Footer: 'Footer',
} as const;
export type ZoneType = keyof typeof ZoneType;

type StandingRow = {
  userId: string;
  username: string;
  userRank: number;
  userScore: number;
  badgeImageUrl?: string | null;
  userTextEffect?: string | null;
};

export type LeagueItem =
  | { kind: 'row'; key: string; row: StandingRow }
  | { kind: 'zone'; key: string; zone: ZoneType }
  | { kind: 'prize'; key: string; text: string };

type Standings = readonly LeagueStanding[] | null | undefined;

const rowOf = ({ userId, username, rank, score, userBadge, userDisplay }: LeagueStanding): StandingRow => ({
  userId: userId ?? '',
  username: username ?? '',
  userRank: rank ?? 0,
  userScore: score ?? 0,
  badgeImageUrl: userBadge?.badgeAwarded?.imageUrl,
  userTextEffect: looksOf(userDisplay).textEffectType,
});

const zone = (type: ZoneType, at: number | string = ''): LeagueItem => ({
  kind: 'zone',
  key: `${type}${at}`,
  zone: type,
});

/**
 * The players with a bar wherever a zone ends. Several who share the limit's rank each get one; where a tie has skipped
 * that rank, the bar stands where it would have been.
 */
function withZones(
  standings: Standings,
  league: League | null | undefined,
  { canRise, before }: { canRise: boolean; before?: (row: StandingRow, at: number) => LeagueItem[] },
): LeagueItem[] {
  const rows = (standings ?? []).map(rowOf);
  const lastUp = canRise ? league?.maxPromotionRank : undefined;
  const firstDown = league?.isStarterLeague ? undefined : league?.minDemotionRank;
  return rows.flatMap((row, at) => {
    const rank = row.userRank;
    const [above, below] = [rows[at - 1], rows[at + 1]];
    const falls =
      firstDown != null &&
      (rank === firstDown || (rank > firstDown && !!above && above.userRank < firstDown));
    const rises =
      lastUp != null && (rank === lastUp || (rank < lastUp && !!below && below.userRank > lastUp));
    const item: LeagueItem = {
      kind: 'row',
      key: isNullOrEmptyGuid(row.userId) ? `row${at}` : row.userId,
      row,
    };
    return [
      ...(before?.(row, at) ?? []),
      ...(falls ? [zone(ZoneType.Demotion, at)] : []),
      item,
      ...(rises ? [zone(ZoneType.Promotion, at)] : []),
    ];
  });
}

/** The league as its tab lists it. */
export function listLeague(standings: Standings, league: League | null | undefined): LeagueItem[] {
  if (!standings?.length) return [];
  const canRise = !isNullOrEmptyGuid(league?.promotionLeagueId);
  const items = withZones(standings, league, { canRise });
  const lastRank = standings.at(-1)?.rank ?? 0;
  // Few enough for all of them to rise. Who has no rank yet stands below the others.
  const isAllUp =
    canRise && league?.maxPromotionRank != null && lastRank > 0 && lastRank < league.maxPromotionRank;
  return [
    zone(ZoneType.Header),
    ...items,
    ...(isAllUp ? [zone(ZoneType.Promotion)] : []),
    zone(ZoneType.Footer),
  ];
}

/** The league as the results of a match list it: with what the places are worth. */
export function listLeagueWithPrizes(
  standings: Standings,
  league: League | null | undefined,
  prizeLabel: string,
): LeagueItem[] {
  const bands = league?.prizeList?.map((band) => ({
    ...band,
    prize: band.prize && { ...band.prize, name: prizeNameOf(band.prize) },
  }));
  return withZones(standings, league, {
    canRise: true,
    before(row, at) {
      const text = getLeaderboardPrizeHeaderText(bands, row.userRank - 1, prizeLabel);
      return text ? [{ kind: 'prize', key: `prize${at}`, text }] : [];
    },
  });
}

/** Whether anybody is low enough to fall. */
export const hasDemotion = (
  standings: readonly unknown[] | null | undefined,
  league: League | null | undefined,
) =>
  !league?.isStarterLeague &&
  league?.minDemotionRank != null &&
  (standings?.length ?? 0) >= league.minDemotionRank;
