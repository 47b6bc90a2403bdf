import type { UserTutorialEnum } from '@/domain/BackendEnums';
import { AppName } from '@/domain/LocalEnums';
import type { UserPrize } from '@/domain/records/prize';
import type { FoundUser, UserProfile } from '@/domain/records/social';
import type { FreePlayReplenishStatus, UpdateUsernameDTO, UserDTO } from '@/domain/records/user';
import { encodeURIString } from '@/domain/utils/text';
import { final } from './final';
import { rest } from './rest';

export const UsersAPI = {
  get: (userId: string) => rest.get<UserDTO | null>(`/users/${encodeURIString(userId)}`),
  /** A refusal may suggest free names in `usernames` of its body. */
  updateUsername: (userId: string, body: UpdateUsernameDTO) =>
    final.put<unknown>(`/users/${encodeURIString(userId)}/username`, body),
  updateCountryCode: (userId: string, countryCode: string) =>
    rest.repeatable.put<unknown>(`/users/${userId}/countrycode`, {}, { query: { countryCode } }),
  updateLanguageCode: (userId: string, languageCode: string) =>
    rest.repeatable.put<unknown>(`/users/${userId}/languagecode?languageCode=${languageCode}`, {}),
  getProfile: (userId: string) =>
    rest.get<UserProfile | null>(
      `/users/profile/${encodeURIString(userId)}?appNames=${encodeURIString(AppName.VurezoVozo)}`,
    ),
  search: (username: string) =>
    rest.get<FoundUser | null>(`/users/search?username=${encodeURIString(username)}`),
  delete: (userId: string) =>
    final.delete<unknown>(`/users/${encodeURIString(userId)}`, { isRefusedOnceDone: true }),
  /** Gives the prize of the tutorial, if it has one. */
  completeTutorial: (userId: string, tutorialType: UserTutorialEnum) =>
    rest.once.post<UserPrize | null>(
      `/users/v2/${encodeURIString(userId)}/complete-tutorial?tutorialType=${tutorialType}`,
    ),
  getFreePlayReplenishStatus: (userId: string) =>
    rest.repeatable.put<FreePlayReplenishStatus | null>(
      `/users/${encodeURIString(userId)}/freeplay-replenish/status`,
      {},
    ),
  removeSelectedBadgeByUserId: (userId: string) =>
    rest.repeatable.delete<unknown>(`/users/badge/${encodeURIString(userId)}`),
  // The backend takes the next two ids from the query as well as from the path.
  setSelectedBadgeByUserId: (userId: string, badgeId: string) =>
    rest.repeatable.put<unknown>(
      `/users/badge/${encodeURIString(userId)}/${encodeURIString(badgeId)}`,
      {},
      { query: { badgeId } },
    ),
  setSelectedCosmeticByUserId: (userId: string, cosmeticId: string) =>
    rest.repeatable.put<unknown>(
      `/users/${encodeURIString(userId)}/user-display/cosmetic/${encodeURIString(cosmeticId)}`,
      {},
      { query: { cosmeticId } },
    ),
};
