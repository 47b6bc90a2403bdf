import type { MultiplayerRequest } from '@/domain/records/multiplayer';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MatchRequestsAPI } from '@/services/MatchRequestsAPI';
import { HttpError } from '@/services/rest';
import { askForMatch, type ComingMatch } from '../askForMatch';

const NO_COURSES = 'MatchRequestService-AddMatchRequest-E07';

type MatchStart = ComingMatch | { status: 'refused'; reason: ServerTextKey };

export async function requestMatch(request: MultiplayerRequest): Promise<MatchStart> {
  try {
    return await askForMatch(request, MatchRequestsAPI.startMatchmaking(request));
  } catch (error) {
    const lacksCourses = error instanceof HttpError && error.body.errorCode === NO_COURSES;
    const reason = lacksCourses
      ? ServerTextKey.STARTING_MATCH_NO_COURSES_AVAILABLE
      : ServerTextKey.ERROR_OCCURRED_STARTING_MATCH;
    return { status: 'refused', reason };
  }
}
