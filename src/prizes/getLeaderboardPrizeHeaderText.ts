import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { PrizeBand } from '@/domain/records/prize';
import { getNumberWithOrdinal } from '@/domain/utils/numbers';

/** Other prizes are worth naming alone; of these the player asks who gets them. */
const typesWithRange: readonly unknown[] = [
  PrizeTypeLocal.Points,
  PrizeTypeLocal.PrizeDrawTicket,
  PrizeTypeLocal.PrizeBox,
];

/** The heading over a board's row when a prize band begins there. `position` counts from 0. */
export function getLeaderboardPrizeHeaderText(
  prizes: readonly PrizeBand[] | null | undefined,
  position: number,
  label: string,
) {
  const band = prizes?.find(({ startLeaderboardRank }) => startLeaderboardRank === position + 1);
  if (!band) return undefined;
  const { prize, endLeaderboardRank: last } = band;
  if (!typesWithRange.includes(prize?.prizeType)) return prize?.name || undefined;

  const places = [position + 1, last ?? position + 1].map(getNumberWithOrdinal);
  return `${label} (${[...new Set(places)].join(' - ')}) - ${prize?.name ?? 0}`;
}

/** A board's rows with the headings of its prize bands between them, and where those are. */
export function withPrizeBands<Row>(
  rows: readonly Row[],
  prizes: readonly PrizeBand[] | null | undefined,
  label: string,
) {
  const entries: (Row | string)[] = [];
  const headings: number[] = [];
  rows.forEach((row, position) => {
    const heading = getLeaderboardPrizeHeaderText(prizes, position, label);
    if (heading) headings.push(entries.push(heading) - 1);
    entries.push(row);
  });
  return { entries, headings };
}
