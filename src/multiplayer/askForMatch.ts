import { AppEventBus } from '@/domain/AppEventBus';
import { appStore } from '@/domain/atoms/appStore';
import { userIdAtom } from '@/domain/atoms/user';
import { RoundTypeLocal } from '@/domain/LocalEnums';
import type { MultiplayerRequest } from '@/domain/records/multiplayer';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import type { FinalRequest } from '@/services/final';
import { isPlainRefusal } from '@/services/rest';
import type { DeepLinkObj } from '@/shell/CommonRootContext';
import { getActiveRound, isRoundInDoubtAtom, resumeRound } from '@/shell/resumeRound';
import { keepMatchNews, takeMatchNews } from './matchNews';
import { pingsSent } from './matchPings';
import { isFinished } from './matchStatus';
import { noteRequestedMatch } from './requestedMatch';

const log = new ZbqLogger('askForMatch');

/** How long a match may take to show up whose request got no answer. */
const PATIENCE_MS = 10_000;

export type ComingMatch =
  | { status: 'requested' }
  /** A match is running, on this screen. */
  | { status: 'running'; screen: DeepLinkObj };

/** Rejects if nobody can tell, or if another round keeps the player from a match. */
async function findRunningMatch(finishedRoundId?: string): Promise<ComingMatch | undefined> {
  const userId = appStore.get(userIdAtom) ?? '';
  const round = await getActiveRound(userId);
  if (round === null || (round && round.id === finishedRoundId)) return undefined;
  const isMatch = round?.round?.roundType === RoundTypeLocal.Multiplayer;
  const screen = isMatch && (await resumeRound(round, userId));
  if (!screen) throw new Error('Nobody can tell where a match is running');
  return { status: 'running', screen };
}

/**
 * Sends a request that leads to a match. Without an answer it may have been paid for all the same, so the match is
 * looked for, other than the one just finished. Rejects with the request's failure when there is none.
 */
export async function askForMatch(
  match: MultiplayerRequest,
  request: FinalRequest<unknown>,
  { finishedRoundId, isOnSale = false }: { finishedRoundId?: string; isOnSale?: boolean } = {},
) {
  // What was asked for before may have been paid for, too.
  const wasInDoubt = appStore.get(isRoundInDoubtAtom);
  const running = wasInDoubt && (await findRunningMatch(finishedRoundId));
  if (running) return running;
  noteRequestedMatch(match, isOnSale);
  appStore.set(isRoundInDoubtAtom, true);
  let settle = (_match: ComingMatch | undefined) => {};
  const settled = new Promise<ComingMatch | undefined>((resolve) => {
    settle = resolve;
  });
  let isNamed = false;
  let pingsBefore = Number.POSITIVE_INFINITY;
  let patience: ReturnType<typeof setTimeout> | undefined;
  keepMatchNews();
  const ends = [
    AppEventBus.on('MultiplayerHub_broadcastMatchUpdateV2', (news) => {
      if (!news || isFinished(news)) return;
      isNamed = true;
      settle({ status: 'requested' });
    }),
    AppEventBus.on('MultiplayerHub_broadcastNoActiveMatchRequest', () => {
      if (pingsSent() > pingsBefore) settle(undefined);
    }),
  ];

  let coming: ComingMatch = { status: 'requested' };
  const findMatch = async () => {
    if (!isNamed) {
      pingsBefore = pingsSent();
      patience = setTimeout(() => settle(undefined), PATIENCE_MS);
      findRunningMatch(finishedRoundId).then(
        (running) => running && settle(running),
        (failure) => log.error('looking for the match failed', errorRecord(failure)),
      );
    }
    const found = await settled;
    if (found) coming = found;
    return !!found;
  };
  try {
    await request.settle(findMatch, { trustsFirstLook: true });
    return coming;
  } catch (error) {
    log.error('Error startMatchmaking', errorRecord(error));
    if (isPlainRefusal(error)) appStore.set(isRoundInDoubtAtom, wasInDoubt);
    takeMatchNews();
    throw error;
  } finally {
    clearTimeout(patience);
    for (const end of ends) end();
  }
}
