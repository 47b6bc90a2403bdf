import { FlashList } from '@shopify/flash-list';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { appStore } from '@/domain/atoms/appStore';
import { freePlayReplenishStatusAtom, successfulPurchaseAtom } from '@/domain/atoms/store';
import { userAtom } from '@/domain/atoms/user';
import { HubConnectionManager } from '@/realtime/HubConnectionManager';
import { StorageHelper } from '@/services/storage';
import { startLiveBackend } from '../../test/liveBackend';
import { openScreen } from '../../test/openScreen';
import { until } from '../../test/until';
import { CourseSelectScreen } from './CourseSelectScreen';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
const manager = HubConnectionManager.getInstance();
const patience = { timeout: 20_000 };

beforeAll(async () => {
  live = await startLiveBackend();
});
afterAll(() => live.stop());
beforeEach(() => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  live.backend.reset();
  StorageHelper.clearPersistedCourseTabId();
  appStore.set(userAtom, { id: live.userId });
  appStore.set(successfulPurchaseAtom, undefined);
});
afterEach(async () => {
  await manager.stopAllConnections();
  jest.restoreAllMocks();
});

const tabIds = () => Object.keys(live.backend.world.courseTabs);
const open = (courseTabId?: string) =>
  openScreen('CourseSelect', CourseSelectScreen, ['CourseDetail', 'IAPScreen'], { courseTabId });
const pressTab = (name: string) => fireEvent.press(screen.getByRole('tab', { name }));
const findCourse = (name: string) => screen.findByRole('button', { name }, patience);

/** The pages asked for, as "tab start count", the tab by its place. */
const pagesAsked = () =>
  live.backend.log.since(0).flatMap((entry) => {
    if (entry.kind !== 'rest' || !entry.path.startsWith('/courses-aggregate/v3')) return [];
    const query = new URL(entry.path, 'http://x').searchParams;
    const place = tabIds().indexOf(query.get('tabId') ?? '');
    return `${place} ${query.get('startIndex')} ${query.get('numCourses')}`;
  });
const refusePages = (rule: object) =>
  live.backend.rules.add({ method: 'GET', path: 'courses-aggregate/v3', ...rule });

function fillFirstTab(count: number) {
  const { courses, courseTabs } = live.backend.world;
  const [model] = Object.values(courses);
  const courseIds = Array.from({ length: count }, (_, i) => `course-${i}`);
  for (const [i, id] of courseIds.entries())
    courses[id] = { ...model, id, displayName: `Green ${i + 1}`, displaySortOrder: i + 1 };
  Object.assign(courseTabs[tabIds()[0] ?? ''] ?? {}, { courseIds });
}
const firstList = () => screen.UNSAFE_queryAllByType(FlashList)[0]?.props;
const countShown = () => firstList()?.data?.length;
const reachEnd = () => {
  act(() => firstList()?.onEndReached());
};
/** The list reports its end until something comes of it. */
const stayAtEnd = (isDone: () => boolean, what: string) =>
  until(() => {
    reachEnd();
    return isDone();
  }, what);
const pull = () => act(() => firstList()?.refreshControl.props.onRefresh());

test('pages follow one another; one that fails leaves the list, and a pull brings back all that was reached', async () => {
  fillFirstTab(67);
  await open();
  await until(() => countShown() === 40, 'the first page');
  await stayAtEnd(() => pagesAsked().length === 2, 'the next page is asked for');
  await until(() => countShown() === 60, 'the next page');

  refusePages({ times: 1, status: 500 });
  await stayAtEnd(() => pagesAsked().length === 3, 'a page is refused');
  // While one is under way, no other is asked for.
  await stayAtEnd(() => countShown() === 67, 'the refused page came after all');
  reachEnd();
  pull();
  await until(() => pagesAsked().length === 5, 'the list is asked for anew');
  expect(pagesAsked()).toEqual(['0 0 40', '0 40 20', '0 60 20', '0 60 20', '0 0 80']);
  expect(countShown()).toBe(67);
});

test('an entry without its course leaves the others, and the next page', async () => {
  fillFirstTab(50);
  const { courses, courseTabs } = live.backend.world;
  const { courseIds = [] } = courseTabs[tabIds()[0] ?? ''] ?? {};
  const page = courseIds.slice(0, 40).map((id, i) => (i === 3 ? { course: null } : { course: courses[id] }));
  refusePages({ times: 1, body: { courses: page, nextPageIndex: 40 } });
  await open();
  await until(() => countShown() === 39, 'the first page');
  await stayAtEnd(() => countShown() === 49, 'the next page');
});

test('a first page that was cut short by going elsewhere is loaded when its tab is shown again', async () => {
  const [featured, tournaments] = tabIds();
  refusePages({ path: `tabId=${featured}`, hold: true });
  const { go, back } = await open();
  await until(() => screen.queryAllByText('Loading courses...').length, 'it loads');
  pressTab('Practice');
  await findCourse('Backyard Green');
  live.backend.rules.clear();
  pressTab('Featured');
  await findCourse('Sunny Meadow');

  refusePages({ path: `tabId=${tournaments}`, hold: true });
  pressTab('Tournaments');
  go('IAPScreen');
  live.backend.rules.clear();
  back();
  await findCourse('Champions Hill');
  expect(screen.queryAllByText('Loading courses...')).toEqual([]);
});

test('only the tab where the player stays sends counts, also after the connection was lost', async () => {
  await open();
  const groups = () =>
    live.calls('connection').filter(([method]) => String(method).includes('CourseTabIdGroup'));
  await findCourse('Sunny Meadow');
  for (const name of ['Tournaments', 'Practice', 'Featured', 'Tournaments']) pressTab(name);
  const [, tournaments] = tabIds();
  const join = ['ClientJoinCourseTabIdGroup', tournaments];
  await until(() => groups().length === 1, 'a group is joined');
  expect(groups()).toEqual([join]);
  expect(await screen.findByText(/^2 Playing/, undefined, patience)).toBeTruthy();

  for (const client of live.backend.hubs.connection.clients) client.drop();
  await until(() => groups().length === 2, 'it is joined again');
  expect(groups()).toEqual([join, join]);
});

test.each([200, 500])(
  'a purchase reloads the list and is then done with (the backend answers %s)',
  async (status) => {
    const { go, back } = await open();
    await findCourse('Sunny Meadow');
    if (status !== 200) refusePages({ times: 1, status });
    go('IAPScreen');
    act(() =>
      appStore.set(successfulPurchaseAtom, {
        productId: 'pack',
        quantity: 1,
        productName: 'Pack',
        productType: 1,
      }),
    );
    back();
    await until(() => !appStore.get(successfulPurchaseAtom), 'the purchase is done with');
    expect(pagesAsked()).toEqual(['0 0 40', '0 0 40']);
  },
);

test('who comes from a round sees the free plays that it left', async () => {
  appStore.set(freePlayReplenishStatusAtom, { currentFreePlaysCount: 5, freeplayCapacity: 5 });
  Object.assign(live.backend.world.freePlays[live.userId] ?? {}, { currentFreePlaysCount: 0 });
  await open();
  const left = () => appStore.get(freePlayReplenishStatusAtom)?.currentFreePlaysCount;
  await until(() => left() === 0, 'they are asked for');
});

test('without tabs the player can try again; the tab remembered last opens, once', async () => {
  const practice = tabIds()[2] ?? '';
  StorageHelper.setPersistedCourseTabId(practice);
  live.backend.rules.add({ method: 'GET', path: 'course-tabs', times: 1, status: 500 });
  await open();
  fireEvent.press(await screen.findByRole('button', { name: 'Retry' }, patience));
  await findCourse('Backyard Green');
  expect(StorageHelper.retrievePersistedCourseTabId()).toBeUndefined();
});

test('a list that failed says so, and comes with another try', async () => {
  refusePages({ times: 1, status: 500 });
  await open();
  fireEvent.press(await screen.findByText('Try again', undefined, patience));
  await until(() => countShown() > 0, 'the courses');
});
