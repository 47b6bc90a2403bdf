import { atom } from 'jotai';
import { RESET } from 'jotai/utils';
import { appStore } from '@/domain/atoms/appStore';
import { mediaProviderClientChannelsAtom } from '@/domain/atoms/courses';
import { userIdAtom } from '@/domain/atoms/user';
import { MultiplayerTypeLocal, UserCurrencyTypeLocal } from '@/domain/LocalEnums';
import { NavigationService } from '@/domain/NavigationService';
import type { MultiplayerResultsScreenParams } from '@/domain/NavScreenKeys';
import type { MultiplayerMatchDTO } from '@/domain/records/multiplayer';
import type { RoundAggregate } from '@/domain/records/round';
import type { MediaProviderClientChannel } from '@/domain/records/video';
import { timeout } from '@/domain/utils/timeout';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { VIDEO_PATIENCE_MS } from '@/game/constants';
import { callHoleHub } from '@/realtime/callHoleHub';
import { activeVideoChannelAtom, joinHoleChannels } from '@/realtime/videoChannels';
import type { WebRtcContextValue } from '@/realtime/WebRtcContext';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { followBalance } from '@/services/useGetUserDataState';
import { listOpponents, lookUpMatch, lookUpRound } from '@/shell/resumeRound';
import { judgeRound } from '@/shell/roundNews';
import { pingsSent } from '../matchPings';
import { isFinished, isLookingForOpponent, isOver } from '../matchStatus';
import type { Choreography } from './Choreography';
import { createHoleGroup } from './HoleGroup';
import {
  beginsAnew,
  hasMoved,
  isFound,
  isReadyToPlay,
  judgeOwnRound,
  type KnownMatch,
  lacksRound,
  leadsOn,
  nothingKnown,
  withMatch,
} from './knownMatch';
import { createSearchRequest } from './SearchRequest';

const log = new ZbqLogger('MatchmakingScreen');

const CLOSING_PATIENCE_MS = 2000;
/** Pings come faster than there can be news. */
const LOOK_PAUSE_MS = 2000;
const LEARN_PAUSE_MS = 5000;
/**
 * For so many pings whoever is asked may not know yet of the opponent that the hub has told of. Too few would have a match
 * that was found paid for again.
 */
const LAG_PINGS = 30;

type MatchmakingState = KnownMatch & {
  /** The newest estimate; its number tells it from an equal one before. */
  wait: { seconds: number; estimate: number };
  /** The first way out that was begun. The other is closed from then on. */
  exit?: 'leaving' | 'playing';
  /**
   * - `leave`: whether to leave; `leaveFailed`: the match could not be cancelled, and goes on
   * - `lost`: nobody is looked for any more, and the fee is back
   * - `declined`: the challenged friend would not play
   */
  dialog?: 'leave' | 'leaveFailed' | 'lost' | 'declined';
};

type Surroundings = {
  choreography: Choreography;
  webRtc: WebRtcContextValue;
  stopHoleHub: () => Promise<void>;
  /** Back to where the search was begun. */
  goBack: () => void;
  openResults: (params: MultiplayerResultsScreenParams) => void;
};

/** The way from a request to the match's first hole, for as long as the screen is shown. */
export function createMatchmaking({ choreography, webRtc, stopHoleHub, goBack, openResults }: Surroundings) {
  const stateAtom = atom<MatchmakingState>({ ...nothingKnown, wait: { seconds: 5, estimate: 0 } });
  const read = () => appStore.get(stateAtom);
  const show = (news: Partial<MatchmakingState>) =>
    appStore.set(stateAtom, (state) => ({ ...state, ...news }));
  const userId = () => appStore.get(userIdAtom) ?? '';

  const request = createSearchRequest();
  const holeGroup = createHoleGroup();
  let isGone = false;
  const isLeaving = () => isGone || read().exit === 'leaving';
  /** "No active request" and "still searching" may answer a ping from before what is known. */
  let pingsBefore = pingsSent();
  /** The player's turn, once the robot is ready. It is not lost for want of a picture. */
  let turn: { isPictureLate: boolean } | undefined;
  let question: 'none' | 'asked' | 'open' = 'none';
  let isLearning = false;
  let isRenewing = false;

  /** Back to the search, also out of the closing sequence. */
  function returnToFinding() {
    const { match, roundAggregate } = read();
    show({ ...nothingKnown, formerIds: [match?.id, roundAggregate?.id], exit: undefined });
    pingsBefore = pingsSent();
    turn = undefined;
    holeGroup.moveTo(undefined);
    choreography.returnToFinding();
  }

  function takeMatch(match: MultiplayerMatchDTO | null | undefined) {
    if (!match || isLeaving()) return;
    const searchesOn = isLookingForOpponent(match) && pingsSent() > pingsBefore;
    if (searchesOn || leadsOn(read(), match, userId())) followMatch(match);
    else void lookUp();
  }

  function followMatch(match: MultiplayerMatchDTO) {
    pingsBefore = pingsSent();
    if (isOver(match)) return endMatch(match);
    if (beginsAnew(read(), match, userId())) returnToFinding();
    const before = read();
    show(withMatch(before, match, userId()));
    const { dialog, opponents, opponentGoesFirst, courses, holes } = read();
    if (dialog === 'lost' || (dialog === 'declined' && !isLookingForOpponent(match))) {
      show({ dialog: undefined });
    }
    if (opponents.length && !before.opponents.length) {
      choreography.showOpponent();
      choreography.showWhoStarts(opponentGoesFirst);
    }
    if (courses.length && !before.courses.length) choreography.showCourses();
    holeGroup.moveTo(holes[0]?.id);
    if (lacksRound(read())) void lookUp();
    if (isLookingForOpponent(match)) void learnSearchRound();
  }

  function takeRound(roundAggregate: RoundAggregate) {
    const verdict = judgeOwnRound(read(), roundAggregate);
    if (verdict === 'news') followRound(roundAggregate);
    if (verdict === 'other') void lookUp();
  }

  function followRound(roundAggregate: RoundAggregate) {
    show({ roundAggregate });
    if (!isReadyToPlay(roundAggregate)) turn = undefined;
    else if (!turn) {
      const begun = { isPictureLate: false };
      turn = begun;
      setTimeout(() => {
        begun.isPictureLate = true;
        goOn();
      }, VIDEO_PATIENCE_MS);
    }
  }

  /** For what is told that contradicts what is known, and after a time without connection: asks how the match stands. */
  async function lookUp() {
    const isAsking = question !== 'none';
    question = 'open';
    if (isAsking) return;
    while (question === 'open' && !isLeaving()) {
      question = 'asked';
      await ask().catch((error) => log.error('the match could not be fetched', errorRecord(error)));
      await timeout(LOOK_PAUSE_MS);
    }
    question = 'none';
  }

  async function ask() {
    const before = read();
    const found = await lookUpRound(userId());
    // A round that isn't found is no end of the match: only the match itself tells.
    const round = found === null ? before.roundAggregate : found;
    if (!round?.round?.id) return;
    const match = await lookUpMatch(round.round.id);
    if (!match || isLeaving()) return;
    const lacksOpponent = isLookingForOpponent(match) && !listOpponents(match, userId()).length;
    const isOld = isFound(before) && lacksOpponent && pingsSent() <= pingsBefore + LAG_PINGS;
    if (isOld || hasMoved(before, read())) {
      question = 'open';
    } else if (isOver(match)) {
      if (match.id === before.match?.id) endMatch(match, round);
    } else if (found || lacksOpponent) {
      followMatch(match);
      if (found && judgeRound(read().roundAggregate, found) !== 'old') followRound(found);
    }
  }

  /** Of an opponent the search hears by pings alone: whoever is asked may still name one who has gone. */
  async function learnSearchRound() {
    if (isLearning || read().searchRound) return;
    isLearning = true;
    const round = await lookUpRound(userId());
    const match = round?.round?.id && (await lookUpMatch(round.round.id));
    // The backend may still speak of the round before.
    if (round && match && match.id === read().match?.id) show({ searchRound: round });
    else await timeout(LEARN_PAUSE_MS);
    isLearning = false;
  }

  /** Somebody may have been found, and have gone again, while nobody listened: such a match is not paid for twice. */
  async function renew() {
    const before = read();
    const { searchRound } = before;
    const match = searchRound?.round?.id ? await lookUpMatch(searchRound.round.id) : null;
    // Where nobody can tell, the next pings ask again.
    const isOpen = match === undefined && pingsSent() <= pingsBefore + LAG_PINGS;
    if (isOpen || isLeaving() || hasMoved(before, read())) return;
    if (match && !isLookingForOpponent(match)) {
      show({ roundAggregate: searchRound });
      return followMatch(match);
    }
    show({ searchRound: undefined });
    const isLost = !(await request.repeat());
    pingsBefore = pingsSent();
    if (isLost && !read().exit) show({ dialog: 'lost' });
  }

  /** Over before it began, as far as this player is concerned. */
  function endMatch(match: MultiplayerMatchDTO, round = read().roundAggregate) {
    if (match.cancelDetails?.cancelledByUserId === userId()) request.noteWithdrawal();
    if (!isFinished(match)) {
      // Behind the news of another match they would be that one's.
      joinHoleChannels(webRtc, []);
      return returnToFinding();
    }
    show({ dialog: undefined });
    // Without its round its results can't be asked for, and the search would pay for another match.
    void goAway(round && (() => showResults(round.id, match)));
  }

  function showResults(roundId: string, match: MultiplayerMatchDTO) {
    openResults({
      roundId,
      courseIds: read().courses.map(({ id }) => id),
      hasCancelled: false,
      isCancelledByServer: false,
      opponentPlayerInfo: listOpponents(match, userId())[0],
      currencyTypePaidWith: UserCurrencyTypeLocal.Unknown,
      currencyAmountPaid: 0,
      numberOfPutts: 0,
      analyticRoundFees: {},
    });
  }

  /** Every way out but the one into the game. */
  async function goAway(open = goBack) {
    show({ exit: 'leaving' });
    choreography.stop();
    // All at once: what closes later could be the next round's.
    const closing = [stopHoleHub(), webRtc.closeConnectionsAndReset(), webRtc.stopWebRtcSignallingHub()];
    appStore.set(mediaProviderClientChannelsAtom, RESET);
    await inTime(Promise.all(closing), CLOSING_PATIENCE_MS).catch((error) => log.error(errorRecord(error)));
    if (!isGone) open();
  }

  /** Into the game, once everything is there and the player has seen who starts. */
  function goOn() {
    const { exit, dialog, roundAggregate, holes, courses, opponents } = read();
    if (isGone || exit || dialog === 'declined' || !holes.length || !choreography.stage.isFinished) return;
    if (!roundAggregate || !turn || !(appStore.get(activeVideoChannelAtom) || turn.isPictureLate)) return;
    show({ exit: 'playing', dialog: undefined });
    choreography.moveToPlaying(() =>
      NavigationService.navigateToGameScreen({
        roundAggregate,
        courses,
        matchHoleMetaData: holes,
        opponentPlayersIconInfo: opponents,
        isResumingRound: false,
        courseAggregateView: null,
      }),
    );
  }

  async function leave() {
    const { exit, dialog } = read();
    if (exit) return;
    show({ exit: 'leaving' });
    try {
      await request.cancel(() => !isGone);
      followBalance();
    } catch (error) {
      log.error('cancelling the match failed', errorRecord(error));
      // Who has heard that it went wrong leaves whatever comes: iPhones know no other way out.
      if (dialog !== 'lost' && dialog !== 'leaveFailed') {
        show({ exit: undefined, dialog: 'leaveFailed' });
        goOn();
        return;
      }
    }
    await goAway();
  }

  function getPlayingStatus() {
    const { match, holes, roundAggregate } = read();
    const [holeId, multiplayerMatchId, roundId] = [holes[0]?.id, match?.id, roundAggregate?.round?.id];
    if (!holeId || !multiplayerMatchId || !roundId || !userId()) return;
    void callHoleHub('ClientGetMyPlayingStatusV4', (hub) =>
      hub.clientGetMyPlayingStatus({ holeId, multiplayerMatchId, userId: userId(), roundId }),
    );
  }

  return {
    stateAtom,
    multiplayerType: request.multiplayerType,
    get state() {
      return read();
    },
    takeMatch,
    takeRound,
    getPlayingStatus,
    goOn,
    leave,

    /** Who still searches hears by the pings. */
    catchUp() {
      if (isFound(read())) void lookUp();
    },

    takeChannels(channels: MediaProviderClientChannel[]) {
      webRtc.toggleAllAudioTracks(false);
      joinHoleChannels(webRtc, channels);
    },

    takeWait: (seconds: number) => show({ wait: { seconds, estimate: read().wait.estimate + 1 } }),

    rejoin: () => holeGroup.rejoin(getPlayingStatus),

    cancelled(match: MultiplayerMatchDTO) {
      if (!isLeaving() && match.id === read().match?.id) endMatch(match);
    },

    /** An answer to an earlier challenge may come late: it must not keep the player from the match that was found. */
    declined() {
      if (read().exit || isFound(read()) || request.multiplayerType === MultiplayerTypeLocal.PvP) return;
      show({ match: undefined, dialog: 'declined' });
    },

    /** The backend looks for nobody: it lost the request, or a match is off and nobody heard of it. */
    async requestAgain() {
      const { exit, dialog } = read();
      if (exit || dialog === 'declined' || dialog === 'lost' || pingsSent() <= pingsBefore) return;
      if (isFound(read())) return void lookUp();
      if (isRenewing) return;
      isRenewing = true;
      await renew();
      isRenewing = false;
    },

    askToLeave(isAsked: boolean) {
      if (!read().exit) show({ dialog: isAsked ? 'leave' : undefined });
    },

    /** There is nothing to cancel, unless there was news of the match since. */
    async leaveDeclined() {
      if (read().exit) return;
      const isStillOn = !!read().match;
      show({ dialog: isStillOn ? 'leave' : undefined });
      await (isStillOn ? leave() : goAway());
    },

    end() {
      isGone = true;
      holeGroup.end();
      choreography.stop();
    },
  };
}
export type Matchmaking = ReturnType<typeof createMatchmaking>;
