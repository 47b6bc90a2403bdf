import { atom } from 'jotai';
import { RESET } from 'jotai/utils';
import { appStore } from '@/domain/atoms/appStore';
import { mediaProviderClientChannelsAtom } from '@/domain/atoms/courses';
import { userIdAtom } from '@/domain/atoms/user';
import {
  MultiplayerMatchStatusLocal,
  MultiplayerTypeLocal,
  RobotViewerTypeLocal,
  UserCurrencyTypeLocal,
} from '@/domain/LocalEnums';
import { NavigationService } from '@/domain/NavigationService';
import type { MultiplayerResultsScreenParams, PlayerIconInfo } from '@/domain/NavScreenKeys';
import type { Course, HoleMetadataDTO } from '@/domain/records/course';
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
import { MatchRequestsAPI } from '@/services/MatchRequestsAPI';
import { MultiplayerAPI } from '@/services/MultiplayerAPI';
import { MultiplayerMatchesAPI } from '@/services/MultiplayerMatchesAPI';
import { isPlainRefusal, isRefusal } from '@/services/rest';
import { listOpponents, lookUpRound } from '@/shell/resumeRound';
import { pingsSent } from '../matchPings';
import { isFinished, isLookingForOpponent } from '../matchStatus';
import { requestedMatch } from '../requestedMatch';
import type { Choreography } from './Choreography';

const log = new ZbqLogger('MatchmakingScreen');

const { Playing } = MultiplayerMatchStatusLocal;
const CANCEL_PATIENCE_MS = 10_000;
const CLOSING_PATIENCE_MS = 2000;
/** How long the pings may take to bring a match whose round is gone. */
const LAST_CHANCE_MS = 3000;
const LOOK_PAUSE_MS = 5000;

type HeadToHead = { player: number; opponent: number };

type MatchmakingState = {
  match?: MultiplayerMatchDTO;
  roundAggregate?: RoundAggregate;
  opponents: PlayerIconInfo[];
  courses: Course[];
  holes: HoleMetadataDTO[];
  headToHead?: HeadToHead;
  opponentGoesFirst: boolean;
  /** The newest estimate; its number tells it from an equal one before. */
  wait: { seconds: number; estimate: number };
  /** The first way out that was begun. The other is closed from then on. */
  exit?: 'leaving' | 'playing';
  isLeaveAsked: boolean;
  /** The match could not be cancelled, and goes on. */
  hasLeaveFailed: boolean;
  /** Nobody is looked for any more, and the fee is back. */
  isMatchLost: boolean;
  isDeclined: boolean;
};

const noMatch = { opponents: [], courses: [], holes: [], opponentGoesFirst: false };
const initialState: MatchmakingState = {
  ...noMatch,
  wait: { seconds: 5, estimate: 0 },
  isLeaveAsked: false,
  hasLeaveFailed: false,
  isMatchLost: false,
  isDeclined: false,
};

const isSpectating = ({ robotViewers }: RoundAggregate) =>
  !!robotViewers?.some(({ robotViewerType }) => robotViewerType === RobotViewerTypeLocal.Spectating);

/** Somebody stands at the robot: from here on the entry fee is spent. */
export const isUnderWay = (round: RoundAggregate | undefined) =>
  !!round && (!!round.robotPlayer || isSpectating(round));

const isReadyToPlay = (round: RoundAggregate | undefined) =>
  !!round && (!!round.robotPlayer?.isReady || isSpectating(round));

function readHeadToHead(
  { multiplayerMatchupStat: stat }: MultiplayerMatchDTO,
  userId: string,
): HeadToHead | undefined {
  const [one = '', two = ''] = stat?.userIds ?? [];
  const won = (id: string) => stat?.timesWon?.[id];
  if (!userId || !stat?.matchesFinished || typeof won(one) !== 'number' || typeof won(two) !== 'number') {
    return undefined;
  }
  return { player: won(userId) ?? 0, opponent: won(one === userId ? two : one) ?? 0 };
}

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
  const stateAtom = atom(initialState);
  const read = () => appStore.get(stateAtom);
  const show = (news: Partial<MatchmakingState>) =>
    appStore.set(stateAtom, (state) => ({ ...state, ...news }));
  const userId = () => appStore.get(userIdAtom) ?? '';

  const request = requestedMatch();

  let isGone = false;
  /** Kept when a match is forgotten: what is older belongs to that one. */
  let roundDate: number | undefined;
  let matchRoundId: string | undefined;
  let askedStatus = '';
  let posting: Promise<unknown> | undefined;
  let sending: AbortController | undefined;
  // "No active request" may answer a ping from before the request.
  let pingsBefore = pingsSent();
  let unfinishedUpdates = 0;
  let updatesBeforeDecline = 0;
  /** One that got no answer may still arrive, and nothing that it ends is asked for again. */
  let hasSentCancel = false;
  let picturePatience: ReturnType<typeof setTimeout> | undefined;
  let isPictureLate = false;
  let isFetchingRound = false;
  const stopWaitingForPicture = () => {
    clearTimeout(picturePatience);
    [picturePatience, isPictureLate] = [undefined, false];
  };

  let groupMoves: Promise<unknown> = Promise.resolve();
  let group: string | undefined;
  const joinGroup = (holeId: string) =>
    callHoleHub('ClientAddPlayerToHoleGroup', (hub) => hub.clientAddPlayerToHoleGroup(holeId));
  /** One after another: a player belongs to one hole's group at most. */
  const moveToGroup = (holeId: string | undefined) => {
    groupMoves = groupMoves.then(async () => {
      const former = group;
      if (isGone || former === holeId) return;
      group = holeId;
      if (former) {
        await callHoleHub('ClientRemovePlayerFromHoleGroup', (hub) =>
          hub.clientRemovePlayerFromHoleGroup(former),
        );
      }
      if (holeId) await joinGroup(holeId);
    });
  };

  function getPlayingStatus() {
    const { match, holes, roundAggregate } = read();
    const [holeId, multiplayerMatchId, roundId] = [holes[0]?.id, match?.id, roundAggregate?.round?.id];
    if (!holeId || !multiplayerMatchId || !roundId || !userId()) return;
    askedStatus = [holeId, multiplayerMatchId, roundId].join();
    void callHoleHub('ClientGetMyPlayingStatusV4', (hub) =>
      hub.clientGetMyPlayingStatus({ holeId, multiplayerMatchId, userId: userId(), roundId }),
    );
  }
  /** Once for each hole, match and round; later only when the backend says so. */
  function getFirstPlayingStatus() {
    const { match, holes, roundAggregate } = read();
    if ([holes[0]?.id, match?.id, roundAggregate?.round?.id].join() !== askedStatus) getPlayingStatus();
  }

  function returnToFinding() {
    matchRoundId = undefined;
    askedStatus = '';
    moveToGroup(undefined);
    joinHoleChannels(webRtc, []);
    stopWaitingForPicture();
    show({
      ...noMatch,
      match: undefined,
      roundAggregate: undefined,
      headToHead: undefined,
      exit: read().exit === 'leaving' ? 'leaving' : undefined,
    });
    choreography.returnToFinding();
  }

  const hasFound = () => {
    const { opponents, courses, holes } = read();
    return opponents.length + courses.length + holes.length > 0;
  };

  function takeMatch(match: MultiplayerMatchDTO | null | undefined) {
    const { match: present, exit } = read();
    if (!match || exit === 'leaving') return;
    const isOther = match.id !== present?.id;
    if (isFinished(match)) {
      if (!isOther) endMatch(match);
      return;
    }
    unfinishedUpdates += 1;
    if (read().isMatchLost) show({ isMatchLost: false, isLeaveAsked: false });
    if (!isLookingForOpponent(match)) show({ isDeclined: false });
    const opponents = listOpponents(match, userId());
    const [former] = read().opponents;
    const hasLostOpponent =
      isLookingForOpponent(match) && !!former && opponents[0]?.userDisplay.id !== former.userDisplay.id;
    if (hasLostOpponent || (isOther && hasFound())) returnToFinding();

    show({ match });
    const { orderedUserDisplays: players, userProgressionLevelNumberDict: levels } = match;
    if (players?.length && levels && !read().opponents.length) {
      const opponentGoesFirst = players[0]?.id !== userId();
      show({ opponents, headToHead: readHeadToHead(match, userId()) });
      if (opponents.length) {
        show({ opponentGoesFirst });
        choreography.showOpponent();
        choreography.showWhoStarts(opponentGoesFirst);
      }
    }
    if (match.orderedCourses?.length && !read().courses.length) {
      show({ courses: match.orderedCourses });
      choreography.showCourses();
    }
    if (match.orderedHoleMetadatas?.length) {
      show({ holes: match.orderedHoleMetadatas });
      moveToGroup(match.orderedHoleMetadatas[0]?.id);
    }
    getFirstPlayingStatus();
    // The pings repeat how the match stands, but nobody repeats the player's round, whose turn may be running out.
    const isRoundMissed =
      !isOther &&
      present?.status === Playing &&
      match.status === Playing &&
      !isUnderWay(read().roundAggregate);
    if (isRoundMissed) void fetchMissedRound();
  }

  /** Pings come faster than there can be news. */
  async function fetchMissedRound() {
    if (isFetchingRound) return;
    isFetchingRound = true;
    await catchUp();
    await timeout(LOOK_PAUSE_MS);
    isFetchingRound = false;
  }

  function takeRound(roundAggregate: RoundAggregate) {
    const date = Date.parse(roundAggregate.updatedDate ?? '');
    if (roundDate !== undefined && !(date > roundDate)) return;
    roundDate = Number.isNaN(date) ? undefined : date;
    if (roundAggregate.round?.id) matchRoundId = roundAggregate.id;
    show({ roundAggregate });
    getFirstPlayingStatus();
    if (!isReadyToPlay(roundAggregate)) return stopWaitingForPicture();
    picturePatience ??= setTimeout(() => {
      isPictureLate = true;
      goOn();
    }, VIDEO_PATIENCE_MS);
  }

  /** For every way out but the one into the game. */
  async function letGo() {
    const closing = (async () => {
      await stopHoleHub();
      await webRtc.closeConnectionsAndReset();
    })();
    await inTime(closing, CLOSING_PATIENCE_MS).catch((error) => log.error(errorRecord(error)));
    appStore.set(mediaProviderClientChannelsAtom, RESET);
    webRtc.stopWebRtcSignallingHub().catch(log.error);
  }

  async function showResults(
    roundId: string,
    isCancelledByServer: boolean,
    opponentPlayerInfo = read().opponents[0],
  ) {
    const { exit, courses } = read();
    if (exit === 'leaving') return;
    show({ exit: 'leaving', isLeaveAsked: false });
    choreography.stop();
    await letGo();
    if (isGone) return;
    openResults({
      roundId,
      courseIds: courses.map(({ id }) => id),
      // Nothing is left of such a match but the question what was wrong.
      hasCancelled: isCancelledByServer,
      isCancelledByServer,
      opponentPlayerInfo,
      currencyTypePaidWith: UserCurrencyTypeLocal.Unknown,
      currencyAmountPaid: 0,
      numberOfPutts: 0,
      analyticRoundFees: {},
    });
  }

  /** Over before it began, as far as this player is concerned. */
  function endMatch(match: MultiplayerMatchDTO) {
    if (!isFinished(match)) returnToFinding();
    else if (matchRoundId) void showResults(matchRoundId, false, listOpponents(match, userId())[0]);
    // Its results can't be asked for, and the search would pay for another match.
    else if (read().exit !== 'leaving') void goAway();
  }

  async function goAway() {
    show({ exit: 'leaving' });
    choreography.stop();
    await letGo();
    if (!isGone) goBack();
  }

  /** Into the game, once everything is there and the player has seen who starts. */
  function goOn() {
    const { exit, isDeclined, roundAggregate, holes, courses, opponents } = read();
    if (exit || isDeclined || !roundAggregate || !holes.length || !choreography.stage.isFinished) return;
    if (!isReadyToPlay(roundAggregate) || !(appStore.get(activeVideoChannelAtom) || isPictureLate)) return;
    show({ exit: 'playing', isLeaveAsked: false });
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
    if (read().exit) return;
    show({ exit: 'leaving', hasLeaveFailed: false });
    // A request that is on its way would outlive the cancellation.
    if (posting) await inTime(posting, CANCEL_PATIENCE_MS).catch(() => sending?.abort());
    hasSentCancel = true;
    const hasNoRound = async () => (await lookUpRound(userId(), CANCEL_PATIENCE_MS)) === null;
    const limits = { patienceMs: CANCEL_PATIENCE_MS, mayRepeat: () => !isGone, trustsFirstLook: true };
    try {
      if (userId()) await MultiplayerAPI.cancelMatch(userId()).settle(hasNoRound, limits);
    } catch (error) {
      log.error('cancelling the match failed', errorRecord(error));
      show({ exit: undefined, hasLeaveFailed: true });
      goOn();
      return;
    }
    await goAway();
  }

  const fetchMatch = async (roundId: string) =>
    (await inTime(MultiplayerMatchesAPI.getMultiplayerMatchesByRoundId(roundId))).data;

  /** After a time without connection much may have happened that nobody repeats. */
  async function catchUp() {
    const { opponents, match } = read();
    if (!opponents.length) return;
    const seen = unfinishedUpdates;
    const round = await lookUpRound(userId());
    const isOutdated = () => isGone || read().exit === 'leaving' || read().match?.id !== match?.id;
    if (round === undefined || isOutdated()) return;
    if (round === null) {
      await timeout(LAST_CHANCE_MS);
      if (isOutdated() || unfinishedUpdates !== seen) return;
      if (!matchRoundId) return returnToFinding();
      const ended = await fetchMatch(matchRoundId).catch(() => undefined);
      if (!isOutdated()) await showResults(matchRoundId, !(ended && isFinished(ended)));
      return;
    }
    try {
      const data = await fetchMatch(round.round?.id ?? '');
      if (!data || isOutdated()) return;
      // A new match first forgets the one before, with its round, and a finished one needs its round for the results.
      if (!isFinished(data)) takeMatch(data);
      takeRound(round);
      if (isFinished(data)) takeMatch(data);
    } catch (error) {
      log.error('the match could not be fetched', errorRecord(error));
    }
  }

  return {
    stateAtom,
    /** Unknown where the search was begun on another phone. */
    request,
    get state() {
      return read();
    },
    takeMatch,
    takeRound,
    getPlayingStatus,
    goOn,

    takeChannels(channels: MediaProviderClientChannel[]) {
      // Those of a hole that was left may still be on their way.
      if (!read().holes.length) return;
      webRtc.toggleAllAudioTracks(false);
      joinHoleChannels(webRtc, channels);
    },

    takeWait: (seconds: number) => show({ wait: { seconds, estimate: read().wait.estimate + 1 } }),

    /** The hole hub has a new connection, which belongs to no group yet. */
    rejoin() {
      groupMoves = groupMoves.then(async () => {
        if (!group || isGone) return;
        await joinGroup(group);
        getPlayingStatus();
      });
    },

    cancelled(match: MultiplayerMatchDTO) {
      const { exit, match: present } = read();
      if (exit === 'leaving' || match.cancelDetails?.cancelledByUserId === userId()) return;
      if (present && present.id !== match.id) return;
      endMatch(match);
    },

    declined() {
      const { exit, match } = read();
      // An answer to an earlier challenge may come late: it must not keep the player from the match that was found.
      const isEarlier =
        request?.config.multiplayerType === MultiplayerTypeLocal.PvP ||
        (match && !isLookingForOpponent(match));
      if (exit || isEarlier) return;
      updatesBeforeDecline = unfinishedUpdates;
      show({ isDeclined: true, isLeaveAsked: false, isMatchLost: false });
    },

    /**
     * The backend looks for nobody. A lost search for anybody is posted again; a friend may have declined while nobody
     * listened, and is not asked twice.
     */
    async requestAgain() {
      const { match, exit, isDeclined, isMatchLost } = read();
      if (exit || isDeclined || isMatchLost || posting || pingsSent() <= pingsBefore) return;
      // Nobody is looked for, as an opponent was found, or the match is off and nobody heard of it.
      if (match?.status != null && !isLookingForOpponent(match)) return void fetchMissedRound();
      if (hasFound()) returnToFinding();
      if (request?.config.multiplayerType !== MultiplayerTypeLocal.PvP || hasSentCancel) {
        show({ isMatchLost: true, isLeaveAsked: true });
        return;
      }
      sending = new AbortController();
      // Without an answer the next ping tells.
      const { signal } = sending;
      posting = MatchRequestsAPI.startMatchmaking(request).settle(
        async (failure) => !isPlainRefusal(failure),
        { signal },
      );
      try {
        await posting;
      } catch (error) {
        log.error('looking for an opponent again failed', errorRecord(error));
        if (isRefusal(error) && !read().exit) show({ isMatchLost: true, isLeaveAsked: true });
      }
      posting = undefined;
      pingsBefore = pingsSent();
    },

    catchUp,

    askToLeave: (isLeaveAsked: boolean) => {
      if (!read().exit) show({ isLeaveAsked, hasLeaveFailed: false });
    },

    leave,

    /** The challenged friend would not play: there is nothing to cancel, unless there was news of the match since. */
    async leaveDeclined() {
      if (read().exit) return;
      const isStillOn = unfinishedUpdates > updatesBeforeDecline;
      show({ isDeclined: false, isLeaveAsked: isStillOn });
      await (isStillOn ? leave() : goAway());
    },

    end() {
      isGone = true;
      stopWaitingForPicture();
      choreography.stop();
    },
  };
}
export type Matchmaking = ReturnType<typeof createMatchmaking>;
