import { CancelRoundReasonEnumLocal } from '@/domain/LocalEnums';
import type { Backend } from '../Backend';
import { type HubClient, type HubDefinition, HubError } from '../server/Hub';
import { number, record, text } from '../server/input';

export function holeHub({ rounds }: Backend): HubDefinition {
  const robotOf = (client: HubClient) => rounds.robotPlayedBy(client.userId);
  const cancel = (client: HubClient, reason: unknown) => {
    const code = number(reason, CancelRoundReasonEnumLocal.GameMenuCancel) as CancelRoundReasonEnumLocal;
    rounds.playedBy(client.userId)?.leave(client.userId, code);
  };
  return {
    acknowledged: [
      'BroadcastPuttCompletedv2',
      'BroadcastRoundCompleted',
      'BroadcastNextHole',
      'BroadcastReadyToPlay',
      'BroadcastMyPlayingStatusV2',
      'BroadcastMultiplayerHoleResults',
      'BroadcastCurrentWebRtcChannelsv2',
      'BroadcastRoundAggregateSync',
    ],
    connected: (client) => client.send('BroadcastCallerHubConnected', client.id),
    methods: {
      ClientPing: (client) => client.answer('BroadcastPing'),
      ClientConnectedv2: (client) => rounds.tellState(client),
      ClientAppForeground: (client) => rounds.tellState(client, true),

      // A player's groups: the hole that is previewed, and the turn at the robot.
      ClientAddPlayerToHoleGroup(client, holeId) {
        client.groups.add(text(holeId));
        const channels = rounds.channelsOfHole(text(holeId));
        if (channels) client.answer('BroadcastCurrentWebRtcChannelsv2', channels);
      },
      ClientRemovePlayerFromHoleGroup: (client, holeId) => void client.groups.delete(text(holeId)),
      ClientAddPlayerToGroup(client, group) {
        client.groups.add(text(group));
        client.answer('BroadcastPlayerAddedToGroup', group);
      },
      ClientRemovePlayerFromGroup: (client, group) => void client.groups.delete(text(group)),

      ClientGetMyPlayingStatusV4(client) {
        const status = rounds.playingStatus(client.userId);
        if (status) client.answer('BroadcastMyPlayingStatusV2', status);
      },
      ClientStartHoleTimeout: (client) => robotOf(client)?.startClock(),
      ClientCheckAndSendOpponentTimeLeft: (client) => rounds.robotWatchedBy(client.userId)?.comeToWatch(),
      ClientAgreeToHoleTimeout: (client) => robotOf(client)?.agreeToTimeout(),
      ClientAcknowledgeAppHealthCheckv2: () => {},
      ClientAckFirstHoleHealthCheck: (client) => rounds.playedBy(client.userId)?.answerHealthCheck?.(),

      ClientHandleAimNudge: (client, _group, step) => robotOf(client)?.nudge(number(step)),
      ClientSpeedAim: (client, _group, speed) => robotOf(client)?.turnAt(number(speed)),
      ClientSpeedAimStop: (client) => robotOf(client)?.turnAt(0),
      ClientForceStop: (client, _group, force) => robotOf(client)?.setForce(number(force)),
      ClientPutt(client, _group, putt) {
        const robot = robotOf(client);
        if (robot && !robot.strike(number(record(putt).force)))
          throw new HubError('The robot can not putt now.');
      },

      ClientRoundCancel: (client, _group, _hasPutted, reason) => cancel(client, reason),
      ClientRoundCancelV2: (client, _group, _hasPutted, reason) => cancel(client, reason),
      ClientRoundInterrupted: (client) => cancel(client, CancelRoundReasonEnumLocal.ClientRoundInterrupted),
    },
  };
}
