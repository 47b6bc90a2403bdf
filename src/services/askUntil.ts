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
 * Asks again, at growing intervals, until `ask` says that it is there: "none yet" is no answer, nor is a lost one.
 * Rejects if the last answer is lost, too.
 */
export async function askUntil(
  ask: () => Promise<boolean>,
  { forMs = LAG_MS, isWanted = () => true }: Limits = {},
) {
  const began = Date.now();
  for (let pauseMs = PAUSE_STEP_MS; isWanted(); pauseMs += PAUSE_STEP_MS) {
    const isLast = Date.now() - began >= forMs;
    try {
      if ((await inTime(ask(), LONGEST_ANSWER_MS)) || isLast) return;
    } catch (error) {
      if (isLast) throw error;
    }
    await timeout(pauseMs);
  }
}
