import { randomUUID } from 'node:crypto';
import { ChatMessageTypeLocal } from '@/domain/LocalEnums';
import type { ChatMessageOutBoundView } from '@/domain/records/hubs';
import type { Backend } from '../Backend';
import type { HubMethod } from '../server/Hub';
import { record, text } from '../server/input';

const REPLAY_LENGTH = 20;

type Content = Omit<ChatMessageOutBoundView, 'id' | 'userId' | 'username' | 'userDisplay'>;

/** Sends a player's message into a chat group, unless the player is muted. */
export function say({ world, clock, hubs }: Backend, group: string, userId: string, content: Content) {
  const user = world.users[userId];
  if (Date.parse(user?.chatBannedUntil ?? '') > clock.now()) return;
  const message: ChatMessageOutBoundView = {
    id: randomUUID(),
    userId,
    username: user?.username ?? '',
    userDisplay: user?.userDisplay,
    ...content,
  };
  world.chats[group] = [...(world.chats[group] ?? []), message].slice(-REPLAY_LENGTH);
  hubs.connection.toGroup(group, 'BroadcastChatMessagesV2', [message], false);
}

export function chatMethods(backend: Backend): Record<string, HubMethod> {
  return {
    ClientJoinChatGroup(client, group) {
      client.groups.add(text(group));
      const earlier = backend.world.chats[text(group)];
      if (earlier) client.answer('BroadcastChatMessagesV2', earlier, true);
      backend.crowd.gather(text(group));
    },
    ClientLeaveChatGroup: (client, group) => void client.groups.delete(text(group)),
    ClientSendChatMessage(client, group, sent) {
      const { rawMessage, predefinedChatMessageId, messageType } = record(sent);
      const { PredefinedMsg, RawMsg } = ChatMessageTypeLocal;
      say(backend, text(group), client.userId, {
        messageType: messageType === PredefinedMsg ? PredefinedMsg : RawMsg,
        rawMessage: text(rawMessage),
        predefinedChatMessageId: text(predefinedChatMessageId),
      });
    },
    ClientReportChatMessage(_client, group, messageId) {
      const { chats } = backend.world;
      chats[text(group)] = (chats[text(group)] ?? []).filter((message) => message.id !== messageId);
      backend.hubs.connection.toGroup(text(group), 'BroadcastRemoveChatMessages', [messageId]);
    },
  };
}
