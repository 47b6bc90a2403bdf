import { useAtomValue } from 'jotai';
import { useEffect } from 'react';
import { appStore } from '@/domain/atoms/appStore';
import { holeViewModelListAtom } from '@/domain/atoms/courses';
import { RoundTypeLocal } from '@/domain/LocalEnums';
import { NavigationService } from '@/domain/NavigationService';
import type { RoundAggregate } from '@/domain/records/round';
import { VIDEO_PATIENCE_MS } from '@/game/constants';
import { RTMP_DELAY_BEFORE_UNMOUNT_MS } from '@/platform/streamTiming';
import { activeVideoChannelAtom } from '@/realtime/videoChannels';
import { turnRoundMetaDataTo } from '@/services/useGetRoundMetaData';
import { resumeRound } from '@/shell/resumeRound';
import { useWatchState } from './useWatchState';
import { after, type Watch } from './Watch';
import { isOnCourse } from './watchLiveReducer';

const TRY_AGAIN_MS = 2000;

/** The first turn begins with a countdown, though it was called a moment ago. */
const isUnderWay = ({ results, multiplayerHoleResults }: RoundAggregate) =>
  !!(results?.length || multiplayerHoleResults?.length);

const isMatch = ({ round }: RoundAggregate) => round?.roundType === RoundTypeLocal.Multiplayer;

/** The stream ends first, for it leaves an iPhone so that the game's video would be silent. */
function leaveStream(watch: Watch, open: () => void) {
  watch.stopStream();
  after(watch, RTMP_DELAY_BEFORE_UNMOUNT_MS, () => {
    watch.webRtc.setupAudioIos();
    open();
  });
}

/** Only the backend knows the match, or what belongs to another course. */
async function resume(watch: Watch, round: RoundAggregate) {
  watch.hasLeft = true;
  // Should the other course's holes not come, these ones would be taken for them.
  if (round.round?.courseId) turnRoundMetaDataTo(round.round.courseId);
  const place = await resumeRound(round, watch.userId);
  watch.hasLeft = !!place;
  if (watch.isGone) return;
  if (!place) return after(watch, TRY_AGAIN_MS, () => headToGameScreen(watch));
  const params = { ...place.params, isResumingRound: isUnderWay(round) };
  leaveStream(watch, () => NavigationService.reset({ index: 0, routes: [{ name: place.screen, params }] }));
}

/** Gives the round, its hub and its video to the game. */
function headToGameScreen(watch: Watch) {
  const { roundAggregate, courseAggregateView, isCancelling } = watch.state;
  if (watch.hasLeft || isCancelling || !roundAggregate?.robotPlayer?.isReady || !courseAggregateView) return;
  if (isMatch(roundAggregate) || !isOnCourse(watch.state, roundAggregate))
    return void resume(watch, roundAggregate);
  watch.hasLeft = true;
  leaveStream(watch, () =>
    NavigationService.navigateToGameScreen({
      roundAggregate,
      isResumingRound: isUnderWay(roundAggregate),
      matchHoleMetaData: appStore.get(holeViewModelListAtom),
      courses: [courseAggregateView.course],
      opponentPlayersIconInfo: null,
      courseAggregateView,
      isGlobalWatchCam: watch.isGlobalWatchCam,
    }),
  );
}

/** Goes on with the game as soon as it is the player's turn and the hole's picture is there. */
export function useHandOver(watch: Watch) {
  const state = useWatchState(watch, 'roundAggregate', 'courseAggregateView', 'isCancelling', 'ending');
  const { roundAggregate, isCancelling, ending } = state;
  const isReady = !!roundAggregate?.robotPlayer?.isReady && !isCancelling && !ending;
  const hasVideo = !!useAtomValue(activeVideoChannelAtom);
  const hasHoles = useAtomValue(holeViewModelListAtom).length > 0;
  // Another course's holes are fetched on the way there.
  const needsHoles = !!roundAggregate && isOnCourse(state, roundAggregate);
  const isComplete = hasVideo && (hasHoles || !needsHoles);
  useEffect(() => {
    if (!isReady) return;
    if (isComplete) return headToGameScreen(watch);
    const timer = setTimeout(() => headToGameScreen(watch), VIDEO_PATIENCE_MS);
    return () => clearTimeout(timer);
  }, [watch, isReady, isComplete]);
}
