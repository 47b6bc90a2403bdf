import { CourseAttributesLocal, CourseStatusEnum } from '@/domain/LocalEnums';
import type { CourseAggregate, RoundMetaData } from '@/domain/records/course';
import { UserIsInRole } from '@/domain/utils/validation';
import { isLevelMet } from './courseLocks';

const NO_LIMIT = 99_999;

type Facts = {
  course: CourseAggregate;
  metaData: RoundMetaData | null;
  roles: readonly string[];
  userLevel: number;
};

/** What stands between this player and a round on the course. Staff pass everything but the level. */
export function playRules({ course, metaData, roles, userLevel }: Facts) {
  const isStaff = UserIsInRole('Internal', roles);
  const isShown =
    course.courseStatus === CourseStatusEnum.Open ||
    (course.courseStatus === CourseStatusEnum.Closed && isStaff);
  const isPromo = !!course.courseAttributes?.includes(CourseAttributesLocal.Promo);

  const playCount = metaData?.userTournamentPlayCount ?? 0;
  const playLimit = metaData?.tournamentPlayLimit ?? 0;
  const hasReachedPlayLimit = playLimit > 0 && playCount >= playLimit;
  const playsLeft = playLimit > 0 && playLimit !== NO_LIMIT ? Math.max(0, playLimit - playCount) : undefined;

  const isBarred = !isStaff && (!!course.isMaintenanceMode || hasReachedPlayLimit || !!course.isLocked);
  const hasLevel = isLevelMet(course, userLevel);
  return {
    isStaff,
    isShown,
    isPromo,
    playLimit,
    playsLeft,
    hasReachedPlayLimit,
    isBarred,
    hasLevel,
    canPlay: isShown && !isPromo && !isBarred && hasLevel,
  };
}

export type PlayRules = ReturnType<typeof playRules>;
