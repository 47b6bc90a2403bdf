/*
 * Keeps one LiveVideo alive for everything below the provider and joins it to the rest of the app.
 * Signalling events from the AppEventBus go straight to its handlers, a change of network or a
 * return to the foreground makes it reconnect its channels, and the background pauses it.
 * Components reach it through the context, whose functions pass calls on to this one object, to
 * the signalling hub's hook or to the iOS audio helpers.
 */
import { useAtomValue } from 'jotai';
import { createContext, type ReactNode, useContext, useEffect, useMemo, useState } from 'react';
import { AppEventBus, NetworkChangeEventType, WebRtcSignallingHubEventType } from '@/domain/AppEventBus';
import { backgroundMusicAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { webRtcChannelsDetailsAtom } from '@/domain/atoms/realtime';
import type { ChannelRequest } from '@/domain/records/video';
import { useAppState } from '@/domain/useAppState';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { device } from '@/platform/device';
import { liveAudio } from '@/platform/liveAudio';
import { StorageHelper } from '@/services/storage';
import { cleanupAudioIos } from '@/ui/cleanupAudioIos';
import { LiveVideo } from './LiveVideo';
import { useWebRtcSignallingHub } from './useSignalRHub';

const log = new ZbqLogger('WebRtcContextProvider');

export type WebRtcContextValue = {
  startWebRtcSignallingHub(): Promise<void>;
  stopWebRtcSignallingHub(): Promise<void>;
  /** Joins the new ones of these channels and leaves all others. */
  updateChannels(requests: ChannelRequest[]): Promise<void>;
  closeConnectionsAndReset(): Promise<void>;
  toggleAllAudioTracks(enabled: boolean): void;
  setupAudioIos(): void;
  cleanupAudioIos(): void;
};

const nothing = async () => {};

/**
 * Without a provider above it, a component gets these defaults, so its calls do nothing and raise
 * no error.
 */
export const WebRtcContext = createContext<WebRtcContextValue>({
  startWebRtcSignallingHub: nothing,
  stopWebRtcSignallingHub: nothing,
  updateChannels: nothing,
  closeConnectionsAndReset: nothing,
  toggleAllAudioTracks() {},
  setupAudioIos() {},
  cleanupAudioIos() {},
});

export const useWebRtcContext = () => useContext(WebRtcContext);

/**
 * Callers get no sign of the outcome: other systems and muted in-game sound end it early, and a
 * failure to switch the audio only reaches the log.
 */
function setupAudioIos() {
  if (device.os !== 'ios') return;
  if (StorageHelper.getMuteInGameSound())
    log.warn('setupAudioIos - Attempted to setup audio when volume is muted');
  else liveAudio.videoChat().catch(log.error);
}

/** Owns the hole's live video above all screens, so that it survives the way from one screen to the next. */
export function WebRtcContextProvider({ children }: { children: ReactNode }) {
  const { hubRef, startHub, stopHub } = useWebRtcSignallingHub({ attemptStartHubOnInit: false });
  // The initializer runs once, so renders share one LiveVideo. It gets a getter and not the hub
  // itself, because the ref is still to be filled and its hub may be replaced later.
  const [video] = useState(() => new LiveVideo(() => hubRef.current));

  useEffect(() => {
    const ends = [
      AppEventBus.on(WebRtcSignallingHubEventType.broadcastAddPeer, video.onAddPeer),
      AppEventBus.on(WebRtcSignallingHubEventType.broadcastSessionDescription, video.onSessionDescription),
      AppEventBus.on(WebRtcSignallingHubEventType.broadcastICECandidate, video.onIceCandidate),
      AppEventBus.on(WebRtcSignallingHubEventType.broadcastRemovePeer, video.onRemovePeer),
      AppEventBus.on(WebRtcSignallingHubEventType.broadcastChannelFull, video.onPeerFull),
      AppEventBus.on(WebRtcSignallingHubEventType.broadcastOnReconnect, video.onSignallingReconnect),
      AppEventBus.on(NetworkChangeEventType.onChange, () => {
        video.reconnectToAllChannels('network_switch').catch(log.error);
      }),
    ];
    // Unsubscribing comes first, so that no late event reaches the video while it closes its
    // connections.
    return () => {
      for (const end of ends) end();
      video.closeConnectionsAndReset().catch(log.error);
    };
  }, [video]);

  // Behind the hub's own hook, which has started a new hub by the time the channels reconnect.
  const [appStateHandlers] = useState(() => ({
    // Kept in state so that useAppState is given the same two functions on each render.
    foreground: () => void video.reconnectToAllChannels('fg').catch(log.error),
    background: () => video.pause(),
  }));
  useAppState(appStateHandlers.foreground, appStateHandlers.background);

  // Only the number of channels counts: the effect below runs on mount and when that number
  // changes, not when one channel takes the place of another in a single update.
  const liveChannels = useAtomValue(webRtcChannelsDetailsAtom).length;
  // biome-ignore lint/correctness/useExhaustiveDependencies: an iPhone's music ends with live sound
  useEffect(() => {
    // Read from the store without subscribing, so a change of music does not run this effect.
    // Music not marked as playing stays off.
    const music = appStore.get(backgroundMusicAtom)?.sound;
    if (music?.isPlaying) music.play();
  }, [liveChannels]);

  // Keeps its identity while startHub and stopHub keep theirs; a new object on each render would
  // render every consumer again.
  const context = useMemo<WebRtcContextValue>(
    () => ({
      startWebRtcSignallingHub: startHub,
      stopWebRtcSignallingHub: stopHub,
      updateChannels: (requests) => video.updateChannels(requests),
      closeConnectionsAndReset: () => video.closeConnectionsAndReset(),
      toggleAllAudioTracks: (enabled) => video.toggleAllAudioTracks(enabled),
      setupAudioIos,
      cleanupAudioIos,
    }),
    [video, startHub, stopHub],
  );
  return <WebRtcContext.Provider value={context}>{children}</WebRtcContext.Provider>;
}
