/*
 * Greets a new connection with its id and answers a ping twice: a plain pong, then how the
 * player's match stands.
 */
import type { Backend } from '../Backend';
import type { HubDefinition } from '../server/Hub';

export function multiplayerHub({ matches }: Backend): HubDefinition {
  return {
    acknowledged: ['BroadcastMatchUpdateV2'],
    connected: (client) => client.send('BroadcastCallerHubConnected', client.id),
    methods: {
      ClientPing(client) {
        client.answer('BroadcastPing');
        matches.ping(client);
      },
    },
  };
}
