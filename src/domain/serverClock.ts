/** How far the backend's clock is ahead of the phone's, at least. */
let leadMs: number | undefined;

/**
 * Learns from an answer's date, which lies between the request and the answer's arrival. It is cut to whole seconds,
 * so that the latest date compared with the phone's clock is the closest one.
 */
export function learnServerTime(date: string | null, askedAt: number, mayBeStored: boolean) {
  const told = Date.parse(date ?? '');
  if (Number.isNaN(told)) return;
  const least = told - Date.now();
  const most = told + 1000 - askedAt;
  // Less than before: the phone's clock was set ahead, or the answer lay in a store for a while.
  const isPhoneSet = leadMs !== undefined && leadMs > most && !mayBeStored;
  if (leadMs === undefined || least > leadMs || isPhoneSet) leadMs = least;
}

/** The time to compare with what the backend has named: the phone's own clock may be wrong. Never ahead of the backend's. */
export const serverNow = () => Date.now() + (leadMs ?? 0);
