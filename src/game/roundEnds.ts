import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { CancelRoundReasonEnumLocal } from '@/domain/LocalEnums';
import type { HoleHubEvents } from '@/domain/records/hubs';
import { ServerTextKey } from '@/domain/ServerTextKey';

export type RoundEnd = {
  hasCancelled: boolean;
  isCancelledByServer?: boolean;
  hasRoundAggregateError?: boolean;
  /** The player reads this before the results. */
  notice?: string;
};

const { AutoCancelFirstHole, UserRoundsController, AdminCancelled } = CancelRoundReasonEnumLocal;

/** How a round ended while its player was away. */
export function endWhileAway({
  cancelRoundDetails,
  isRefunded,
}: HoleHubEvents['broadcastResumeRoundOver']): RoundEnd {
  const reason = cancelRoundDetails?.cancelRoundReason;
  if (reason === AutoCancelFirstHole) {
    const texts = appStore.get(serverTextDictAtom);
    const notice = texts[isRefunded ? ServerTextKey.AUTO_CANCEL_REFUND_TEXT : ServerTextKey.AUTO_CANCEL_TEXT];
    return { hasCancelled: true, isCancelledByServer: true, notice };
  }
  return reason === UserRoundsController
    ? { hasCancelled: true, hasRoundAggregateError: true }
    : { hasCancelled: false };
}

/** Of all cancelled rounds, those that the player did not leave by his own wish. */
export const isEndedByServer = ({ details }: HoleHubEvents['broadcastRoundCancelledv2']) =>
  details.cancelRoundReason === AdminCancelled || details.cancelRoundReason === UserRoundsController;
