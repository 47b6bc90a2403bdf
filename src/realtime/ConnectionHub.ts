/*
 * Wraps the SignalR connection to the `connection` endpoint in typed calls. What the server
 * broadcasts is described by the `events` table, which pairs app events with server methods and
 * goes to the base class together with the address. What the app asks for goes out through small
 * methods that hand their arguments to `invoke` and return its promise, so a caller has to deal
 * with a failed call itself. The class adds no state of its own: a screen names its group both
 * when it joins and when it leaves.
 */
import { ConnectionHubEventType } from '@/domain/AppEventBus';
import { EndpointConfig } from '@/domain/EndpointConfig';
import type {
  ChatMessageInBoundDTO,
  ConnectionHubEvents,
  PredictionChoice,
  WatchCameraViewer,
} from '@/domain/records/hubs';
import type { FreeProductTransaction } from '@/domain/records/product';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { storePlatform } from '@/services/storePlatform';
import { type ServerEvent, SignalRHub } from './SignalRHub';

const log = new ZbqLogger('ConnectionHub');

/**
 * The Record type makes the compiler demand an entry for each key of `ConnectionHubEvents`, but
 * the method names are plain strings that it can't compare with the server's. Key and method may
 * differ: `handleResumeRound` stands for `BroadcastResumeRound`, and `broadcastChatMessages` for
 * `BroadcastChatMessagesV2`. So another server method can be taken up here while the app's
 * listeners keep their event name.
 */
const events: Record<keyof ConnectionHubEvents, ServerEvent> = {
  broadcastCallerHubConnected: { method: 'BroadcastCallerHubConnected' },
  handleResumeRound: { method: 'BroadcastResumeRound', acknowledged: true },
  handlePlayerQueuedForFirstHole: { method: 'BroadcastPlayerQueuedForFirstHole', acknowledged: true },
  broadcastOnCourseUpdated: { method: 'BroadcastOnCourseUpdated' },
  broadcastPing: { method: 'BroadcastPing', arguments: [] },
  broadcastNumberOfPlayersWatching: { method: 'BroadcastNumberOfPlayersWatching' },
  broadcastPuttRobotStatusToWatchCameraGroup: {
    method: 'BroadcastPuttRobotStatusToWatchCameraGroupV2',
    arguments: ['status', 'inControlUserDisplay', 'inControlUserId'],
  },
  broadcastRobotStatus: { method: 'BroadcastRobotStatus' },
  broadcastHoleQueueCount: { method: 'BroadcastHoleQueueCount' },
  broadcastCoursesLivePlayersCountForCourseTabGroups: {
    method: 'BroadcastCoursesLivePlayersCountForCourseTabGroups',
    arguments: ['courseTabId', 'coursesLiveStatus'],
  },
  broadcastAddNotification: { method: 'BroadcastAddNotification' },
  broadcastConnectedCourse: { method: 'BroadcastConnectedCourse' },
  broadcastConnectedCourseChanged: { method: 'BroadcastConnectedCourseChanged' },
  broadcastChatMessages: { method: 'BroadcastChatMessagesV2', arguments: ['chatMessages', 'isReplay'] },
  broadcastRemoveChatMessages: { method: 'BroadcastRemoveChatMessages' },
  broadcastAddPrediction: { method: 'BroadcastAddPrediction' },
  broadcastClosePrediction: { method: 'BroadcastClosePrediction' },
  broadcastCompletePrediction: { method: 'BroadcastCompletePrediction' },
  broadcastWinPrediction: { method: 'BroadcastWinPrediction' },
  broadcastUserPredictionSuccess: { method: 'BroadcastUserPredictionSuccess' },
  broadcastUserPredictionError: { method: 'BroadcastUserPredictionError' },
  broadcastPredictionSummary: { method: 'BroadcastPredictionSummary' },
  broadcastPredictionsEnabled: { method: 'BroadcastPredictionsEnabled' },
  broadcastSuccessfulGetProducts: { method: 'BroadcastSuccessfulGetProducts' },
  broadcastFailedGetProducts: { method: 'BroadcastFailedGetProducts' },
  broadcastSuccessfulTransaction: { method: 'BroadcastSuccessfulTransactionV2', acknowledged: true },
  broadcastFailedTransaction: { method: 'BroadcastFailedTransaction' },
};

/** General notices, live counters, chat, predictions and the token shop. Screens join its groups themselves. */
export class ConnectionHub extends SignalRHub<ConnectionHubEvents> {
  /**
   * The address is put together once, when the hub is made, so `EndpointConfig.SIGNALR` has to be
   * filled in before `HubConnectionManager` is first asked for this hub. A later change reaches
   * only a new instance.
   */
  constructor() {
    super(`${EndpointConfig.SIGNALR}/hubs/connection`, ConnectionHubEventType, events);
  }

  override build() {
    // No app event belongs to this method, so it has no entry in the table and its two values end
    // in the debug log.
    this.onExclusive('ReceiveMessage', (user: unknown, message: unknown) => log.debug(user, message));
    return super.build();
  }

  override cleanUpListeners() {
    // The table doesn't know this method, so it is taken off by name here. Without a handler as
    // second argument, `off` removes all handlers of the method.
    this.hubConnection.off('ReceiveMessage');
    super.cleanUpListeners();
  }

  clientPing() {
    return this.invoke('ClientPing');
  }

  clientAddWatchCameraStreamViewerV2(viewer: WatchCameraViewer) {
    return this.invoke('ClientAddWatchCameraStreamViewerV2', viewer);
  }

  clientRemoveWatchCameraStreamViewerV2(viewer: WatchCameraViewer) {
    return this.invoke('ClientRemoveWatchCameraStreamViewerV2', viewer);
  }

  /**
   * Nothing in this class remembers the tab, whereas `HoleHub` repeats its last groups in
   * `onReconnect`. After a dropped connection the caller has to join again.
   */
  clientJoinCourseTabIdGroup(courseTabId: string) {
    return this.invoke('ClientJoinCourseTabIdGroup', courseTabId);
  }

  clientLeaveCourseTabIdGroup(courseTabId: string) {
    return this.invoke('ClientLeaveCourseTabIdGroup', courseTabId);
  }

  clientGetCurrentPuttRobotStatus(robotId: string) {
    return this.invoke('ClientGetCurrentPuttRobotStatus', robotId);
  }

  clientGetHoleQueueCountByCourseIdAndHoleNumber(courseId: string, holeNumber: number) {
    return this.invoke('ClientGetHoleQueueCountByCourseIdAndHoleNumber', courseId, holeNumber);
  }

  clientJoinCourseGroup(courseId: string) {
    return this.invoke('ClientJoinCourseGroup', courseId);
  }

  /**
   * A missing camera id goes out as an explicit null, so the server gets two arguments either way:
   * `clientLeaveCourseGroupV2('c1')` sends 'c1' and null.
   */
  clientLeaveCourseGroupV2(courseId: string, watchCameraId: string | null = null) {
    return this.invoke('ClientLeaveCourseGroupV2', courseId, watchCameraId);
  }

  clientJoinCourseGroupByWatchCameraId(watchCameraId: string) {
    return this.invoke('ClientJoinCourseGroupByWatchCameraId', watchCameraId);
  }

  clientLeaveCourseGroupByWatchCameraId(watchCameraId: string) {
    return this.invoke('ClientLeaveCourseGroupByWatchCameraId', watchCameraId);
  }

  clientJoinChatGroup(groupName: string) {
    return this.invoke('ClientJoinChatGroup', groupName);
  }

  clientLeaveChatGroup(groupName: string) {
    return this.invoke('ClientLeaveChatGroup', groupName);
  }

  clientSendChatMessage(groupName: string, message: ChatMessageInBoundDTO) {
    return this.invoke('ClientSendChatMessage', groupName, message);
  }

  /**
   * Arguments travel by position and both are strings, so swapping them would still compile: the
   * group comes first, then the message.
   */
  clientReportChatMessage(groupName: string, messageId: string) {
    return this.invoke('ClientReportChatMessage', groupName, messageId);
  }

  clientGetProducts() {
    return this.invoke('ClientGetProducts', storePlatform());
  }

  clientSendPendingTransaction(transaction: FreeProductTransaction) {
    return this.invoke('ClientSendPendingTransactionV2', transaction);
  }

  clientAcknowledgeSuccessfulPurchase() {
    return this.invoke('ClientAcknowledgeSuccessfulPurchase');
  }

  clientAddUserPrediction(choice: PredictionChoice) {
    return this.invoke('ClientAddUserPrediction', choice);
  }

  clientJoinPredictionGroup(groupName: string) {
    return this.invoke('ClientJoinPredictionGroup', groupName);
  }

  clientLeavePredictionGroup(groupName: string) {
    return this.invoke('ClientLeavePredictionGroup', groupName);
  }
}
