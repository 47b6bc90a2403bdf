/*
 * Passes usage events and user facts to Firebase, or drops them. The choice between the real
 * service and one that does nothing falls once, at import, by the `firebase` setting, so callers
 * need not ask whether the service is on. The real one fetches the Analytics instance inside each
 * call, so importing this asks nothing of it.
 */
import {
  getAnalytics,
  getAppInstanceId,
  logEvent,
  setAnalyticsCollectionEnabled,
  setDefaultEventParameters,
  setUserId,
  setUserProperty,
} from '@react-native-firebase/analytics';
import { buildSettings } from './buildSettings';
import { harmless } from './harmless';

export type EventParameters = Readonly<Record<string, unknown>>;

export type Analytics = {
  setCollectionEnabled(enabled: boolean): Promise<void>;
  /** Null while the service is off. */
  instanceId(): Promise<string | null>;
  track(eventName: string, parameters?: EventParameters): Promise<void>;
  setUserId(id: string): Promise<void>;
  setUserProperty(name: string, value: string): Promise<void>;
  setDefaultParameters(parameters: EventParameters): Promise<void>;
};

const service: Analytics = {
  setCollectionEnabled: (enabled) => setAnalyticsCollectionEnabled(getAnalytics(), enabled),
  instanceId: () => getAppInstanceId(getAnalytics()),
  // Being async, this turns a throw into a rejection.
  track: async (eventName, parameters) => logEvent(getAnalytics(), eventName, parameters),
  // Inside the arrow function the name means the imported function, not this property, so it does
  // not call itself.
  setUserId: (id) => setUserId(getAnalytics(), id),
  setUserProperty: (name, value) => setUserProperty(getAnalytics(), name, value),
  setDefaultParameters: (parameters) => setDefaultEventParameters(getAnalytics(), parameters),
};

const off: Analytics = {
  setCollectionEnabled: async () => {},
  instanceId: async () => null,
  track: async () => {},
  setUserId: async () => {},
  setUserProperty: async () => {},
  setDefaultParameters: async () => {},
};

export const analytics = buildSettings.firebase ? harmless(service, off) : off;
