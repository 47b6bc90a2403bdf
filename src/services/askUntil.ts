import { timeout } from '@/domain/utils/timeout';
import { inTime } from './inTime';

/** What the backend has done or announced shows in its answers some seconds later. */
const LAG_MS = 7000;
/** A longer one counts when it comes, and holds up nothing. */
const LONGEST_ANSWER_MS = 4000;
const PAUSE_STEP_MS = 500;

type Limits = {
  forMs?: number;
  /** Nobody asks any more for what nobody waits for. */
  isWanted?: () => boolean;
};

/**
 * Asks again, at growing intervals, until `ask` says that it is there: "none yet" is no answer, nor is a lost one. A gap
 * at the end is waited out; rejects once no answer has come for as long.
 */
export async function askUntil(
  ask: () => Promise<boolean>,
  { forMs = LAG_MS, isWanted = () => true }: Limits = {},
) {
  const began = Date.now();
  let answeredAt = began;
  for (let pauseMs = PAUSE_STEP_MS; isWanted(); pauseMs += PAUSE_STEP_MS) {
    const askedAt = Date.now();
    try {
      if ((await inTime(ask(), LONGEST_ANSWER_MS)) || askedAt - began >= forMs) return;
      answeredAt = Date.now();
    } catch (error) {
      if (askedAt - answeredAt >= forMs) throw error;
    }
    await timeout(pauseMs);
    // A phone stands still while the app is away, which is no gap in the answers.
    if (Date.now() - askedAt > LONGEST_ANSWER_MS + pauseMs + 1000) answeredAt = Date.now();
  }
}
