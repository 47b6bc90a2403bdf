import { MultiplayerMatchStatusLocal } from '@/domain/LocalEnums';
import type { PlayerIconInfo } from '@/domain/NavScreenKeys';
import type { Course, HoleMetadataDTO } from '@/domain/records/course';
import type { MultiplayerMatchDTO } from '@/domain/records/multiplayer';
import type { RoundAggregate } from '@/domain/records/round';
import { listOpponents } from '@/shell/resumeRound';
import { isWatching, judgeRound } from '@/shell/roundNews';
import { isLookingForOpponent, isOver } from '../matchStatus';

/** What the backend has told of the match that is looked for or was found. */
export type KnownMatch = {
  match?: MultiplayerMatchDTO;
  /** The player's part in it. */
  roundAggregate?: RoundAggregate;
  /** The search's own: by it alone can be found out later what became of it. */
  searchRound?: RoundAggregate;
  /** Players and courses stay as they were first told: the show is about them. */
  opponents: PlayerIconInfo[];
  opponentGoesFirst: boolean;
  headToHead?: { player: number; opponent: number };
  courses: Course[];
  holes: HoleMetadataDTO[];
  /** The match before with its round, which are off. They may still be heard of. */
  formerIds: (string | undefined)[];
};

export const nothingKnown: KnownMatch = {
  match: undefined,
  roundAggregate: undefined,
  searchRound: undefined,
  opponents: [],
  opponentGoesFirst: false,
  headToHead: undefined,
  courses: [],
  holes: [],
  formerIds: [],
};

/** Somebody stands at the robot: from here on the entry fee is spent. */
export const isUnderWay = (round: RoundAggregate | undefined) =>
  !!round && (!!round.robotPlayer || isWatching(round));

export const isReadyToPlay = (round: RoundAggregate | undefined) =>
  !!round && (!!round.robotPlayer?.isReady || isWatching(round));

/** From here on the match is not looked for any more. */
export const isFound = ({ match }: KnownMatch) => !!match && !isLookingForOpponent(match);

/** An answer that was asked for before is outdated by now. */
export const hasMoved = (before: KnownMatch, now: KnownMatch) =>
  before.match?.id !== now.match?.id ||
  before.match?.status !== now.match?.status ||
  before.roundAggregate?.id !== now.roundAggregate?.id;

/** The hubs repeat how the match stands, but not the player's round, whose turn may be running out. */
export const lacksRound = (known: KnownMatch) =>
  isFound(known) &&
  (!known.roundAggregate ||
    (known.match?.status === MultiplayerMatchStatusLocal.Playing && !isReadyToPlay(known.roundAggregate)));

/** The same match against the same opponent, who may still be to come. */
function isSameMatch({ match, opponents: [known] }: KnownMatch, told: MultiplayerMatchDTO, userId: string) {
  const [opponent] = listOpponents(told, userId);
  const isSameOpponent = opponent
    ? opponent.userDisplay.id === known?.userDisplay.id
    : !isLookingForOpponent(told);
  return match?.id === told.id && (!known || isSameOpponent);
}

/** What was shown is not what is told now. */
export const beginsAnew = (known: KnownMatch, told: MultiplayerMatchDTO, userId: string) =>
  known.opponents.length + known.courses.length > 0 && !isSameMatch(known, told, userId);

/**
 * Whether what is told takes the known match further. If not, either may be the older one: answers cross with news, and
 * a match that was found is not given up for the answer to an earlier question.
 */
export function leadsOn(known: KnownMatch, told: MultiplayerMatchDTO, userId: string) {
  const { match, formerIds } = known;
  if (isFound(known)) return isSameMatch(known, told, userId) && (told.status ?? 0) >= (match?.status ?? 0);
  return told.id === match?.id || (!formerIds.includes(told.id) && !isOver(told));
}

export const judgeOwnRound = ({ roundAggregate, formerIds }: KnownMatch, told: RoundAggregate) =>
  roundAggregate ? judgeRound(roundAggregate, told) : formerIds.includes(told.id) ? 'other' : 'news';

function readHeadToHead({ multiplayerMatchupStat: stat }: MultiplayerMatchDTO, userId: string) {
  const [one = '', two = ''] = stat?.userIds ?? [];
  const won = (id: string) => stat?.timesWon?.[id];
  if (!userId || !stat?.matchesFinished || typeof won(one) !== 'number' || typeof won(two) !== 'number') {
    return undefined;
  }
  return { player: won(userId) ?? 0, opponent: won(one === userId ? two : one) ?? 0 };
}

export function withMatch(known: KnownMatch, match: MultiplayerMatchDTO, userId: string): KnownMatch {
  const { orderedUserDisplays: players, userProgressionLevelNumberDict: levels } = match;
  const introduction = !known.opponents.length &&
    players?.length &&
    levels && {
      opponents: listOpponents(match, userId),
      opponentGoesFirst: players[0]?.id !== userId,
      headToHead: readHeadToHead(match, userId),
    };
  return {
    ...known,
    ...introduction,
    match,
    // Another search has a round of its own.
    searchRound: known.match?.id === match.id ? known.searchRound : undefined,
    courses: known.courses.length ? known.courses : (match.orderedCourses ?? []),
    holes: match.orderedHoleMetadatas?.length ? match.orderedHoleMetadatas : known.holes,
  };
}
