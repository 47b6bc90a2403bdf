/*
 * Ties a `RoundStart` to the screen: it gives it the means to connect, release and open, and
 * passes on the hub's announcements and the screen's comings and goings. A start runs from
 * `prepare`, which needs the holes and two connected hubs, to `open`, which leads to the round.
 * The `RoundStart` lives as long as the screen, so it reaches the current functions through the
 * `latest` ref. Rounds synced by the hole hub are kept aside in another ref, and `newest` compares
 * them with the announced one.
 */
import { HubConnectionState } from '@microsoft/signalr';
import { useFocusEffect } from '@react-navigation/native';
import { RESET } from 'jotai/utils';
import { useCallback, useEffect, useRef, useState } from 'react';
import { appStore } from '@/domain/atoms/appStore';
import { mediaProviderClientChannelsAtom } from '@/domain/atoms/courses';
import type { RoundAggregate } from '@/domain/records/round';
import { useAppState } from '@/domain/useAppState';
import { Guid } from '@/realtime/Guid';
import { HubConnectionManager, type HubType } from '@/realtime/HubConnectionManager';
import { useConnectionHub, useHoleHub } from '@/realtime/useSignalRHub';
import { joinHoleChannels } from '@/realtime/videoChannels';
import { useWebRtcContext } from '@/realtime/WebRtcContext';
import { getUserDataState } from '@/services/useGetUserDataState';
import { type RoundScreen, RoundStart } from '../RoundStart';
import { needHoles, type RoundOpeningOptions, useRoundOpening } from './useRoundOpening';

const hubOf = (type: HubType) => HubConnectionManager.getInstance().connections[type];
const isConnected = (type: HubType) => hubOf(type)?.hubConnection.state === HubConnectionState.Connected;

/** A hub that already connects for someone else is waited for, too. */
async function connect(type: HubType, startHub: () => Promise<void>) {
  await startHub();
  await hubOf(type)?.start();
}

/**
 * A missing date gives NaN, and every comparison with NaN is false.
 */
const timeOf = (round: RoundAggregate) => Date.parse(round.updatedDate ?? '');

type Options = RoundOpeningOptions & {
  /** The player has gone on to the round. */
  onOpened: () => void;
};

/** Starts a round on the course, and leads the player to every round that the backend announces meanwhile. */
export function useRoundStart({ onOpened, ...options }: Options) {
  const { readView } = options;
  const { watch, openRound } = useRoundOpening(options);
  const video = useWebRtcContext();
  const [state, setState] = useState({ isStarting: false, error: '' });
  // A ref, because a sync needs no drawing and must be readable in the midst of an opening.
  const syncedRound = useRef<RoundAggregate>(undefined);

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
  // The synced round wins only when it is strictly later. With equal times, or a date missing on
  // either side, the given round stays.
  const newest = (round: RoundAggregate) => {
    const synced = syncedRound.current;
    return synced && timeOf(synced) > timeOf(round) ? synced : round;
  };

  const screen: RoundScreen = {
    show: setState,
    async prepare() {
      const holes = await needHoles(readView().course.id);
      // Without holes there is nothing to play, so no hub is started for it.
      if (!holes.length) return false;
      await connect('HoleHub', holeHub.startHub);
      await connect('WebrtcSignallingHub', video.startWebRtcSignallingHub);
      // Both states are read after the second connect, so a hole hub that dropped out meanwhile
      // counts as not connected, as does a hub that doesn't exist.
      return isConnected('HoleHub') && isConnected('WebrtcSignallingHub');
    },
    // The connections are closed before the signalling hub stops. That last stop isn't waited for,
    // so it doesn't hold up the caller.
    async release() {
      await holeHub.stopHub();
      await video.closeConnectionsAndReset();
      appStore.set(mediaProviderClientChannelsAtom, RESET);
      void video.stopWebRtcSignallingHub();
    },
    async open(round, arrival) {
      // `newest` goes along as a function, because opening waits for the holes and a delay first;
      // a sync that arrives in that time still counts.
      const isOpen = await openRound(round, arrival, newest);
      // Fetched even if the round couldn't be opened; only `onOpened` depends on that.
      void getUserDataState();
      if (isOpen) onOpened();
      return isOpen;
    },
  };
  // A start outlives many drawings; it always meets the screen as it is now.
  const latest = useRef(screen);
  useEffect(() => {
    latest.current = screen;
  });
  // Built once. Each function looks up `latest.current` when it is called; passing `screen` itself
  // would tie the start to the first drawing.
  const [roundStart] = useState(
    () =>
      new RoundStart({
        show: (news) => latest.current.show(news),
        prepare: () => latest.current.prepare(),
        release: () => latest.current.release(),
        open: (round, arrival) => latest.current.open(round, arrival),
      }),
  );

  useConnectionHub({
    subscriptionMethod: 'focus',
    subscriptions: {
      ConnectionHub_broadcastCallerHubConnected: () => void roundStart.lookAgain(),
      ConnectionHub_handlePlayerQueuedForFirstHole: (round) => void roundStart.open(round, 'queued'),
      // A round that already has its robot player or a place in the queue can be opened as it is.
      // Otherwise `RoundStart` is told to resume the active round, without this copy.
      ConnectionHub_handleResumeRound: (round) =>
        void (round.robotPlayer || round.holeQueue
          ? roundStart.open(round, 'resumed')
          : roundStart.resumeActiveRound()),
    },
  });
  useAppState(
    undefined,
    useCallback(() => roundStart.interrupt(), [roundStart]),
  );
  // Nothing happens on focus; the returned cleanup runs on blur and on unmount.
  useFocusEffect(useCallback(() => () => roundStart.leave(), [roundStart]));

  return {
    ...state,
    start() {
      // Read at the press, not at the drawing, so news merged in between is included.
      const { course, tournament } = readView();
      void roundStart.start({ courseId: course.id, tournamentId: tournament?.details?.id ?? Guid.Empty });
    },
    leave: () => roundStart.leave(),
    watch: () => void watch(),
  };
}
