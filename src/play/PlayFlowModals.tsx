import { type NavigationProp, useNavigation } from '@react-navigation/native';
import { useAtomValue } from 'jotai';
import { useCallback, useState } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { holeViewModelListAtom } from '@/domain/atoms/courses';
import { currentConnectionQualityAtom } from '@/domain/atoms/realtime';
import { ConnectionQuality } from '@/domain/ConnectionQuality';
import type { RouteParams } from '@/domain/NavScreenKeys';
import type { CourseAggregate, CourseAggregateView } from '@/domain/records/course';
import type { PrizeBand } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { missingTokensText } from '@/domain/serverText';
import { lowerCase } from '@/domain/utils/text';
import { ErrorView } from '@/ui/ErrorView';
import { MyModal } from '@/ui/MyModal';
import { TapGuard } from '@/ui/TapGuard';
import { ConfirmPlayModal } from './playFlow/ConfirmPlayModal';
import { EnableNotificationsModal } from './playFlow/EnableNotificationsModal';
import { NetworkWarningModal } from './playFlow/NetworkWarningModal';
import {
  bestInstantWin,
  firstStep,
  isNotificationDue,
  PlayFlowStep,
  tokensMissing,
} from './playFlow/playFlow';

/** `notificationQueue` is the length of the queue from which a notification is offered. */
export type NotificationInfo = { enabled: boolean; notificationQueue: number | null };

type Props = {
  closeModal: () => void;
  handleStartRound: () => void;
  /** The token shop leads back to watch-live when it is given this. */
  courseAggView?: CourseAggregateView;
  /** A number, or "max" when the course is full. */
  numberOfUsersQueuedForFirstHole: string;
  courseAgg: CourseAggregate;
  tournamentFirstPrize?: PrizeBand | null;
  roundStarting: boolean;
  error?: string;
  notificationInfo: NotificationInfo;
  userCurrentTokens: number;
  /** It opens by itself, not by a press on Play. */
  isUncalled?: boolean;
};

/** What stands between a press on Play and a round. Its host starts the round, or tells why there is none. */
export function PlayFlowModals({
  closeModal,
  handleStartRound,
  courseAggView,
  numberOfUsersQueuedForFirstHole: queueCount,
  courseAgg,
  tournamentFirstPrize,
  roundStarting,
  error = '',
  notificationInfo,
  userCurrentTokens,
  isUncalled = false,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const holes = useAtomValue(holeViewModelListAtom);
  const isConnectionWeak = useAtomValue(currentConnectionQualityAtom) === ConnectionQuality.Low;
  const navigation = useNavigation<NavigationProp<RouteParams>>();

  const notificationDue = isNotificationDue(notificationInfo, queueCount);
  const [step, setStep] = useState(() => firstStep(isConnectionWeak, notificationDue));
  const confirm = useCallback(() => setStep(PlayFlowStep.Confirm), []);

  const missing = tokensMissing(courseAgg, userCurrentTokens);
  const tokenWord = lowerCase(texts[missing === 1 ? ServerTextKey.TOKEN : ServerTextKey.TOKENS]);
  const buyTokens = () => {
    closeModal();
    navigation.navigate('IAPScreen', {
      extraText: missingTokensText(texts, missing),
      tokenFee: courseAgg.coursePricingDTO?.currencyAmountToBeConsumed ?? undefined,
      courseAggregateView: courseAggView,
    });
  };

  const shown =
    step === PlayFlowStep.Network ? (
      <NetworkWarningModal
        onConfirm={notificationDue ? () => setStep(PlayFlowStep.Enable_Notifications) : confirm}
        onCancel={closeModal}
      />
    ) : step === PlayFlowStep.Enable_Notifications ? (
      <EnableNotificationsModal onResult={confirm} onSkip={confirm} />
    ) : (
      <ConfirmPlayModal
        course={courseAgg}
        tournamentFirstPrize={tournamentFirstPrize}
        iwToDisplay={bestInstantWin(holes)}
        courseFull={queueCount.toLowerCase() === 'max'}
        tokensNeeded={missing}
        tokenWord={tokenWord}
        startingRound={roundStarting}
        onConfirm={handleStartRound}
        onNeedsTokens={buyTokens}
        onClose={closeModal}
      />
    );
  return (
    <MyModal isUncalled={isUncalled}>
      {error ? (
        <ErrorView title={texts[ServerTextKey.SORRY]} desc={error} onDismiss={closeModal} />
      ) : (
        <TapGuard key={step}>{shown}</TapGuard>
      )}
    </MyModal>
  );
}
