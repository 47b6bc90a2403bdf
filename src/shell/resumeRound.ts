import { appStore } from '@/domain/atoms/appStore';
import { holeViewModelListAtom } from '@/domain/atoms/courses';
import { perPlayerAtom } from '@/domain/atoms/perPlayerAtom';
import { AppName, MultiplayerMatchStatusLocal, RoundTypeLocal } from '@/domain/LocalEnums';
import type { GameScreenV3Params, WatchLiveScreenParams } from '@/domain/NavScreenKeys';
import type { MultiplayerMatchDTO } from '@/domain/records/multiplayer';
import type { RoundAggregate } from '@/domain/records/round';
import { timeout } from '@/domain/utils/timeout';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { crashReports } from '@/platform/crashReports';
import { CoursesAPI } from '@/services/CoursesAPI';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { MultiplayerMatchesAPI } from '@/services/MultiplayerMatchesAPI';
import { RoundAggregateAPI } from '@/services/RoundAggregateAPI';
import { isPlainRefusal, isRefusal } from '@/services/rest';
import { fetchRoundMetaData } from '@/services/useGetRoundMetaData';
import type { DeepLinkObj } from './CommonRootContext';
import { getCourseAggregateByCourseId } from './startup/deepLinks';

const log = new ZbqLogger('AuthLoadingFC');

/** A solo round goes on without its course and holes rather than keep the player from the green. */
const DETAILS_PATIENCE_MS = 6500;
const ROUND_PATIENCE_MS = 7000;
const LOOK_EVERY_MS = 1000;

/** Whether a round or a match that was asked for may be running without its player. */
export const isRoundInDoubtAtom = perPlayerAtom(false);

/** Null if there is none, undefined if nobody could tell. */
async function lookUp<T>(
  request: Promise<{ data: T }>,
  isNone: (error: unknown) => boolean,
  patienceMs?: number,
) {
  try {
    return (await inTime(request, patienceMs)).data ?? null;
  } catch (error) {
    if (isNone(error)) return null;
    log.error(errorRecord(error));
    return undefined;
  }
}

const isNotFound = (error: unknown) => isRefusal(error) && error.status === 404;

/** The player's round; null if there is none, undefined if nobody could tell. */
export const lookUpRound = (userId: string, patienceMs?: number) =>
  lookUp(RoundAggregateAPI.get(userId), isNotFound, patienceMs);

/** The match that this round belongs to, also when it is over; else like `lookUpRound`. */
export const lookUpMatch = (roundId: string) =>
  lookUp(MultiplayerMatchesAPI.getMultiplayerMatchesByRoundId(roundId), isPlainRefusal);

/** Like `lookUpRound`, but nobody can tell only after a while without an answer. */
export async function getActiveRound(userId: string) {
  const began = Date.now();
  let round = await lookUpRound(userId);
  while (round === undefined && Date.now() - began < ROUND_PATIENCE_MS) {
    await timeout(LOOK_EVERY_MS);
    round = await lookUpRound(userId);
  }
  return round;
}

/** A solo round of this app on that course, or on one that the backend doesn't name. */
export function isRoundOf(courseId: string | undefined, { round }: RoundAggregate) {
  const isSolo = round?.roundType !== RoundTypeLocal.Multiplayer;
  const isOurs = (round?.appName ?? AppName.VurezoVozo) === AppName.VurezoVozo;
  return isSolo && isOurs && !!courseId && (round?.courseId ?? courseId) === courseId;
}

/** Others play before the player, whose round waits. */
export const isInQueue = ({ robotPlayer, holeQueue }: RoundAggregate) =>
  !robotPlayer?.isReady && (holeQueue?.estimatedQueuePosition ?? 0) > 1;

type SoloRound = GameScreenV3Params & Pick<WatchLiveScreenParams, 'userProgressionStats'>;

/** Where a solo round goes on: in the live view, if there is one, while others play; else in the game. */
export function placeOfSolo({ userProgressionStats, ...game }: SoloRound, hasLiveView: boolean): DeepLinkObj {
  const { roundAggregate, courseAggregateView, isGlobalWatchCam } = game;
  if (!hasLiveView || !isInQueue(roundAggregate)) return { screen: 'GameScreenV3', params: game };
  const params = {
    courseAggregateView,
    userProgressionStats,
    isInGame: true,
    roundAggregate,
    isGlobalWatchCam,
  };
  return { screen: 'WatchLiveScreen', params };
}

const dataOrNothing = async <T>(request: Promise<{ data: T }>) => {
  try {
    return (await request).data ?? undefined;
  } catch (error) {
    log.error('resuming a round lacks something', errorRecord(error));
    return undefined;
  }
};

async function resumeSolo(roundAggregate: RoundAggregate, userId: string): Promise<DeepLinkObj> {
  const holesBefore = appStore.get(holeViewModelListAtom);
  const courseId = roundAggregate.round?.courseId;
  const [course, holes, courseAggregateView] = courseId
    ? await Promise.all([
        dataOrNothing(inTime(CoursesAPI.get(courseId), DETAILS_PATIENCE_MS)),
        inTime(fetchRoundMetaData(userId, courseId), DETAILS_PATIENCE_MS).catch(() => holesBefore),
        isInQueue(roundAggregate) ? getCourseAggregateByCourseId(courseId) : undefined,
      ])
    : [undefined, holesBefore, undefined];

  const courses = course ? [course] : [];
  const game = {
    roundAggregate,
    isResumingRound: true,
    courses,
    matchHoleMetaData: holes,
    courseAggregateView,
  };
  return placeOfSolo(game, !!courseAggregateView);
}

export function listOpponents(
  { orderedUserDisplays, userProgressionLevelNumberDict }: MultiplayerMatchDTO,
  userId: string,
) {
  return (orderedUserDisplays ?? [])
    .filter(({ id }) => id !== userId)
    .map((userDisplay) => ({
      userDisplay,
      level: userProgressionLevelNumberDict?.[userDisplay.id ?? ''] ?? 1,
    }));
}

const { FindingOpponents, WaitingForHoles, Queued, Playing } = MultiplayerMatchStatusLocal;
const BEFORE_THE_MATCH: readonly (number | null | undefined)[] = [FindingOpponents, WaitingForHoles, Queued];

async function resumeMatch(roundAggregate: RoundAggregate, userId: string): Promise<DeepLinkObj | undefined> {
  const match = await lookUpMatch(roundAggregate.round?.id ?? '');
  if (!match) return undefined;
  if (BEFORE_THE_MATCH.includes(match.status)) {
    return { screen: 'MatchmakingScreen', params: { activeMultiplayerMatch: match } };
  }
  const holes = match.orderedHoleMetadatas ?? [];
  // Also between two turns, when nobody stands at the robot: the game waits there for what comes.
  if (match.status !== Playing || !holes.length) return undefined;
  return {
    screen: 'GameScreenV3',
    params: {
      roundAggregate,
      isResumingRound: true,
      courses: match.orderedCourses ?? [],
      matchHoleMetaData: holes,
      opponentPlayersIconInfo: listOpponents(match, userId),
    },
  };
}

/** A round of the sibling app is played there and blocks this one. */
export const isOfSiblingApp = ({ round }: RoundAggregate) =>
  round?.appName === AppName.Quorvi && round.roundType !== RoundTypeLocal.Multiplayer;

export function reportSiblingRound({ round }: RoundAggregate, userId: string) {
  const name = 'vurezovozo-QV-round-resumed';
  crashReports.notify(new Error(name), {
    context: name,
    severity: 'error',
    metadata: { errorData: { roundId: round?.id, userId } },
  });
}

/** The screen on which an active round goes on, if it can. */
export async function resumeRound(roundAggregate: RoundAggregate, userId: string) {
  const { roundType, appName } = roundAggregate.round ?? {};
  if (roundType === RoundTypeLocal.Multiplayer) return resumeMatch(roundAggregate, userId);
  if (roundType === RoundTypeLocal.Solo && appName === AppName.VurezoVozo) {
    return resumeSolo(roundAggregate, userId);
  }
  return undefined;
}
