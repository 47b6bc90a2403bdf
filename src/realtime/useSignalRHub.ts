import { HubConnectionState } from '@microsoft/signalr';
import { NavigationContext } from '@react-navigation/native';
import { useCallback, useContext, useEffect, useRef, useState } from 'react';
import { AppEventBus, type AppEvents, type AppTopic } from '@/domain/AppEventBus';
import { useAppState } from '@/domain/useAppState';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { HubConnectionManager, type HubOf, HubType } from './HubConnectionManager';

const log = new ZbqLogger('useSignalRHub');

type Subscriptions = { [Topic in AppTopic]?: (payload: AppEvents[Topic]) => void };

/** Taken once, when the widget is first shown: handlers read a screen's later state through its references. */
export type HubOptions = {
  subscriptions?: Subscriptions | null;
  /** Starts the hub when the widget is shown or, with "focus", each time its screen gains focus. */
  attemptStartHubOnInit?: boolean | null;
  subscriptionMethod?: 'mount' | 'focus' | null;
  stopOnUnmount?: boolean | null;
};

function subscribe<Topic extends AppTopic>(topic: Topic, subscriptions: Subscriptions) {
  const handler = subscriptions[topic];
  return handler ? AppEventBus.on(topic, handler) : () => {};
}

function subscribeAll(subscriptions: Subscriptions) {
  const topics = Object.keys(subscriptions) as AppTopic[];
  const ends = topics.map((topic) => subscribe(topic, subscriptions));
  return () => {
    for (const end of ends) end();
  };
}

function useSignalRHub<Type extends HubType>(type: Type, given: HubOptions = {}) {
  const [options] = useState(given);
  // Missing outside of screens, where nothing gains or loses focus.
  const navigation = useContext(NavigationContext);
  const hubRef = useRef<HubOf<Type>>(undefined);
  const restartInForeground = useRef(false);

  const startHub = useCallback(async () => {
    try {
      const hub = HubConnectionManager.getInstance().CreateOrReturnHubConnectionOfType(type);
      hubRef.current = hub;
      restartInForeground.current = false;
      const { state } = hub.hubConnection;
      if (state === HubConnectionState.Connected || state === HubConnectionState.Connecting) return;
      await hub.start();
    } catch (error) {
      // Such as a build without the backend's address.
      log.error('Starting failed', type, error);
    }
  }, [type]);

  const stopHub = useCallback(async () => {
    // Also for a stop in the background.
    restartInForeground.current = false;
    // Stopped through another widget. By now the manager may hold a new hub, which is not ours to stop.
    if (hubRef.current?.askedForClose) return;
    hubRef.current = undefined;
    await HubConnectionManager.getInstance().stopAllConnectionsOfType(type);
  }, [type]);

  useEffect(() => {
    let unsubscribe: (() => void) | undefined;
    const enter = () => {
      if (unsubscribe) return;
      unsubscribe = subscribeAll(options.subscriptions ?? {});
      if (options.attemptStartHubOnInit ?? true) startHub();
    };
    const leave = () => {
      unsubscribe?.();
      unsubscribe = undefined;
    };

    const followsFocus = options.subscriptionMethod === 'focus' && navigation;
    if (!followsFocus || navigation.isFocused()) enter();
    const ends = followsFocus
      ? [navigation.addListener('focus', enter), navigation.addListener('blur', leave)]
      : [];
    return () => {
      for (const end of ends) end();
      leave();
      if (options.stopOnUnmount) stopHub();
    };
  }, [options, navigation, startHub, stopHub]);

  useAppState(
    useCallback(() => {
      if (restartInForeground.current) startHub();
    }, [startHub]),
    useCallback(() => {
      if (hubRef.current) restartInForeground.current = true;
      hubRef.current = undefined;
      HubConnectionManager.getInstance().pause(type).catch(log.error);
    }, [type]),
  );

  return { hubRef, startHub, stopHub };
}

export const useConnectionHub = (options?: HubOptions) => useSignalRHub(HubType.ConnectionHub, options);
export const useHoleHub = (options?: HubOptions) => useSignalRHub(HubType.HoleHub, options);
export const useMultiplayerHub = (options?: HubOptions) => useSignalRHub(HubType.MultiplayerHub, options);
export const useWebRtcSignallingHub = (options?: HubOptions) =>
  useSignalRHub(HubType.WebrtcSignallingHub, options);
