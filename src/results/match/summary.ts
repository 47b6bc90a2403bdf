import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { CompletedMultiplayerSummaryDTO } from '@/domain/records/multiplayer';
import type { Prize } from '@/domain/records/prize';

export type HoleResult = {
  displayName?: string | null;
  /** Missing for a player who didn't play the hole. */
  userScore?: number;
  opponentScore?: number;
};
export type PrizeDict = CompletedMultiplayerSummaryDTO['userIdsAndPrizesDict'];

/** Both players' scores, hole by hole. */
export function holeResultsOf(summary: CompletedMultiplayerSummaryDTO, userId: string | undefined) {
  const opponentId = summary.userIds?.find((id) => id !== userId);
  const scoreOf = (player: string | undefined, holeId: string | null | undefined) =>
    summary.holeResults?.find((result) => result.userId === player && result.holeId === holeId)?.score ??
    undefined;
  return (summary.holes ?? []).map(
    ({ id, displayName }): HoleResult => ({
      displayName,
      userScore: scoreOf(userId, id),
      opponentScore: scoreOf(opponentId, id),
    }),
  );
}

/** The winner; both players or nobody after a draw, and nobody before the backend has ranked them. */
export const firstPlacesOf = ({ userIdsAndRanksDict }: CompletedMultiplayerSummaryDTO) =>
  Object.entries(userIdsAndRanksDict ?? {}).flatMap(([userId, rank]) => (rank === 1 ? userId : []));

const isNumber = (score: number | undefined) => typeof score === 'number';

/** Missing for a player who played no hole at all. */
export function totalOf(scores: readonly (number | undefined)[]) {
  return scores.some(isNumber) ? scores.reduce<number>((sum, score) => sum + (score ?? 0), 0) : undefined;
}

const isTrophies = ({ prizeType }: Prize) => prizeType === PrizeTypeLocal.Trophies;

export const getTrophyPrizeById = (prizes: PrizeDict, userId: string | null | undefined) =>
  userId ? prizes?.[userId]?.find(isTrophies) : undefined;

/** A loss, and a single trophy, are not worth a tile. */
export const prizesToList = (prizes: readonly Prize[]) =>
  prizes.filter((prize) => !isTrophies(prize) || (prize.amount ?? 0) > 1);
