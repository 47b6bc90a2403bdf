import { ChatMessageTypeLocal } from '@/domain/LocalEnums';
import type { ChatMessageOutBoundView } from '@/domain/records/hubs';

/** Kept on show, and kept for a reader who has scrolled up. */
export const CHAT_MESSAGES_BUFFER_MAX_SIZE = 50;

type Progress = 'waiting' | 'playing';
export type AnimationQueueItem = {
  messageId: string;
  progress: Progress;
  originalChatMessage: ChatMessageOutBoundView;
};
type AutomatedMessage = ChatMessageOutBoundView & { progress: Progress };

export type ChatState = {
  chatMessagesToRender: readonly ChatMessageOutBoundView[];
  /** Came while the player reads older ones. */
  newChatMessagesBuffer: readonly ChatMessageOutBoundView[];
  isReadingBack: boolean;
  /** Gifts join the chat when their animation starts. Only the first one ever plays. */
  animationQueue: readonly AnimationQueueItem[];
  automatedQueue: readonly AutomatedMessage[];
};

export const emptyChat: ChatState = {
  chatMessagesToRender: [],
  newChatMessagesBuffer: [],
  isReadingBack: false,
  animationQueue: [],
  automatedQueue: [],
};

const newest = (messages: readonly ChatMessageOutBoundView[]) =>
  messages.slice(-CHAT_MESSAGES_BUFFER_MAX_SIZE);

export function addToChat(state: ChatState, added: readonly ChatMessageOutBoundView[]): ChatState {
  const unread = [...state.newChatMessagesBuffer, ...added];
  if (state.isReadingBack) return { ...state, newChatMessagesBuffer: newest(unread) };
  if (!unread.length) return state;
  const chatMessagesToRender = newest([...state.chatMessagesToRender, ...unread]);
  return { ...state, chatMessagesToRender, newChatMessagesBuffer: [] };
}

function withFirstPlaying<Item extends { progress: Progress }>(queue: readonly Item[]): readonly Item[] {
  const [first, ...others] = queue;
  return first?.progress === 'waiting' ? [{ ...first, progress: 'playing' }, ...others] : queue;
}

function playGifts(state: ChatState, queue: ChatState['animationQueue'], added: ChatMessageOutBoundView[]) {
  const animationQueue = withFirstPlaying(queue);
  const [started] = animationQueue;
  const additions = started && started !== queue[0] ? [...added, started.originalChatMessage] : added;
  return addToChat({ ...state, animationQueue }, additions);
}

export type IncomingChat = {
  chatMessages: readonly ChatMessageOutBoundView[];
  /** What was said before the player came, told on every joining. */
  isReplay: boolean;
  userId: string;
};

const { RawMsg, PredefinedMsg, GiftMsg, AutomatedMsg } = ChatMessageTypeLocal;

export function takeIncoming(state: ChatState, { chatMessages, isReplay, userId }: IncomingChat): ChatState {
  const { chatMessagesToRender, newChatMessagesBuffer, animationQueue, automatedQueue } = state;
  const known = new Set([
    ...[...chatMessagesToRender, ...newChatMessagesBuffer, ...automatedQueue].map(({ id }) => id),
    ...animationQueue.map(({ messageId }) => messageId),
  ]);
  const news = chatMessages.filter(({ id }) => !known.has(id));
  const ofType = (type: ChatMessageTypeLocal) => news.filter(({ messageType }) => messageType === type);

  // One's own words stand in the chat since they were sent.
  const words = news.filter(
    (message) =>
      (message.messageType === RawMsg || message.messageType === PredefinedMsg) && message.userId !== userId,
  );
  const gifts = (isReplay ? [] : ofType(GiftMsg)).map((originalChatMessage): AnimationQueueItem => {
    return { messageId: originalChatMessage.id, progress: 'waiting', originalChatMessage };
  });
  const announcements = ofType(AutomatedMsg)
    .filter((message) => message.userId !== userId)
    .map((message): AutomatedMessage => ({ ...message, progress: 'waiting' }));

  return {
    ...playGifts(state, [...animationQueue, ...gifts], words),
    automatedQueue: withFirstPlaying([...automatedQueue, ...announcements]),
  };
}

export const endGift = (state: ChatState, messageId: string) =>
  playGifts(
    state,
    state.animationQueue.filter((item) => item.messageId !== messageId),
    [],
  );

export const endAnnouncement = (state: ChatState, messageId: string): ChatState => ({
  ...state,
  automatedQueue: withFirstPlaying(state.automatedQueue.filter(({ id }) => id !== messageId)),
});

export function removeMessages(state: ChatState, ids: readonly string[]): ChatState {
  const stays = ({ id }: ChatMessageOutBoundView) => !ids.includes(id);
  return {
    ...state,
    chatMessagesToRender: state.chatMessagesToRender.filter(stays),
    newChatMessagesBuffer: state.newChatMessagesBuffer.filter(stays),
  };
}
