/*
 * Passes signalling messages between connections, known by `client.id`. `connected` registers a
 * connection's send function, through which messages can reach it, and `disconnected` takes it out
 * again.
 */
import type { Backend } from '../Backend';
import type { HubClient, HubDefinition } from '../server/Hub';
import { number, record, text } from '../server/input';

export function signallingHub({ signalling }: Backend): HubDefinition {
  // Builds the handler for one event: it forwards the payload to `signalling` under that name,
  // with the sender's id.
  const relay = (method: string) => (client: HubClient, message: unknown) =>
    signalling.relay(client.id, method, record(message));
  return {
    connected(client) {
      signalling.add(client.id, (method, payload) => client.send(method, payload));
      client.send('BroadcastCallerHubConnected', client.id);
    },
    disconnected: (client) => signalling.remove(client.id),
    methods: {
      ClientConnected: () => {},
      ClientJoin(client, channel, details) {
        // The hub's group and the signalling channel are kept in step, here and in `ClientLeave`.
        client.groups.add(text(channel));
        signalling.join(client.id, text(channel), number(record(details).ClientType));
      },
      ClientLeave(client, channel) {
        client.groups.delete(text(channel));
        signalling.leave(client.id, text(channel));
      },
      ClientRelaySessionDescription: relay('BroadcastSessionDescription'),
      ClientRelayIceCandidate: relay('BroadcastICECandidate'),
      ClientRecordQualityStatistics: () => {},
      ClientLogInfo: () => {},
    },
  };
}
