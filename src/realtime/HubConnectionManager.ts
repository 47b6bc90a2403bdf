import { timeout } from '@/domain/utils/timeout';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { ConnectionHub } from './ConnectionHub';
import { HoleHub } from './HoleHub';
import { MultiplayerHub } from './MultiplayerHub';
import { WebRTCSignallingHub } from './WebRTCSignallingHub';

const log = new ZbqLogger('HubConnectionManager');
const STOP_PATIENCE_MS = 1000;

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
  /** Those that ran when the app went to the background. */
  private readonly paused = new Set<HubType>();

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

  /** Stops a hub while the app is in the background. Whichever widget comes first, `resume` knows that it ran. */
  async pause(type: HubType) {
    if (!this.connections[type]) return;
    const stopped = this.stopAllConnectionsOfType(type);
    this.paused.add(type);
    await stopped;
  }

  async resume(type: HubType) {
    if (this.paused.delete(type)) await this.CreateOrReturnHubConnectionOfType(type).start();
  }

  async stopAllConnectionsOfType(type: HubType) {
    this.paused.delete(type);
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

  /** All are let go at once. One that is just connecting can take long to close, which nobody has to wait for. */
  async stopAllConnections() {
    const stopped = Promise.all(Object.values(HubType).map((type) => this.stopAllConnectionsOfType(type)));
    await Promise.race([stopped, timeout(STOP_PATIENCE_MS)]);
  }

  /** Sockets of the former network are dead, whatever they say. */
  reconnectAll() {
    for (const hub of Object.values(this.connections)) hub?.reconnect();
  }
}
