import { RESET } from 'jotai/utils';
import { useRef, useState } from 'react';
import { appStore } from '@/domain/atoms/appStore';
import { holeViewModelListAtom, mediaProviderClientChannelsAtom } from '@/domain/atoms/courses';
import { userIdAtom } from '@/domain/atoms/user';
import { UserCurrencyTypeLocal } from '@/domain/LocalEnums';
import { NavigationService } from '@/domain/NavigationService';
import type { RoundAggregate } from '@/domain/records/round';
import { timeout } from '@/domain/utils/timeout';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { useConnectionHub, useHoleHub } from '@/realtime/useSignalRHub';
import { joinHoleChannels } from '@/realtime/videoChannels';
import { useWebRtcContext } from '@/realtime/WebRtcContext';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { convertCurrencyPriceToAnalyticProperties } from '@/services/convertCurrencyPriceToAnalyticProperties';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { RoundAggregateAPI } from '@/services/RoundAggregateAPI';
import { HttpError } from '@/services/rest';
import { StorageHelper } from '@/services/storage';
import { getUserDataState } from '@/services/useGetUserDataState';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import type { Visit } from './Visit';

const log = new ZbqLogger('ResultScreen');

/** The queue runs: analytics may take no more than this of the player's time. */
const TRACKING_PATIENCE_MS = 1000;
const LOOKUP_TRIES = 3;
const LOOKUP_PATIENCE_MS = 8000;
const LOOKUP_PAUSE_MS = 3000;

const timeOf = (round: RoundAggregate | undefined) => Date.parse(round?.updatedDate ?? '');

function trackStart({ results, offerPricing }: Visit, round: RoundAggregate) {
  const { course } = results.courseAggregateView ?? {};
  const { currencyAmountToBeConsumed, currencyTypeToBeConsumed } = offerPricing ?? {};
  const tokens = currencyAmountToBeConsumed ?? 0;
  const isTokenRound = tokens > 0 && currencyTypeToBeConsumed === UserCurrencyTypeLocal.Tokens;
  return trackEvent(AnalyticEventName.Round_Started, {
    roundId: round.id,
    tournamentId: round.tournamentId,
    courseId: course?.id,
    courseName: course?.displayName,
    hasLiveHost: Number(!!course?.hasLiveHost),
    courseAttributes: course?.courseAttributes?.join(',') ?? '',
    isFreePlayRound: 0,
    isTokenRound: Number(isTokenRound),
    tokenAmountPaid: tokens,
    isDeepLink: 0,
    tabId: StorageHelper.retrievePersistedCourseTabId(),
    ...convertCurrencyPriceToAnalyticProperties(round.round?.roundFees),
  });
}

/** The round that the backend says the player is in, other than the one whose results are shown. */
async function findRunningRound({ params }: Visit) {
  for (let tries = 1; ; tries += 1) {
    try {
      const { data } = await inTime(
        RoundAggregateAPI.get(appStore.get(userIdAtom) ?? ''),
        LOOKUP_PATIENCE_MS,
      );
      return data && data.id !== params.roundId ? data : undefined;
    } catch (error) {
      // Whatever kept the first answer away may keep this one, too. A server in trouble says nothing about rounds.
      const hasAnswer = error instanceof HttpError && error.kind === 'status' && error.status < 500;
      if (hasAnswer || tries === LOOKUP_TRIES) return undefined;
      log.warn('looking for the round again', errorRecord(error));
      await timeout(LOOKUP_PAUSE_MS);
    }
  }
}

/** Leads the player to the next round as soon as the backend has one, and gives the offer's panel what it needs. */
export function useNextRound(visit: Visit) {
  const video = useWebRtcContext();
  const [holes] = useState(() => appStore.get(holeViewModelListAtom));
  const syncedRound = useRef<RoundAggregate>(undefined);
  const [arrival] = useState(() => {
    let report = () => {};
    const promise = new Promise<void>((resolve) => {
      report = resolve;
    });
    return { promise, report };
  });
  const open = (roundAggregate: RoundAggregate, isResumingRound: boolean) => {
    const { isGlobalWatchCam } = visit.params;
    const { courseAggregateView, userRound } = visit.results;
    const { course } = courseAggregateView ?? {};
    const isWaiting = (roundAggregate.holeQueue?.estimatedQueuePosition ?? 0) > 1;
    if (isWaiting && course?.watchCameras?.[0]?.robotId) {
      const params = {
        courseAggregateView,
        userProgressionStats: userRound?.userProgressionAtStart,
        isInGame: true,
        roundAggregate,
        isGlobalWatchCam,
      };
      NavigationService.resetToTab({ screen: 'PlayTab', params: { screen: 'WatchLiveScreen', params } });
      return;
    }
    NavigationService.navigateToGameScreen({
      roundAggregate,
      isResumingRound,
      matchHoleMetaData: holes,
      courses: course ? [course] : [],
      courseAggregateView,
      isGlobalWatchCam,
    });
  };

  const handOver = async (announced: RoundAggregate, isResumingRound: boolean) => {
    if (visit.wayOut === 'nextRound' || visit.isGone) return;
    visit.wayOut = 'nextRound';
    visit.update({ isProceeding: true });
    arrival.report();
    await inTime(trackStart(visit, announced), TRACKING_PATIENCE_MS).catch(() => {});
    if (visit.isGone) return;
    getUserDataState().catch((error) => log.warn(errorRecord(error)));
    const synced = syncedRound.current;
    // The hub may still speak of the finished round.
    const isNewer = synced?.id === announced.id && timeOf(synced) > timeOf(announced);
    open(isNewer ? synced : announced, isResumingRound);
  };

  /** Answers whether the player is on the way to a round. */
  const findStartedRound = async () => {
    const round = visit.wayOut !== 'nextRound' && (await findRunningRound(visit));
    if (round) await handOver(round, true);
    return visit.wayOut === 'nextRound';
  };

  useConnectionHub({
    subscriptions: {
      // The next round's announcement may have been lost with the connection before.
      ConnectionHub_broadcastCallerHubConnected: () => {
        if (visit.results.isProceeding) void findStartedRound();
      },
      ConnectionHub_handlePlayerQueuedForFirstHole: (round) => void handOver(round, false),
      ConnectionHub_handleResumeRound: (round) => {
        if (!visit.results.isProceeding) return;
        void (round.robotPlayer || round.holeQueue ? handOver(round, true) : findStartedRound());
      },
    },
  });
  const holeHub = useHoleHub({
    attemptStartHubOnInit: false,
    subscriptions: {
      HoleHub_broadcastCurrentWebRtcChannelsv2: ({ channels }) => joinHoleChannels(video, channels),
      HoleHub_broadcastRoundAggregateSync: (round) => {
        syncedRound.current = round;
      },
    },
  });

  return {
    async startHubs() {
      await holeHub.startHub();
      await video.startWebRtcSignallingHub();
      if (visit.wayOut) throw new Error('The player is already on the way elsewhere');
    },
    async stopHubsAndCleanup() {
      await holeHub.stopHub();
      await video.closeConnectionsAndReset();
      appStore.set(mediaProviderClientChannelsAtom, RESET);
      await video.stopWebRtcSignallingHub();
    },
    onOfferAcceptance: () => inTime(arrival.promise),
    findStartedRound,
  };
}
