import { CourseAttributesLocal, CourseStatusEnum } from '@/domain/LocalEnums';
import type { CourseAggregate } from '@/domain/records/course';
import { playRules } from './playRules';

const rulesFor = (course: Partial<CourseAggregate>, plays = [0, 0], roles: string[] = [], userLevel = 1) =>
  playRules({
    course: { id: 'c', courseStatus: CourseStatusEnum.Open, ...course },
    metaData: { userTournamentPlayCount: plays[0], tournamentPlayLimit: plays[1] },
    roles,
    userLevel,
  });

test.each<[string, Partial<CourseAggregate>, number[], boolean, boolean]>([
  ['an open course', {}, [0, 0], true, true],
  ['a closed course', { courseStatus: CourseStatusEnum.Closed }, [0, 0], false, true],
  ['a course in maintenance', { isMaintenanceMode: true }, [0, 0], false, true],
  ['a locked course', { isLocked: true }, [0, 0], false, true],
  ['a course played to its limit', {}, [3, 3], false, true],
  ['a course above the level', { minimumLevelRequired: 2 }, [0, 0], false, false],
  ['a mere promotion', { courseAttributes: [CourseAttributesLocal.Promo] }, [0, 0], false, false],
])('%s', (_what, course, plays, forPlayers, forStaff) => {
  expect(rulesFor(course, plays).canPlay).toBe(forPlayers);
  expect(rulesFor(course, plays, ['Internal']).canPlay).toBe(forStaff);
});

test.each([
  [1, 3, 2],
  [3, 3, 0],
  [4, 3, 0],
  [1, 0, undefined],
  [1, -1, undefined],
  [1, 99_999, undefined],
])('%s plays of %s leave %s', (count, limit, left) => {
  expect(rulesFor({}, [count, limit]).playsLeft).toBe(left);
});
