import { appStore } from '@/domain/atoms/appStore';
import { signedInUserIdAtom } from '@/domain/atoms/user';
import type { CourseAggregateView } from '@/domain/records/course';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { CourseAggregateAPI } from '@/services/CourseAggregateAPI';
import { errorRecord } from '@/services/errorRecord';
import type { DeepLinkObj } from '../CommonRootContext';

const log = new ZbqLogger('AuthLoadingFC');

let pending = '';
let owner: string | undefined;

/** The link that opened the app, or was tapped while it ran, until it is followed. */
export const pendingDeepLink = {
  record(url: string) {
    pending = url;
    owner = appStore.get(signedInUserIdAtom);
  },
  /** Who signs in first has the link, which may have to wait for another start, and nobody after them. */
  signedIn(userId: string) {
    if (owner && owner !== userId) pending = '';
    owner = userId;
  },
  /** Gives it away, so that it is followed once, even if its target can't be loaded. */
  take() {
    const url = pending;
    pending = '';
    return url;
  },
};

/** The key's last value that isn't empty, as it stands in the link. */
export function getParameterFromUrl(url: string, key: string) {
  const start = `${key}=`;
  for (let at = url.lastIndexOf(start); at > 0; at = url.lastIndexOf(start, at - 1)) {
    if (!'?&'.includes(url.charAt(at - 1))) continue;
    const from = at + start.length;
    const end = url.indexOf('&', from);
    const value = url.slice(from, end < 0 ? undefined : end);
    if (value) return value;
  }
  return '';
}

export async function getCourseAggregateByCourseId(
  courseId: string,
): Promise<CourseAggregateView | undefined> {
  try {
    const { data } = await CourseAggregateAPI.getByCourseId(courseId);
    // What is no course leads nowhere.
    return data?.course?.id ? data : undefined;
  } catch (error) {
    log.error('getting the course failed', errorRecord(error));
    return undefined;
  }
}

/** The screen that a link asks for, if it is one that links may open. */
export async function readDeepLink(url: string): Promise<DeepLinkObj | undefined> {
  const read = (key: string) => getParameterFromUrl(url, key);
  const screen = read('screen');
  const param = read('param');

  if (screen === 'CourseDetail' || screen === 'WatchLiveScreen') {
    const courseAggregateView = param ? await getCourseAggregateByCourseId(param) : undefined;
    if (!courseAggregateView) return undefined;
    if (screen === 'WatchLiveScreen') {
      return { screen, params: { courseAggregateView, isInGame: false, roundAggregate: undefined } };
    }
    const showPlayModal = read('param2') === 'showPlayModal';
    return {
      screen,
      params: { isFromResultScreen: false, showPlayModal, isDeepLink: true, courseAggregateView },
    };
  }

  const courseTabId = read('courseTabId');
  if (courseTabId) return { screen: 'CourseSelect', params: { courseTabId } };

  const eventPromoId = read('eventPromoId');
  const showIAP = param === 'showIAP';
  if (eventPromoId || showIAP) return { screen: 'ModeSelectScreen', params: { showIAP, eventPromoId } };

  switch (screen) {
    case 'UnclaimedPrizes':
      return { screen: 'PrizesTab', params: { isDeepLink: true } };
    case 'WinScreen':
      return { screen: 'WinTab', params: { prizeDrawId: read('prizeDrawId') } };
    case 'MultiplayerOptionsScreen':
      return { screen };
    default:
      return undefined;
  }
}
