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

const areWords = ({ messageType }: ChatMessageOutBoundView) =>
  messageType === RawMsg || messageType === PredefinedMsg;
/** One's own words stand in the chat since they were sent. */
const isSaidByOthers = (message: ChatMessageOutBoundView, ownId: string) =>
  areWords(message) && message.userId !== ownId;

/** Gives each message an id of its own. */
function nameAll({ unnamedCount }: ChatState, chatMessages: readonly ChatMessageOutBoundView[]) {
  const named = chatMessages.map((message) => {
    if (!isNullOrEmptyGuid(message.id)) return message;
    unnamedCount += 1;
    return { ...message, id: `unnamed ${unnamedCount}` };
  });
  return { named, unnamedCount };
}

const contentOf = ({ userId, messageType, rawMessage, predefinedChatMessageId }: ChatMessageOutBoundView) =>
  JSON.stringify([userId, messageType, messageType === PredefinedMsg ? predefinedChatMessageId : rawMessage]);

/** The past announces nothing and plays no gifts. What of it was missed stands where it was said. */
function takeReplay(state: ChatState, { chatMessages, userId }: IncomingChat): ChatState {
  const { chatMessagesToRender: shown, newChatMessagesBuffer: unread, isReadingBack } = state;
  const chat = [...shown, ...unread];
  // Only what it says tells that a message without an id was heard before, or that it is one's own: those got the
  // backend's id after they were shown.
  const placeOf = (message: ChatMessageOutBoundView) =>
    isNullOrEmptyGuid(message.id) || (areWords(message) && message.userId === userId)
      ? chat.map(contentOf).lastIndexOf(contentOf(message))
      : chat.map(({ id }) => id).lastIndexOf(message.id);

  let next = chatMessages.map(placeOf).find((place) => place >= 0) ?? chat.length;
  for (const message of chatMessages) {
    const place = placeOf(message);
    if (place >= 0) next = Math.max(next, place + 1);
    else if (isSaidByOthers(message, userId)) {
      chat.splice(next, 0, message);
      next += 1;
    }
  }
  const { named, unnamedCount } = nameAll(state, chat);
  const lastShown = shown.at(-1)?.id;
  const end = isReadingBack ? named.findIndex(({ id }) => id === lastShown) + 1 : named.length;
  return {
    ...state,
    chatMessagesToRender: newest(named.slice(0, end)),
    newChatMessagesBuffer: newest(named.slice(end)),
    unnamedCount,
  };
}

export function takeIncoming(state: ChatState, incoming: IncomingChat): ChatState {
  if (incoming.isReplay) return takeReplay(state, incoming);
  const { animationQueue, automatedQueue } = state;
  const { named, unnamedCount } = nameAll(state, incoming.chatMessages);
  const ids = new Set([
    ...[...state.chatMessagesToRender, ...state.newChatMessagesBuffer, ...automatedQueue].map(({ id }) => id),
    ...animationQueue.map(({ messageId }) => messageId),
  ]);
  const news = named.filter(({ id }) => !ids.has(id) && ids.add(id));

  const words = news.filter((message) => isSaidByOthers(message, incoming.userId));
  const gifts = news
    .filter(({ messageType }) => messageType === GiftMsg)
    .map((originalChatMessage): AnimationQueueItem => {
      return { messageId: originalChatMessage.id, progress: 'waiting', originalChatMessage };
    });
  const announcements = news
    .filter(({ messageType, userId }) => messageType === AutomatedMsg && userId !== incoming.userId)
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
