import type { AppConfig, VitalStats } from '@/domain/records/appConfig';
import type {
  CourseAggregate,
  CourseTab,
  HoleMetadataDTO,
  UserInstantWinViewModel,
} from '@/domain/records/course';
import type { ChatMessageOutBoundView, PuttRobot } from '@/domain/records/hubs';
import type { InventoryDTO, Prize, UserPrize } from '@/domain/records/prize';
import type {
  ProgressionLevel,
  RoundAggregate,
  RoundContinueOffer,
  UserRoundResultDTO,
} from '@/domain/records/round';
import type { Notification, UserVideoReplay } from '@/domain/records/social';
import type { Tournament } from '@/domain/records/tournament';
import type { FreePlayReplenishStatus, UserDataState, UserDTO } from '@/domain/records/user';

import type { Careers } from './careers';
import type { Community } from './community';
import type { Leagues } from './leagues';
import type { Rewards } from './rewards';

/** Records by id; those of a player may be keyed by user id instead. */
export type Records<Item> = Record<string, Item>;
type OwnedBy<Item> = Item & { userId: string };

export type StoredUser = UserDTO & {
  userToken?: string;
  isBanned?: boolean;
  isDeleted?: boolean;
  chatBannedUntil?: string;
};
export type StoredDataState = Omit<UserDataState, 'user'> & { totalXP?: number };
export type StoredRound = RoundAggregate & {
  userId?: string;
  /** Kept for later questions about its results. */
  isOver?: boolean;
  startedDate?: string;
  /** The match that it is one player's part of. */
  matchId?: string;
};

/**
 * All that the backend knows. Plain JSON, since tests read it and patch it as they like: any record may lack
 * any field. A new kind of record is one more member here, filled by the builders beside this file.
 */
export type World = Community &
  Rewards &
  Leagues & {
    vitalStats: VitalStats;
    /** Members named by a version hold what that version gets instead. */
    appConfig: AppConfig;
    /** Texts by language code and key; the client's own texts stand for what is missing. */
    texts: Record<string, Record<string, string>>;
    users: Records<StoredUser>;
    careers: Careers;
    dataStates: Records<StoredDataState>;
    freePlays: Records<FreePlayReplenishStatus>;
    inventories: Records<InventoryDTO>;
    notifications: Records<OwnedBy<Notification>>;
    courseTabs: Records<CourseTab & { courseIds: string[] }>;
    courses: Records<CourseAggregate>;
    /** The last messages of each chat group. */
    chats: Record<string, ChatMessageOutBoundView[]>;
    /** Players besides the signed-in ones, by course. */
    courseCrowds: Records<{ queued: number; watching: number }>;
    holes: Records<HoleMetadataDTO>;
    /** `wonUntil` tells, by player, until when the prize is out of reach after a win. */
    instantWins: Records<UserInstantWinViewModel & { holeId: string; wonUntil?: Record<string, string> }>;
    tournaments: Records<Tournament>;
    robots: Records<PuttRobot>;
    prizes: Records<Prize>;
    userPrizes: Records<OwnedBy<UserPrize> & { roundId?: string }>;
    progressionLevels: Records<ProgressionLevel>;
    rounds: Records<StoredRound>;
    roundResults: Records<UserRoundResultDTO>;
    continueOffers: Records<RoundContinueOffer>;
    /** `isSaved` is false for the replays of a round that the player did not keep. */
    replays: Records<OwnedBy<UserVideoReplay> & { roundId: string; isSaved?: boolean }>;
  };

export const holesOf = (world: World, courseId: string | null | undefined) =>
  Object.values(world.holes)
    .filter((hole) => hole.courseId === courseId)
    .sort((a, b) => (a.holeNumber ?? 0) - (b.holeNumber ?? 0));

export const courseOfCamera = (world: World, cameraId: unknown) =>
  Object.values(world.courses).find((course) => course.watchCameras?.some(({ id }) => id === cameraId));
