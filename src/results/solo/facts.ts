import { CourseAttributesLocal, PrizeTypeLocal, UserPrizeSourceLocal } from '@/domain/LocalEnums';
import type { ResultScreenParams } from '@/domain/NavScreenKeys';
import type { UserDTO } from '@/domain/records/user';
import { isNullOrEmptyGuid } from '@/domain/utils/validation';
import type { PointsRow } from '@/prizes/UnclaimedPrizesView';
import type { Results } from './Visit';

const { Tournament, InstantWin, PrizeDraw } = CourseAttributesLocal;

type Player = UserDTO | null | undefined;

export function courseKindOf({ courseAttributes }: ResultScreenParams) {
  const isTournamentCourse = !!courseAttributes?.includes(Tournament);
  const hasInstantWins = courseAttributes?.some((one) => one === InstantWin || one === PrizeDraw);
  return { isTournamentCourse, isInstantWinCourse: !!hasInstantWins };
}

/** Staff see the course's tournament also after a round that did not count for it. */
export function tournamentIdOf(
  { tournamentId }: ResultScreenParams,
  { courseAggregateView }: Results,
  player: Player,
) {
  if (tournamentId && !isNullOrEmptyGuid(tournamentId)) return tournamentId;
  if (!player?.userRoles?.includes('Internal')) return undefined;
  return courseAggregateView?.tournament?.details?.id;
}

export const isGuest = (player: Player) => !player?.hasSelectedUsername;

export const unclaimedOf = ({ prizes }: Results) => prizes.filter(({ isClaimed }) => !isClaimed);

export const ticketsOf = ({ prizes }: Results) =>
  prizes.filter(({ prizeAwarded }) => prizeAwarded?.prizeType === PrizeTypeLocal.PrizeDrawTicket);

/** The course that the player may now play with a ticket won in this round. */
export const ticketCourseIdOf = ({ prizes }: Results) =>
  prizes.find(
    ({ source, prizeAwarded }) =>
      source === UserPrizeSourceLocal.InstantWinPrize &&
      prizeAwarded?.prizeType === PrizeTypeLocal.CourseTicket,
  )?.prizeAwarded?.relatedId ?? undefined;

/** The round's points and its ball's bonus, as rows among the prizes. */
export function pointsRowsOf({ userRound }: Results, isTournamentRound: boolean): PointsRow[] {
  const bonusForFirstRound = userRound?.hasAwardedFirstRoundBonus ? (userRound.amountAwarded ?? 0) : 0;
  const points = (userRound?.points ?? 0) + bonusForFirstRound;
  const ballBonus = (userRound?.results ?? []).reduce((sum, hole) => sum + (hole.ballColorBonus ?? 0), 0);
  return [
    ...(points && !isTournamentRound ? [{ points, bonusBall: false }] : []),
    ...(ballBonus ? [{ points: ballBonus, bonusBall: true }] : []),
  ];
}
