/*
 * Records outgoing engagement calls on the simulated device and subscribes push listeners to its
 * "push" event, handing back the unsubscriber.
 */
import type { Engagement } from './engagement';
import { simulated } from './simulatedDevice';

export const engagement: Engagement = {
  setOptOut: (optOut) => simulated.record('engagement.setOptOut', optOut),
  login: (profile) => simulated.record('engagement.login', profile),
  createNotificationChannel: (channel) => simulated.record('engagement.createNotificationChannel', channel),
  onPushTapped: (listener) => simulated.on('push', listener),
};
