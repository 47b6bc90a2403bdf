import { useState } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { storeReview } from '@/platform/storeReview';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { errorRecord } from '@/services/errorRecord';
import { FeedbackAPI } from '@/services/FeedbackAPI';
import { inTime } from '@/services/inTime';
import { StorageHelper } from '@/services/storage';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { useOneAtATime } from '@/ui/useOneAtATime';
import type { FinishedRound } from './FinishedRound';

const log = new ZbqLogger('ResultScreen');

const WEEK_MS = 7 * 24 * 60 * 60 * 1000;

/** Whoever gave all stars may like to say so in the app's store, now and then. */
async function askForStoreReview() {
  try {
    if (!(await storeReview.isAvailable())) return;
    const last = StorageHelper.getLastStoreReviewPromptDate()?.getTime() ?? 0;
    if (Date.now() - last <= WEEK_MS) return;
    StorageHelper.setLastStoreReviewPromptDate(new Date());
    await storeReview.prompt();
  } catch (error) {
    log.warn('no store review', errorRecord(error));
  }
}

type FeedbackForm = { comment: string; rating?: number; submitting: boolean; error: string };

const emptyForm: FeedbackForm = { comment: '', submitting: false, error: '' };

/** `courses` says for analytics where the round was played. */
export function useFeedback(
  round: FinishedRound,
  courses: { courseId: string } | { courseIds: readonly string[] },
  onDone: () => void,
) {
  const [form, setForm] = useState(emptyForm);
  const { run } = useOneAtATime();
  const changeFeedback = (change: Partial<FeedbackForm>) => setForm((now) => ({ ...now, ...change }));

  const submitFeedback = () =>
    run(async () => {
      const { comment, rating } = form;
      if (!comment && !rating) return onDone();
      changeFeedback({ submitting: true, error: '' });
      const { roundId } = round;
      try {
        const userId = StorageHelper.getUser()?.id;
        await inTime(FeedbackAPI.add({ userId, comment, rating, lastRoundId: roundId || undefined }));
      } catch (error) {
        log.error('Error submitting feedback.', errorRecord(error));
        const text = appStore.get(serverTextDictAtom)[ServerTextKey.SUBMIT_FEEDBACK_ERROR];
        changeFeedback({ submitting: false, error: text });
        return;
      }
      void trackEvent(AnalyticEventName.User_SubmitFeedback, { rating, ...courses, roundId });
      if (rating === 5) await askForStoreReview();
      onDone();
      // A next round that is just being entered may fail, and the player comes back to this page.
      if (!round.wayOut) setForm(emptyForm);
    });

  return { form, changeFeedback, submitFeedback };
}
