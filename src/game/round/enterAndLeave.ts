import { RESET } from 'jotai/utils';
import { appStore } from '@/domain/atoms/appStore';
import { mediaProviderClientChannelsAtom } from '@/domain/atoms/courses';
import { multiplayerRequestAtom } from '@/domain/atoms/multiplayer';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { crashReports } from '@/platform/crashReports';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { isRoundInDoubtAtom } from '@/shell/resumeRound';
import { feesOf } from '../resultParams';
import { dropMove } from './moves';
import { fetchPuttResults } from './questions';
import { playerAtRobot, type Round } from './Round';

const log = new ZbqLogger('GameScreenV3');

const CLOSING_PATIENCE_MS = 2000;

function trackEnteredMatch(round: Round) {
  const { currencyTypePaidWith, currencyAmountPaid } = round.params.roundAggregate.round ?? {};
  const { holeCount, multiplayerType, userCount } = appStore.get(multiplayerRequestAtom).config;
  trackEvent(AnalyticEventName.Multiplayer_Entered_Round, {
    roundId: round.id,
    currencyTypePaidWith,
    currencyAmountPaid,
    holeCount,
    multiplayerType,
    userCount,
    ...feesOf(round),
  });
}

function reportMissingPlace({ params: { roundAggregate } }: Round) {
  const name = 'bad-multiplayer-roundaggregate-error';
  log.error(name, roundAggregate.id);
  crashReports.notify(new Error(name), {
    context: name,
    severity: 'error',
    metadata: { errorData: { ...roundAggregate, roundId: roundAggregate.round?.id } },
  });
}

/** Takes the round over from the screen before. */
export async function enterRound(round: Round) {
  const { isResumingRound, roundAggregate } = round.params;
  appStore.set(isRoundInDoubtAtom, false);
  round.webRtc.startWebRtcSignallingHub().catch(log.error);
  round.webRtc.toggleAllAudioTracks(false);
  if (isResumingRound) {
    const { timesAway } = round;
    await fetchPuttResults(round);
    // Whoever was away meanwhile hears from the hub where the round stands.
    if (round.hasLeft || round.timesAway !== timesAway) return;
  } else if (round.isMatch) {
    trackEnteredMatch(round);
  }

  round.dispatch({ type: 'SET_roundAggregate', payload: roundAggregate });
  // The hub may have told of a later state by now.
  const { holeQueue, robotViewers } = round.state.roundAggregate ?? {};
  const robotPlayer = playerAtRobot(round.state.roundAggregate, round.userId);
  if (holeQueue) {
    round.dispatch({ type: 'EVENT_handleResumeHoleQueued', payload: { previewHole: holeQueue.hole } });
  } else if (robotPlayer) {
    const isThere = round.enteredHoles.has(robotPlayer.hole?.id ?? '');
    if (!isThere) round.dispatch({ type: 'EVENT_handleResumeHoleReady', payload: { robotPlayer } });
  } else if (!robotViewers?.length && !(round.isMatch && isResumingRound)) reportMissingPlace(round);
}

export async function leaveRound(round: Round) {
  round.hasLeft = true;
  round.timers.end();
  dropMove(round);
  const { webRtc } = round;
  appStore.set(mediaProviderClientChannelsAtom, RESET);
  // At once, like the hole hub by its own hook: what is closed later may be the next round's.
  const closing = webRtc.closeConnectionsAndReset();
  webRtc.stopWebRtcSignallingHub().catch(log.error);
  try {
    await inTime(closing, CLOSING_PATIENCE_MS);
  } catch (error) {
    log.error('the video was not closed', errorRecord(error));
  }
  webRtc.cleanupAudioIos();
}
