import { randomUUID } from 'node:crypto';
import type { ChatMessageOutBoundView } from '@/domain/records/hubs';
import type { Backend } from '../Backend';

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
