/*
 * Checks, with fake timers and a mocked `invoke`, that `LiveVideo` doesn't pile up leaves and
 * joins while its hub is disconnected, and retries once it is connected.
 */
import { HubConnectionState } from '@microsoft/signalr';
import { EndpointConfig } from '@/domain/EndpointConfig';
import { MediaProviderMediaModeLocal } from '@/domain/LocalEnums';
import { MediaProvidersAPI } from '@/services/MediaProvidersAPI';
import { LiveVideo } from './LiveVideo';
import { WebRTCSignallingHub } from './WebRTCSignallingHub';

test('a channel without a picture is asked for again only once there is a signalling hub', async () => {
  jest.useFakeTimers();
  // A failing status request must not stop the join. Each join asks once, so the single call below
  // confirms a single join.
  const askProvider = jest.spyOn(MediaProvidersAPI, 'get').mockRejectedValue(new Error('No answer'));
  jest.spyOn(console, 'error').mockImplementation(() => {});
  Object.assign(EndpointConfig, { SIGNALING_SERVER: 'https://signalling.test' });
  const hub = new WebRTCSignallingHub();
  const invoke = jest.spyOn(hub, 'invoke').mockResolvedValue(undefined);
  const moves = () =>
    invoke.mock.calls.map(([method]) => method).filter((method) => method !== 'ClientLogInfo');
  const video = new LiveVideo(() => hub);

  video.updateChannels([{ channel: 'green', mediaMode: MediaProviderMediaModeLocal.Mixed }]);
  await jest.advanceTimersByTimeAsync(60_000);
  expect([askProvider.mock.calls.length, moves()]).toEqual([1, ['ClientJoin']]);

  jest.spyOn(hub.hubConnection, 'state', 'get').mockReturnValue(HubConnectionState.Connected);
  // The 8-second wait has restarted up to second 56, so it next ends at 64, and the one after at
  // 72. Stopping at 70 catches exactly one retry.
  await jest.advanceTimersByTimeAsync(10_000);
  expect(moves()).toEqual(['ClientJoin', 'ClientLeave', 'ClientJoin']);
  await video.closeConnectionsAndReset();
});
