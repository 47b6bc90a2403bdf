import { ZbqLogger } from '@/domain/ZbqLogger';
import { ConnectionHub } from './ConnectionHub';
import { HoleHub } from './HoleHub';
import { MultiplayerHub } from './MultiplayerHub';
import { WebRTCSignallingHub } from './WebRTCSignallingHub';

const log = new ZbqLogger('HubConnectionManager');

type Hubs = {
  ConnectionHub: ConnectionHub;
  HoleHub: HoleHub;
  WebrtcSignallingHub: WebRTCSignallingHub;
  MultiplayerHub: MultiplayerHub;
};

export type HubType = keyof Hubs;
export type HubOf<Type extends HubType> = Hubs[Type];

export const HubType = {
  ConnectionHub: 'ConnectionHub',
  HoleHub: 'HoleHub',
  WebrtcSignallingHub: 'WebrtcSignallingHub',
  MultiplayerHub: 'MultiplayerHub',
} as const satisfies { [Type in HubType]: Type };

const makeHub: { [Type in HubType]: () => Hubs[Type] } = {
  ConnectionHub: () => new ConnectionHub(),
  HoleHub: () => new HoleHub(),
  WebrtcSignallingHub: () => new WebRTCSignallingHub(),
  MultiplayerHub: () => new MultiplayerHub(),
};

/** Holds at most one hub of each type. A hub that was stopped is let go; the next start makes a new one. */
export class HubConnectionManager {
  private static instance?: HubConnectionManager;
  readonly connections: Partial<Hubs> = {};

  static getInstance() {
    HubConnectionManager.instance ??= new HubConnectionManager();
    return HubConnectionManager.instance;
  }

  CreateOrReturnHubConnectionOfType<Type extends HubType>(type: Type): Hubs[Type] {
    const held: Hubs[Type] | undefined = this.connections[type];
    if (held) return held;
    const hub = makeHub[type]();
    hub.build();
    this.connections[type] = hub;
    return hub;
  }

  async stopAllConnectionsOfType(type: HubType) {
    const hub = this.connections[type];
    if (!hub) return;
    // Emptied before the first wait: the app may be back, and start a new hub, before this one has closed.
    this.connections[type] = undefined;
    try {
      await hub.stop();
      hub.cleanUpListeners();
    } catch (error) {
      log.error('Stopping failed', type, error);
    }
  }

  async stopAllConnections() {
    for (const type of Object.values(HubType)) await this.stopAllConnectionsOfType(type);
  }
}
