import { HubConnectionState } from '@microsoft/signalr';
import { useFocusEffect } from '@react-navigation/native';
import { RESET } from 'jotai/utils';
import { useCallback, useEffect, useRef, useState } from 'react';
import { appStore } from '@/domain/atoms/appStore';
import { mediaProviderClientChannelsAtom } from '@/domain/atoms/courses';
import type { CourseAggregateView } from '@/domain/records/course';
import type { RoundAggregate } from '@/domain/records/round';
import { useAppState } from '@/domain/useAppState';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { Guid } from '@/realtime/Guid';
import { HubConnectionManager, type HubType } from '@/realtime/HubConnectionManager';
import { useConnectionHub, useHoleHub } from '@/realtime/useSignalRHub';
import { joinHoleChannels } from '@/realtime/videoChannels';
import { useWebRtcContext } from '@/realtime/WebRtcContext';
import { inTime } from '@/services/inTime';
import { logRefusal } from '@/services/logRefusal';
import { RoundsAPI } from '@/services/RoundsAPI';
import { StorageHelper } from '@/services/storage';
import { TournamentsAPI } from '@/services/TournamentsAPI';
import { needHoles } from '@/services/useGetRoundMetaData';
import { followBalance } from '@/services/useGetUserDataState';
import { type RoundHost, roundStart } from './RoundStart';
import { runningTournament } from './round/runningTournament';
import { type RoundOpeningOptions, useRoundOpening } from './round/useRoundOpening';

const log = new ZbqLogger('useRoundStart');

/** A round that is paid for without its tournament doesn't count there; none is worth a longer wait. */
const TOURNAMENT_PATIENCE_MS = 6500;

const hubOf = (type: HubType) => HubConnectionManager.getInstance().connections[type];
const isConnected = (type: HubType) => hubOf(type)?.hubConnection.state === HubConnectionState.Connected;

/** A hub that already connects for someone else is waited for, too. */
async function connect(type: HubType, startHub: () => Promise<void>) {
  await startHub();
  await hubOf(type)?.start();
}

async function findTournamentId(view: CourseAggregateView) {
  const known = runningTournament(view);
  if (known) return known.details?.id;
  try {
    const { data } = await inTime(TournamentsAPI.getActiveByCourseId(view.course.id), TOURNAMENT_PATIENCE_MS);
    return data?.details?.id;
  } catch (error) {
    logRefusal(log, error);
    return undefined;
  }
}

const timeOf = (round: RoundAggregate) => Date.parse(round.updatedDate ?? '');

type Options = RoundOpeningOptions &
  Partial<Pick<RoundHost, 'isWanted'>> & {
    /** A round leads the player away; false: it could not go on. */
    onLeaving?: (isLeaving: boolean) => void;
    /** The player has gone on to the round. */
    onOpened?: () => void;
    /** The screen goes on with its hubs when no round comes of a start. */
    keepsHubs?: boolean;
  };

/**
 * Makes a screen a way into a round: one that is started here, and every one that the backend announces meanwhile.
 * What differs between screens is what they show, and whether the round goes on there or on another one.
 */
export function useRoundStart({ onLeaving, onOpened, ...options }: Options) {
  const { readView } = options;
  const { watch, openRound } = useRoundOpening(options);
  const video = useWebRtcContext();
  const [state, setState] = useState({ isStarting: false, error: '' });
  const syncedRound = useRef<RoundAggregate>(undefined);
  const tournamentId = useRef<string>(undefined);

  useConnectionHub({ subscriptionMethod: 'focus' });
  const holeHub = useHoleHub({
    subscriptionMethod: 'focus',
    attemptStartHubOnInit: false,
    subscriptions: {
      HoleHub_broadcastCurrentWebRtcChannelsv2: ({ channels }) => joinHoleChannels(video, channels),
      HoleHub_broadcastRoundAggregateSync: (round) => {
        syncedRound.current = round;
      },
    },
  });
  /** The hub may still speak of the round before. */
  const newest = (round: RoundAggregate) => {
    const synced = syncedRound.current;
    return synced?.id === round.id && timeOf(synced) > timeOf(round) ? synced : round;
  };

  const host: Required<RoundHost> = {
    show: setState,
    isWanted: options.isWanted ?? (() => true),
    async prepare() {
      const view = readView();
      if (!view) return false;
      const tournament = findTournamentId(view);
      const holes = await needHoles(view.course.id);
      if (!holes.length) return false;
      await connect('HoleHub', holeHub.startHub);
      await connect('WebrtcSignallingHub', video.startWebRtcSignallingHub);
      tournamentId.current = await tournament;
      return isConnected('HoleHub') && isConnected('WebrtcSignallingHub');
    },
    async release() {
      if (options.keepsHubs) return;
      // After a lost connection request it takes a minute and a half to close, and the next round has its own by then.
      void holeHub.stopHub();
      await video.closeConnectionsAndReset();
      appStore.set(mediaProviderClientChannelsAtom, RESET);
      void video.stopWebRtcSignallingHub();
    },
    pay: (mayRepeat) =>
      RoundsAPI.startRound(
        { courseId: readView()?.course.id ?? '', tournamentId: tournamentId.current ?? Guid.Empty },
        StorageHelper.getToken(),
        mayRepeat,
      ),
    async open(round, arrival) {
      onLeaving?.(true);
      let isOpen = false;
      try {
        isOpen = await openRound(round, arrival, newest);
      } finally {
        if (!isOpen) onLeaving?.(false);
      }
      // Its price leaves the balance some seconds later.
      followBalance();
      if (isOpen) onOpened?.();
      return isOpen;
    },
  };
  // A start outlives many drawings, and even its screen; it always meets the screen as it is now.
  const latest = useRef(host);
  useEffect(() => {
    latest.current = host;
  });
  const [lasting] = useState<Required<RoundHost>>(() => ({
    show: (news) => latest.current.show(news),
    isWanted: (round, arrival) => latest.current.isWanted(round, arrival),
    prepare: () => latest.current.prepare(),
    release: () => latest.current.release(),
    pay: (mayRepeat) => latest.current.pay(mayRepeat),
    open: (round, arrival) => latest.current.open(round, arrival),
  }));
  useFocusEffect(useCallback(() => roundStart.enter(lasting), [lasting]));
  useAppState(
    useCallback(() => roundStart.comeBack(), []),
    useCallback(() => roundStart.interrupt(), []),
  );

  return {
    ...state,
    start: () => void roundStart.start(),
    leave: () => roundStart.leave(),
    watch: () => void watch(),
  };
}
