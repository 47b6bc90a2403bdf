/*
 * Carries a round over its own SignalR connection: typed calls go out through `invoke`, and
 * broadcasts come in through the `events` table or through handlers that `build` registers by
 * hand. Those handlers exist where a broadcast needs more than being passed on, such as a greeting
 * to answer or a channel list that may be outdated. The hub remembers the last playing and preview
 * groups it was asked to join, so that `onReconnect` can join them again, and the date of the last
 * channel list. Whether the connection is lost is shared with the app through an atom.
 */
import { HoleHubEventType } from '@/domain/AppEventBus';
import { appStore } from '@/domain/atoms/appStore';
import { isHoleHubLostAtom } from '@/domain/atoms/realtime';
import { EndpointConfig } from '@/domain/EndpointConfig';
import type { CancelRoundReasonEnumLocal } from '@/domain/LocalEnums';
import type { HoleMetadataDTO } from '@/domain/records/course';
import type { HoleHubEvents, PlayingStatusRequest, PuttRequest } from '@/domain/records/hubs';
import type { RobotPlayer, RoundDTO } from '@/domain/records/round';
import type { MediaProviderClientChannelListDTO } from '@/domain/records/video';
import { serverNow } from '@/domain/serverClock';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { Guid } from './Guid';
import { type ServerEvent, SignalRHub } from './SignalRHub';

const log = new ZbqLogger('HoleHub');

/**
 * `broadcastCallerHubConnected` is excluded because `build` handles it by hand; any other key of
 * `HoleHubEvents` without an entry fails to compile. SignalR's client ignores case in method
 * names, so `broadcastNoActiveRound` with its small first letter is matched like the others.
 */
const events: Record<Exclude<keyof HoleHubEvents, 'broadcastCallerHubConnected'>, ServerEvent> = {
  broadcastPuttCompleted: { method: 'BroadcastPuttCompletedv2', acknowledged: true },
  broadcastRoundCompleted: { method: 'BroadcastRoundCompleted', acknowledged: true },
  broadcastRoundCancelled: { method: 'BroadcastRoundCancelled' },
  broadcastNextHole: { method: 'BroadcastNextHole', acknowledged: true },
  broadcastReadyToPlay: { method: 'BroadcastReadyToPlay', acknowledged: true },
  broadcastXPosition: { method: 'BroadcastXPosition' },
  broadcastHoleTimeLeftV2: { method: 'BroadcastHoleTimeLeftV2' },
  broadcastResumeRoundWithCourse: { method: 'BroadcastResumeRoundWithCourse' },
  broadcastResumeRoundOver: { method: 'BroadcastResumeRoundOver' },
  broadcastResumeCancelledRoundOver: { method: 'BroadcastResumeCancelledRoundOver', arguments: [] },
  broadcastPuttRobotStatusChange: { method: 'BroadcastPuttRobotStatusChange' },
  broadcastMyPlayingStatusV2: { method: 'BroadcastMyPlayingStatusV2', acknowledged: true },
  broadcastRoundCompleteTournamentLeaderboard: { method: 'BroadcastRoundCompleteTournamentLeaderboard' },
  broadcastRobotMessage: { method: 'BroadcastRobotMessage' },
  broadcastCurrentPutterForce: { method: 'BroadcastCurrentPutterForce' },
  broadcastHoleTimeoutPuttDecision: { method: 'BroadcastHoleTimeoutPuttDecision', arguments: [] },
  broadcastRoundCancelledOnError: {
    method: 'BroadcastRoundCancelledOnErrorv2',
    arguments: ['message', 'cancelRoundReason', 'roundId'],
  },
  broadcastHintWithinRange: { method: 'BroadcastHintWithinRange' },
  broadcastPing: { method: 'BroadcastPing', arguments: [] },
  broadcastAppHealthCheck: { method: 'BroadcastAppHealthCheck' },
  broadcastFirstHoleQueueHealthCheck: { method: 'BroadcastFirstHoleQueueHealthCheck' },
  broadcastNextHoleQueueCompleted: { method: 'BroadcastNextHoleQueueCompleted' },
  broadcastNewPlayingStatusAvailable: {
    method: 'BroadcastNewPlayingStatusAvailable',
    arguments: ['puttRobot', 'playingStatusChangeReason'],
  },
  broadcastCVBallColorBonus: { method: 'BroadcastCVBallColorBonus', arguments: ['ballColor', 'multiplier'] },
  broadcastMultiplayerHoleResults: { method: 'BroadcastMultiplayerHoleResults', acknowledged: true },
  broadcastCurrentWebRtcChannelsv2: { method: 'BroadcastCurrentWebRtcChannelsv2', acknowledged: true },
  broadcastRoundAggregateSync: { method: 'BroadcastRoundAggregateSync', acknowledged: true },
  broadcastNoActiveRound: { method: 'broadcastNoActiveRound', arguments: [] },
  broadcastRoundCancelledv2: { method: 'BroadcastRoundCancelledv2', arguments: ['roundId', 'details'] },
  broadcastPlayerPutted: { method: 'BroadcastPlayerPutted' },
};

/** Without a handler the client would warn of each of them. */
const IGNORED_METHODS = [
  'BroadcastPlayerAddedToGroup',
  'BroadcastPuttCommandSent',
  'BroadcastHoleReady',
  'BroadcastHeartBeat',
  'BroadcastCVBallAggregateReport',
  'BroadcastTellCVCameraPuttCompleted',
  'BroadcastCVBallReport',
];

/** The round itself: its holes, the robot's controls and the results of putts. */
export class HoleHub extends SignalRHub<HoleHubEvents> {
  /**
   * Kept for `onReconnect` only. The playing and the preview group have a field each, since both
   * may have to be restored after the same drop.
   */
  private lastPlayingHoleGroupName?: string;
  private lastPreviewHoleGroupName?: string;
  /**
   * The date as the server wrote it, not a parsed time. It is empty before the first list and
   * after a list without a date.
   */
  private lastReceivedMediaProviderClientChannelListDTODate?: string | null;

  constructor() {
    super(`${EndpointConfig.SIGNALR}/hubs/hole`, HoleHubEventType, events);
  }

  override build() {
    // Comes before the registrations below: `BroadcastRoundCompleted` and
    // `BroadcastCurrentWebRtcChannelsv2` are in the table as well, and the handlers written here
    // are to be the last ones registered for them.
    super.build();
    this.onExclusive('BroadcastCallerHubConnected', () => {
      // Not awaited: the event below is published at once, and a failed call is only logged.
      this.clientConnected(0).catch(log.error);
      this.publish('broadcastCallerHubConnected');
    });
    this.onExclusive('BroadcastRoundCompleted', (message: { round: RoundDTO; message: string }) => {
      // The payload is unwrapped before anything is published. Just these two fields are passed
      // on, so a new field in the message has to be added here to reach listeners.
      const { round, message: text } = this.processAckMessage(message);
      this.publish('broadcastRoundCompleted', { round, message: text });
    });
    // The list goes through `processAckMessage` before its date is compared, so one that is then
    // dropped as outdated has passed through it too.
    this.onExclusive('BroadcastCurrentWebRtcChannelsv2', (message: MediaProviderClientChannelListDTO) =>
      this.takeChannelList(this.processAckMessage(message)),
    );
    for (const method of IGNORED_METHODS) this.onExclusive(method, () => {});
    return this.hubConnection;
  }

  override cleanUpListeners() {
    // Has no entry in the table, so it is taken off by name here.
    this.hubConnection.off('BroadcastCallerHubConnected');
    super.cleanUpListeners();
  }

  /** The server forgets a connection's groups when it drops. */
  override async onReconnect() {
    // The groups are joined one after the other, the playing group first. If that call fails, the
    // preview group isn't tried; the error is logged and doesn't reach the caller.
    try {
      if (this.lastPlayingHoleGroupName) await this.clientAddPlayerToGroup(this.lastPlayingHoleGroupName);
      if (this.lastPreviewHoleGroupName) await this.clientAddPlayerToHoleGroup(this.lastPreviewHoleGroupName);
    } catch (error) {
      log.error('onReconnect failed', error);
    }
  }

  protected override onLost(isLost: boolean) {
    appStore.set(isHoleHubLostAtom, isLost);
  }

  /**
   * Lets a list through unless a newer one came before it. With 10:00:05 stored, a list of
   * 10:00:03 is dropped, while another of 10:00:05 is published, since only a strictly newer
   * stored date wins.
   */
  private takeChannelList(list: MediaProviderClientChannelListDTO) {
    const stored = this.lastReceivedMediaProviderClientChannelListDTODate;
    // A list without a date counts as made now, by the server's clock, because the stored date it
    // is compared with comes from the server. A date that can't be parsed gives NaN, the
    // comparison is then false, and the list is published.
    const created = list.createdDate ? Date.parse(list.createdDate) : serverNow();
    if (stored && Date.parse(stored) > created) {
      log.warn(
        `broadcastCurrentWebRtcChannelsv2Local, already received a newer broadcast - ignoring. Received: ${list.createdDate} Already stored: ${stored}`,
      );
      return;
    }
    // Stores the received value, not `created`. After an undated list nothing is stored, so the
    // next list is accepted whatever its age.
    this.lastReceivedMediaProviderClientChannelListDTODate = list.createdDate;
    this.publish('broadcastCurrentWebRtcChannelsv2', list);
  }

  clientConnected(value: number) {
    return this.invoke('ClientConnectedv2', Guid.Empty, value);
  }

  clientAddPlayerToGroup(groupName: string) {
    // Noted before the call, so a join that fails because the connection drops is still repeated
    // by `onReconnect`.
    this.lastPlayingHoleGroupName = groupName;
    return this.invoke('ClientAddPlayerToGroup', groupName);
  }

  clientRemovePlayerFromGroup(groupName: string) {
    return this.invoke('ClientRemovePlayerFromGroup', groupName);
  }

  clientAddPlayerToHoleGroup(holeId: string) {
    // The hole's id itself serves as the group name here, and is noted before the call for the
    // same reason as the playing group.
    this.lastPreviewHoleGroupName = holeId;
    return this.invoke('ClientAddPlayerToHoleGroup', holeId);
  }

  clientRemovePlayerFromHoleGroup(holeId: string) {
    return this.invoke('ClientRemovePlayerFromHoleGroup', holeId);
  }

  clientAppForeground(roundId: string, userId: string) {
    return this.invoke('ClientAppForeground', roundId, userId);
  }

  clientGetMyPlayingStatus(request: PlayingStatusRequest) {
    return this.invoke('ClientGetMyPlayingStatusV4', request);
  }

  clientStartHoleTimeout(groupName: string, hole: HoleMetadataDTO, robotPlayer: RobotPlayer) {
    return this.invoke('ClientStartHoleTimeout', groupName, hole, robotPlayer);
  }

  clientCheckAndSendOpponentTimeLeft(roundId: string, holeId: string, userId: string) {
    return this.invoke('ClientCheckAndSendOpponentTimeLeft', roundId, holeId, userId);
  }

  clientRoundCancel(groupName: string, hasPutted: boolean, reason: CancelRoundReasonEnumLocal) {
    return this.invoke('ClientRoundCancel', groupName, hasPutted, reason);
  }

  /**
   * Takes the same arguments as `clientRoundCancel` but calls another server method, so the
   * compiler won't notice if one is used for the other.
   */
  clientRoundCancelV2(groupName: string, hasPutted: boolean, reason: CancelRoundReasonEnumLocal) {
    return this.invoke('ClientRoundCancelV2', groupName, hasPutted, reason);
  }

  /**
   * A caller without a full robot player can pass just the round's id. A missing preview hole
   * still keeps its place in the call, so that `robotPlayer` stays the fourth argument.
   */
  clientRoundInterrupted(
    groupName: string,
    userId: string,
    previewHole: HoleMetadataDTO | null | undefined,
    robotPlayer: RobotPlayer | { roundId: string },
  ) {
    return this.invoke('ClientRoundInterrupted', groupName, userId, previewHole, robotPlayer);
  }

  clientForceStop(groupName: string, force: number) {
    return this.invoke('ClientForceStop', groupName, force);
  }

  /** 1 for the left arrow, -1 for the right one. */
  clientHandleAimNudge(groupName: string, step: number) {
    return this.invoke('ClientHandleAimNudge', groupName, step);
  }

  clientSpeedAim(groupName: string, speed: number) {
    return this.invoke('ClientSpeedAim', groupName, speed);
  }

  clientSpeedAimStop(groupName: string) {
    return this.invoke('ClientSpeedAimStop', groupName);
  }

  clientPutt(groupName: string, putt: PuttRequest) {
    return this.invoke('ClientPutt', groupName, putt);
  }

  clientAgreeToHoleTimeout(holeId: string) {
    return this.invoke('ClientAgreeToHoleTimeout', holeId);
  }

  clientAcknowledgeAppHealthCheck(roundId: string, holeId: string) {
    return this.invoke('ClientAcknowledgeAppHealthCheckv2', roundId, holeId);
  }

  clientAckFirstHoleHealthCheck() {
    return this.invoke('ClientAckFirstHoleHealthCheck');
  }

  clientPing() {
    return this.invoke('ClientPing');
  }
}
