import { randomUUID } from 'node:crypto';
import { ChatMessageTypeLocal } from '@/domain/LocalEnums';
import type { ChatMessageOutBoundView } from '@/domain/records/hubs';
import type { Backend } from '../Backend';
import type { HubClient, HubMethod } from '../server/Hub';
import { record, text } from '../server/input';
import { recordsIn } from '../world/germanRecords';

const REPLAY_LENGTH = 20;

type Content = Omit<ChatMessageOutBoundView, 'id' | 'userId' | 'username' | 'userDisplay'>;

function tell({ world }: Backend, client: HubClient, messages: ChatMessageOutBoundView[], isReplay: boolean) {
  const language = world.users[client.userId]?.languageCode;
  // What players typed stays as it is.
  const read = messages.map((message) =>
    message.messageType === ChatMessageTypeLocal.RawMsg ? message : recordsIn(language, message),
  );
  client[isReplay ? 'answer' : 'send']('BroadcastChatMessagesV2', read, isReplay);
}

/** Sends a player's message into a chat group, unless the player is muted. */
export function say(backend: Backend, group: string, userId: string, content: Content) {
  const { world, clock, hubs } = backend;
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
  for (const client of hubs.connection.clients)
    if (client.groups.has(group)) tell(backend, client, [message], false);
}

export function chatMethods(backend: Backend): Record<string, HubMethod> {
  return {
    ClientJoinChatGroup(client, group) {
      client.groups.add(text(group));
      const earlier = backend.world.chats[text(group)];
      if (earlier) tell(backend, client, earlier, true);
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
