import type { CourseAggregate, CourseTab } from '@/domain/records/course';

type World = { control<T>(path: string, body?: unknown, method?: string): Promise<T> };

/** Fills the first tab with this many courses, each with a picture of its own; answers with their ids. */
export async function fillFirstTab({ control }: World, count: number) {
  const { courses, courseTabs } = await control<{
    courses: Record<string, CourseAggregate>;
    courseTabs: Record<string, CourseTab>;
  }>('state');
  const [tabId = ''] = Object.keys(courseTabs);
  const models = Object.values(courses);
  const many = Array.from({ length: count }, (_, i) => {
    const course = models[i % models.length];
    const picture = course?.profileImageUrl?.replace(/[^/]+$/, `green-${i}.png`);
    const id = `course-${i}`;
    return {
      ...course,
      id,
      displayName: `Green ${i + 1}`,
      displaySortOrder: i + 1,
      profileImageUrl: picture,
    };
  });
  const courseIds = many.map(({ id }) => id);
  await control(
    'state',
    {
      courses: Object.fromEntries(many.map((course) => [course.id, course])),
      courseTabs: { [tabId]: { courseIds } },
    },
    'PATCH',
  );
  return courseIds;
}
