import { ZbqLogger } from '@/domain/ZbqLogger';
import { callHoleHub } from '@/realtime/callHoleHub';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { RoundAggregateAPI } from '@/services/RoundAggregateAPI';
import { addPuttResult } from './gameReducer';
import type { Round } from './Round';

const log = new ZbqLogger('GameScreenV3');

/** What a round waits at most for an answer that others may bring sooner. */
export const PATIENCE_MS = 6500;

/** The hub answers with where the round stands. */
export const askWhereItStands = ({ id, userId }: Round) =>
  callHoleHub('ClientAppForeground', (hub) => hub.clientAppForeground(id, userId));

export const askAgainLater = (round: Round) => round.timers.start('askAgain', () => askWhereItStands(round));

export async function fetchPuttResults(round: Round) {
  try {
    const { data } = await inTime(RoundAggregateAPI.getByRoundAggregateId(round.id), PATIENCE_MS);
    const puttResults = data?.results?.reduce(addPuttResult, round.state.puttResults);
    if (puttResults) round.dispatch({ type: 'SET_puttResults', payload: puttResults });
    return data?.results;
  } catch (error) {
    log.error('no results of the round', errorRecord(error));
    return undefined;
  }
}
