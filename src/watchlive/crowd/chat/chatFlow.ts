import { ChatMessageTypeLocal } from '@/domain/LocalEnums';
import type { ChatMessageOutBoundView } from '@/domain/records/hubs';
import { isNullOrEmptyGuid } from '@/domain/utils/validation';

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
  /** How many messages came without an id of their own. */
  unnamedCount: number;
  /** One's own messages that nobody else has got. */
  unsentIds: readonly string[];
};

export const emptyChat: ChatState = {
  chatMessagesToRender: [],
  newChatMessagesBuffer: [],
  isReadingBack: false,
  animationQueue: [],
  automatedQueue: [],
  unnamedCount: 0,
  unsentIds: [],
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

const contentOf = ({ userId, messageType, rawMessage, predefinedChatMessageId }: ChatMessageOutBoundView) =>
  JSON.stringify([userId, messageType, rawMessage, predefinedChatMessageId]);

/** The messages that are not known yet, each with an id of its own. */
function pickNews(state: ChatState, chatMessages: readonly ChatMessageOutBoundView[], isReplay: boolean) {
  const held = [
    ...state.chatMessagesToRender,
    ...state.newChatMessagesBuffer,
    ...state.automatedQueue,
    ...state.animationQueue.map(({ originalChatMessage }) => originalChatMessage),
  ];
  const ids = new Set(held.map(({ id }) => id));
  const contents = new Set(isReplay ? held.map(contentOf) : []);
  let { unnamedCount } = state;
  const news = chatMessages.flatMap((message) => {
    const isUnnamed = isNullOrEmptyGuid(message.id);
    // A replay repeats what was heard; only what it says tells that of a message without an id.
    if (isUnnamed ? contents.has(contentOf(message)) : ids.has(message.id)) return [];
    if (isUnnamed) unnamedCount += 1;
    const id = isUnnamed ? `unnamed ${unnamedCount}` : message.id;
    ids.add(id);
    return { ...message, id };
  });
  return { news, unnamedCount };
}

export function takeIncoming(state: ChatState, { chatMessages, isReplay, userId }: IncomingChat): ChatState {
  const { animationQueue, automatedQueue } = state;
  const { news, unnamedCount } = pickNews(state, chatMessages, isReplay);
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
    unnamedCount,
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
