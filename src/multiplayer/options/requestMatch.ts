import { AppEventBus } from '@/domain/AppEventBus';
import { appStore } from '@/domain/atoms/appStore';
import { userIdAtom } from '@/domain/atoms/user';
import { RoundTypeLocal } from '@/domain/LocalEnums';
import type { MultiplayerRequest } from '@/domain/records/multiplayer';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { MatchRequestsAPI } from '@/services/MatchRequestsAPI';
import { HttpError } from '@/services/rest';
import type { DeepLinkObj } from '@/shell/CommonRootContext';
import { getActiveRound, resumeRound } from '@/shell/resumeRound';
import { pingsSent } from '../matchPings';
import { isFinished } from '../matchStatus';

const log = new ZbqLogger('MultiplayerOptionsScreen');

const NO_COURSES = 'MatchRequestService-AddMatchRequest-E07';
/** How long a match may take to show up whose request got no answer. */
const PATIENCE_MS = 10_000;

export type MatchStart =
  | { status: 'requested' }
  /** A match is running, on this screen. */
  | { status: 'running'; screen: DeepLinkObj }
  | { status: 'refused'; reason: ServerTextKey };

const refused = (reason: ServerTextKey = ServerTextKey.ERROR_OCCURRED_STARTING_MATCH) =>
  ({ status: 'refused', reason }) as const;

async function findRunningMatch(): Promise<MatchStart | undefined> {
  const userId = appStore.get(userIdAtom) ?? '';
  const round = await getActiveRound(userId);
  if (round?.round?.roundType !== RoundTypeLocal.Multiplayer) return undefined;
  const screen = await resumeRound(round, userId);
  return screen && { status: 'running', screen };
}

/** Asks for a match. Without an answer it may have been paid for all the same, so it is looked for. */
export async function requestMatch(request: MultiplayerRequest): Promise<MatchStart> {
  let settle = (_start: MatchStart) => {};
  const settled = new Promise<MatchStart>((resolve) => {
    settle = resolve;
  });
  let isNamed = false;
  let pingsBefore = Number.POSITIVE_INFINITY;
  let patience: ReturnType<typeof setTimeout> | undefined;
  const ends = [
    AppEventBus.on('MultiplayerHub_broadcastMatchUpdateV2', (match) => {
      if (!match || isFinished(match)) return;
      isNamed = true;
      settle({ status: 'requested' });
    }),
    AppEventBus.on('MultiplayerHub_broadcastNoActiveMatchRequest', () => {
      if (pingsSent() > pingsBefore) settle(refused());
    }),
  ];

  try {
    await inTime(MatchRequestsAPI.startMatchmaking(request));
    return { status: 'requested' };
  } catch (error) {
    log.error('Error startMatchmaking', errorRecord(error));
    if (error instanceof HttpError && error.status > 0 && error.status < 500) {
      return refused(
        error.body.errorCode === NO_COURSES ? ServerTextKey.STARTING_MATCH_NO_COURSES_AVAILABLE : undefined,
      );
    }
    if (isNamed) return { status: 'requested' };
    pingsBefore = pingsSent();
    patience = setTimeout(() => settle(refused()), PATIENCE_MS);
    findRunningMatch().then(
      (start) => start && settle(start),
      (failure) => log.error('looking for the match failed', errorRecord(failure)),
    );
    return await settled;
  } finally {
    clearTimeout(patience);
    for (const end of ends) end();
  }
}
