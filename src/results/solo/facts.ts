import { CourseAttributesLocal, PrizeTypeLocal, UserPrizeSourceLocal } from '@/domain/LocalEnums';
import type { ResultScreenParams } from '@/domain/NavScreenKeys';
import { isNullOrEmptyGuid } from '@/domain/utils/validation';
import type { PointsRow } from '@/prizes/UnclaimedPrizesView';
import type { Player } from '../round/facts';
import type { SoloResults } from './SoloRound';

const { Tournament, InstantWin, PrizeDraw } = CourseAttributesLocal;

export function courseKindOf({ courseAttributes }: ResultScreenParams) {
  const isTournamentCourse = !!courseAttributes?.includes(Tournament);
  const hasInstantWins = courseAttributes?.some((one) => one === InstantWin || one === PrizeDraw);
  return { isTournamentCourse, isInstantWinCourse: !!hasInstantWins };
}

/** Staff see the course's tournament also after a round that did not count for it. */
export function tournamentIdOf(
  { tournamentId }: ResultScreenParams,
  { courseAggregateView }: SoloResults,
  player: Player,
) {
  if (tournamentId && !isNullOrEmptyGuid(tournamentId)) return tournamentId;
  if (!player?.userRoles?.includes('Internal')) return undefined;
  return courseAggregateView?.tournament?.details?.id;
}

/** The course that the player may now play with a ticket won in this round. */
export const ticketCourseIdOf = ({ prizes }: SoloResults) =>
  prizes?.find(
    ({ source, prizeAwarded }) =>
      source === UserPrizeSourceLocal.InstantWinPrize &&
      prizeAwarded?.prizeType === PrizeTypeLocal.CourseTicket,
  )?.prizeAwarded?.relatedId ?? undefined;

/** The round's points and its ball's bonus, as rows among the prizes. */
export function pointsRowsOf({ userRound }: SoloResults, isTournamentRound: boolean): PointsRow[] {
  const bonusForFirstRound = userRound?.hasAwardedFirstRoundBonus ? (userRound.amountAwarded ?? 0) : 0;
  const points = (userRound?.points ?? 0) + bonusForFirstRound;
  const ballBonus = (userRound?.results ?? []).reduce((sum, hole) => sum + (hole.ballColorBonus ?? 0), 0);
  return [
    ...(points && !isTournamentRound ? [{ points, bonusBall: false }] : []),
    ...(ballBonus ? [{ points: ballBonus, bonusBall: true }] : []),
  ];
}
