import { WebRtcSignallingHubEventType } from '@/domain/AppEventBus';
import { appStore } from '@/domain/atoms/appStore';
import { EndpointConfig } from '@/domain/EndpointConfig';
import type {
  RelayedIceCandidate,
  RelayedSessionDescription,
  WebRtcSignallingHubEvents,
} from '@/domain/records/hubs';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { Guid } from './Guid';
import { type ServerEvent, SignalRHub } from './SignalRHub';
import { activeVideoChannelAtom } from './videoChannels';

const log = new ZbqLogger('WebRTCSignallingHub');

export const WebRTCClientType = {
  Unknown: 0,
  PhoneApp: 1,
  HoleComputer: 2,
  BrowserTester: 3,
  AppTester: 4,
  PhoneAppWatchLive: 5,
} as const;

const events: Record<Exclude<keyof WebRtcSignallingHubEvents, 'broadcastOnReconnect'>, ServerEvent> = {
  broadcastCallerHubConnected: { method: 'BroadcastCallerHubConnected' },
  broadcastICECandidate: { method: 'BroadcastICECandidate' },
  broadcastRemovePeer: { method: 'BroadcastRemovePeer' },
  broadcastNoPeer: { method: 'BroadcastNoPeer' },
  broadcastAddPeer: { method: 'BroadcastAddPeer' },
  broadcastSessionDescription: { method: 'BroadcastSessionDescription' },
  broadcastPublicIpReport: { method: 'BroadcastPublicIpReport' },
  broadcastChannelFull: { method: 'BroadcastChannelFull' },
};

/** Brings this phone and the holes' computers together, channel by channel. */
export class WebRTCSignallingHub extends SignalRHub<WebRtcSignallingHubEvents> {
  constructor() {
    super(EndpointConfig.SIGNALING_SERVER, WebRtcSignallingHubEventType, events);
  }

  override build() {
    super.build();
    this.onExclusive('BroadcastCallerHubConnected', (payload: unknown) => {
      this.ClientConnected().catch(log.error);
      this.publish('broadcastCallerHubConnected', payload);
    });
    return this.hubConnection;
  }

  override onReconnect() {
    this.publish('broadcastOnReconnect');
  }

  /** The picture itself comes without it. */
  protected override isMissed() {
    return !appStore.get(activeVideoChannelAtom);
  }

  ClientConnected() {
    return this.invoke('ClientConnected', Guid.Empty, WebRTCClientType.PhoneApp);
  }

  ClientJoin(channel: string) {
    return this.invoke('ClientJoin', channel, { ClientType: WebRTCClientType.PhoneApp });
  }

  ClientLeave(channel: string, reason: string) {
    return this.invoke('ClientLeave', channel, `🚦Signalling: LeaveChannel ${channel} from: ${reason}`);
  }

  ClientRelaySessionDescription(description: RelayedSessionDescription) {
    return this.invoke('ClientRelaySessionDescription', description);
  }

  ClientRelayIceCandidate(candidate: RelayedIceCandidate) {
    return this.invoke('ClientRelayIceCandidate', candidate);
  }

  ClientRecordQualityStatistics(peerId: string, report: object) {
    return this.invoke('ClientRecordQualityStatistics', { peerId, report });
  }

  ClientLogInfo(peerId: string, report: string) {
    return this.invoke('ClientLogInfo', { peerId, report });
  }
}
