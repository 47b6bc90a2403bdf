import { RESET } from 'jotai/utils';
import { appStore } from '@/domain/atoms/appStore';
import { holeViewModelListAtom, roundMetaDataAtom } from '@/domain/atoms/courses';
import { isStillPlayer } from '@/domain/atoms/isStillPlayer';
import { userIdAtom } from '@/domain/atoms/user';
import type { HoleViewModel, UserInstantWinViewModel } from '@/domain/records/course';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { answerOrder } from './answerOrder';
import { logRefusal } from './logRefusal';
import { RoundMetaDataAPI } from './RoundMetaDataAPI';

const log = new ZbqLogger('useGetRoundMetaData');
const begin = answerOrder();

/** When the next of these prizes can be won again; null while one can be won now. */
function findNextAvailability(instantWins: UserInstantWinViewModel[], serverTime: string) {
  if (instantWins.some(({ isAvailable }) => isAvailable)) return null;
  const now = Date.parse(serverTime);
  const dates = instantWins
    .flatMap(({ nextAvailabilityDate }) => nextAvailabilityDate ?? [])
    .filter((date) => Date.parse(date) - now >= 1000)
    .sort((a, b) => Date.parse(a) - Date.parse(b));
  return dates[0] ?? null;
}

/** The course whose holes are held, or on their way. */
let currentCourseId: string | undefined;

/** Holes of another course are forgotten, also those still on their way. Answers whether any course was left. */
export function turnRoundMetaDataTo(courseId: string) {
  if (currentCourseId === courseId) return false;
  resetRoundMetaData();
  currentCourseId = courseId;
  return true;
}

/** Loads the course's holes with the player's instant wins. Never rejects: without an answer the former list stays. */
export async function fetchRoundMetaData(userId: string, courseId: string): Promise<HoleViewModel[]> {
  const previous = appStore.get(holeViewModelListAtom);
  const player = appStore.get(userIdAtom);
  currentCourseId = courseId;
  const isNews = begin();
  try {
    const { data } = await RoundMetaDataAPI.GetByUserAndCourse(userId, courseId);
    if (!isStillPlayer(player)) return [];
    // The player may have opened another course meanwhile; the holes are still what the caller asked for.
    const isCurrent = currentCourseId === courseId && isNews();
    if (isCurrent) appStore.set(roundMetaDataAtom, data);
    if (!data?.holes) return previous;

    const holes = data.holes.map((hole) => {
      const userInstantWins = data.userInstantWins?.[hole.id] ?? [];
      const nextAvailableAbsUtc = findNextAvailability(userInstantWins, data.currentServerTime ?? '');
      return { ...hole, userInstantWins, nextAvailableAbsUtc };
    });
    holes.sort((a, b) => (a.holeNumber ?? 0) - (b.holeNumber ?? 0));
    if (isCurrent) appStore.set(holeViewModelListAtom, holes);
    return holes;
  } catch (error) {
    logRefusal(log, error);
    return previous;
  }
}

/** The course's holes; they are loaded first if that hasn't happened yet. */
export async function needHoles(courseId: string) {
  const isOther = turnRoundMetaDataTo(courseId);
  const held = appStore.get(holeViewModelListAtom);
  return held.length && !isOther ? held : fetchRoundMetaData(appStore.get(userIdAtom) ?? '', courseId);
}

export function resetRoundMetaData() {
  currentCourseId = undefined;
  appStore.set(holeViewModelListAtom, RESET);
  appStore.set(roundMetaDataAtom, RESET);
}

const loader = { fetchRoundMetaData, resetRoundMetaData };
export const useGetRoundMetaData = () => loader;
