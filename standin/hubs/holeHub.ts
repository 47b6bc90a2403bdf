import { CancelRoundReasonEnumLocal } from '@/domain/LocalEnums';
import type { Backend } from '../Backend';
import { type HubClient, type HubDefinition, HubError } from '../server/Hub';
import { number, record, text } from '../server/input';

export function holeHub({ rounds }: Backend): HubDefinition {
  const turnOf = (client: HubClient) => rounds.playedBy(client.userId);
  const cancel = (client: HubClient, reason: unknown) => {
    const code = number(reason, CancelRoundReasonEnumLocal.GameMenuCancel);
    const turn = turnOf(client);
    if (turn) rounds.cancel(turn, code as CancelRoundReasonEnumLocal, client.userId);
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
      ClientPing: (client) => client.send('BroadcastPing'),
      ClientConnectedv2: (client) => rounds.tellState(client),
      ClientAppForeground: (client) => rounds.tellState(client, true),

      // A player's groups: the hole that is previewed, and the turn at the robot.
      ClientAddPlayerToHoleGroup(client, holeId) {
        client.groups.add(text(holeId));
        const channels = rounds.channelsOfHole(text(holeId));
        if (channels) client.send('BroadcastCurrentWebRtcChannelsv2', channels);
      },
      ClientRemovePlayerFromHoleGroup: (client, holeId) => void client.groups.delete(text(holeId)),
      ClientAddPlayerToGroup(client, group) {
        client.groups.add(text(group));
        client.send('BroadcastPlayerAddedToGroup', group);
      },
      ClientRemovePlayerFromGroup: (client, group) => void client.groups.delete(text(group)),

      ClientGetMyPlayingStatusV4(client) {
        const status = rounds.playingStatus(client.userId);
        if (status) client.send('BroadcastMyPlayingStatusV2', status);
      },
      ClientStartHoleTimeout: (client) => turnOf(client)?.startClock(),
      ClientCheckAndSendOpponentTimeLeft: () => {},
      ClientAgreeToHoleTimeout: (client) => turnOf(client)?.agreeToTimeout(),
      ClientAcknowledgeAppHealthCheckv2: () => {},
      ClientAckFirstHoleHealthCheck: () => {},

      ClientHandleAimNudge: (client, _group, step) => turnOf(client)?.nudge(number(step)),
      ClientSpeedAim: (client, _group, speed) => turnOf(client)?.turn(number(speed)),
      ClientSpeedAimStop: (client) => turnOf(client)?.turn(0),
      ClientForceStop: (client, _group, force) => turnOf(client)?.setForce(number(force)),
      ClientPutt(client, _group, putt) {
        const turn = turnOf(client);
        if (turn && !turn.strike(number(record(putt).force)))
          throw new HubError('The robot can not putt now.');
      },

      ClientRoundCancel: (client, _group, _hasPutted, reason) => cancel(client, reason),
      ClientRoundCancelV2: (client, _group, _hasPutted, reason) => cancel(client, reason),
      ClientRoundInterrupted(client) {
        const turn = turnOf(client);
        if (turn) rounds.cancel(turn, CancelRoundReasonEnumLocal.ClientRoundInterrupted);
      },
    },
  };
}
