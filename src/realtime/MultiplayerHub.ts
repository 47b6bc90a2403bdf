import { MultiplayerHubEventType } from '@/domain/AppEventBus';
import { EndpointConfig } from '@/domain/EndpointConfig';
import type { MultiplayerHubEvents } from '@/domain/records/hubs';
import { type ServerEvent, SignalRHub } from './SignalRHub';

const events: Record<keyof MultiplayerHubEvents, ServerEvent> = {
  broadcastCallerHubConnected: { method: 'BroadcastCallerHubConnected' },
  broadcastMatchMakingStarted: { method: 'BroadcastMatchmakingStarted', arguments: [] },
  broadcastMatchUpdateV2: { method: 'BroadcastMatchUpdateV2', acknowledged: true },
  broadcastNoActiveMatchRequest: { method: 'BroadcastNoActiveMatchRequest', arguments: [] },
  broadcastPing: { method: 'BroadcastPing', arguments: [] },
  broadcastMatchCancelled: { method: 'BroadcastMatchCancelled', arguments: [] },
  broadcastMatchCancelledv2: { method: 'BroadcastMatchCancelledv2' },
  broadcastMatchRequestDeclined: { method: 'BroadcastMatchRequestDeclined' },
  broadcastNewFriendMatchRequest: { method: 'BroadcastNewFriendMatchRequest' },
  broadcastFriendNotInMatchMaking: { method: 'BroadcastFriendNotInMatchMaking' },
};

/** Matchmaking, the match as it changes, and challenges between friends. */
export class MultiplayerHub extends SignalRHub<MultiplayerHubEvents> {
  constructor() {
    super(`${EndpointConfig.SIGNALR}/hubs/multiplayer`, MultiplayerHubEventType, events);
  }

  clientPing() {
    return this.invoke('ClientPing');
  }

  clientCancelMatchRequest() {
    return this.invoke('ClientCancelMatchRequest');
  }

  clientCancelMatch(match: unknown) {
    return this.invoke('ClientCancelMatch', match);
  }
}
