import { RobotViewerTypeLocal } from '@/domain/LocalEnums';
import type { RoundAggregate } from '@/domain/records/round';
import { lookUpRound } from './resumeRound';

type Told = Pick<RoundAggregate, 'id' | 'updatedDate'>;

/**
 * What is told of a round crosses with what was told before, and a former round is still heard of while the next one
 * runs. So whatever comes, by a hub or as an answer, is judged here before it counts. A repeat is news: it may be the
 * first that is heard since the player was away.
 */
export function judgeRound(known: Told | null | undefined, told: Told): 'news' | 'old' | 'other' {
  if (!known) return 'news';
  if (known.id !== told.id) return 'other';
  // Without a date it was made just now.
  const isOld = Date.parse(told.updatedDate ?? '') < Date.parse(known.updatedDate ?? '');
  return isOld ? 'old' : 'news';
}

/** Somebody else's turn at the robot is the player's to watch. */
export const isWatching = (round: RoundAggregate | undefined) =>
  !!round?.robotViewers?.some(({ robotViewerType }) => robotViewerType === RobotViewerTypeLocal.Spectating);

/**
 * An end that names no round may be that of the round before. Whether this one is over; undefined if nobody could tell,
 * so that the question has to be asked again.
 */
export async function isRoundOver(roundId: string, userId: string, patienceMs?: number) {
  const round = await lookUpRound(userId, patienceMs);
  return round === undefined ? undefined : round?.id !== roundId;
}
