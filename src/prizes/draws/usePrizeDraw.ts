import { useCallback, useEffect, useRef, useState } from 'react';
import type { PrizeDrawUserViewAggregate } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { PrizeDrawsAPI } from '@/services/PrizeDrawsAPI';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { entriesIn, learnCount } from '@/shell/evidence';

const log = new ZbqLogger('PrizeDrawModal');

/** How analytics know a draw. */
export const aboutDraw = ({ id, name, isCompleted, prizes }: PrizeDrawUserViewAggregate) => ({
  prizeDrawId: id,
  prizeDrawName: name,
  isCompleted: isCompleted ? 1 : 0,
  numberOnePrizeName: prizes?.[0]?.name,
});

/** One draw as the player sees it. Once it was there it stays, whatever later answers say. */
export function usePrizeDraw(prizeDrawId: string, setErrorKey: (key?: ServerTextKey) => void) {
  const [draw, setDraw] = useState<PrizeDrawUserViewAggregate>();
  const [isLoading, setIsLoading] = useState(true);
  const newest = useRef<object>(undefined);

  /** Rejects when there is no answer; what to say about it is the caller's choice. */
  const fetchDraw = useCallback(async () => {
    const fetch = {};
    newest.current = fetch;
    const { data: answer } = await inTime(PrizeDrawsAPI.getAggregateById(prizeDrawId));
    if (!answer) return undefined;
    const numEntries = learnCount(entriesIn(prizeDrawId).name, answer.userEntry?.numEntries ?? 0);
    const data = { ...answer, userEntry: { ...answer.userEntry, numEntries } };
    if (newest.current === fetch) setDraw(data);
    void trackEvent(AnalyticEventName.PrizeDraw_ViewDraw, aboutDraw(data));
    return data;
  }, [prizeDrawId]);

  const openDraw = useCallback(async () => {
    setErrorKey(undefined);
    try {
      if (!(await fetchDraw())) setErrorKey(ServerTextKey.NO_PRIZE_DRAW_FOUND);
    } catch (error) {
      log.warn(errorRecord(error));
      setErrorKey(ServerTextKey.PRIZE_DRAWS_RETRIEVING_ERROR);
    }
    setIsLoading(false);
  }, [fetchDraw, setErrorKey]);
  useEffect(() => void openDraw(), [openDraw]);

  return { draw, isLoading, fetchDraw, openDraw };
}
