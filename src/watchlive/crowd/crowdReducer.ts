import type { ChatGift, PredefinedChatMessage } from '@/domain/records/chat';
import type {
  ChatMessageOutBoundView,
  PredictionResultDTO,
  PredictionSummaryDTO,
  PredictionWinnerDTO,
  UserPredictionDTO,
} from '@/domain/records/hubs';
import {
  addToChat,
  type ChatState,
  emptyChat,
  endAnnouncement,
  endGift,
  type IncomingChat,
  removeMessages,
  takeIncoming,
} from './chat/chatFlow';
import {
  answerVote,
  beginPrediction,
  clearResult,
  completePrediction,
  noPrediction,
  type PredictionState,
  takePayout,
  takeSummary,
} from './predictions/predictionFlow';

export const PriorityQueueResponsesEnum = {
  Accepted: 'Accepted',
  Declined: 'Declined',
  Not_Responded: 'Not Responded',
} as const;
type PriorityQueueResponse = (typeof PriorityQueueResponsesEnum)[keyof typeof PriorityQueueResponsesEnum];

/** What the watchers of a green do beside watching: they chat, send gifts and predict. */
export type CrowdState = ChatState &
  PredictionState & {
    /** The on-screen keyboard is up. */
    keyboardVisible: boolean;
    /** The panel that is open under the chat. */
    visibleChatContainer: 'none' | 'prediction' | 'gifts';
    messageInput: string;
    predefinedVisible: boolean;
    predefinedChatMessages: readonly PredefinedChatMessage[];
    /** The message whose options are open. */
    selectedChatMessageDTO?: ChatMessageOutBoundView;

    predictionEnabled: boolean;

    /** Suggested ones first. */
    chatGifts: readonly ChatGift[];
    isLoadingChatGifts: boolean;
    selectedChatGift?: ChatGift;

    /** The player has bought the fast lane. */
    inPriorityQueue: boolean;
    /** The fast lane is offered. */
    prioModalVisible: boolean;
    /** The offer is asked to leave. */
    shouldPromptExit: boolean;
    priorityQueueResponse: PriorityQueueResponse;
    prioLoading: boolean;
    priorityQueueError?: string;
  };

export const initialCrowdState: CrowdState = {
  ...emptyChat,
  ...noPrediction,
  keyboardVisible: false,
  visibleChatContainer: 'none',
  messageInput: '',
  predefinedVisible: false,
  predefinedChatMessages: [],
  predictionEnabled: false,
  chatGifts: [],
  isLoadingChatGifts: false,
  inPriorityQueue: false,
  prioModalVisible: false,
  shouldPromptExit: false,
  priorityQueueResponse: PriorityQueueResponsesEnum.Not_Responded,
  prioLoading: false,
};

type Settable =
  | 'keyboardVisible'
  | 'visibleChatContainer'
  | 'messageInput'
  | 'predefinedChatMessages'
  | 'selectedChatMessageDTO'
  | 'isReadingBack'
  | 'isAnnounced'
  | 'predictionClose'
  | 'pendingVote'
  | 'isLoadingChatGifts'
  | 'selectedChatGift'
  | 'prioModalVisible'
  | 'shouldPromptExit';
type Payloads = { [Field in Settable as `SET_${Field}`]: CrowdState[Field] } & {
  SET_predictionWinner: PredictionWinnerDTO;
  EVENT_broadcastIncoming: IncomingChat;
  EVENT_ownMessage: ChatMessageOutBoundView;
  EVENT_ownMessageUnsent: string;
  EVENT_broadcastRemoveChatMessages: readonly string[];
  EVENT_removeQueuedAnimation: string;
  EVENT_removeAutomatedMessage: string;
  EVENT_scrollToNewChatMessages: undefined;
  EVENT_togglePredefinedVisible: undefined;
  EVENT_openChatGifts: undefined;
  EVENT_closeChatOptionContainer: undefined;
  EVENT_updateChatGifts: readonly ChatGift[];
  EVENT_broadcastPredictionEnabled: boolean;
  EVENT_broadcastAddPrediction: string;
  EVENT_broadcastPredictionSummary: PredictionSummaryDTO;
  EVENT_broadcastCompletePrediction: PredictionResultDTO;
  EVENT_broadcastUserPredictionSuccess: UserPredictionDTO;
  EVENT_broadcastUserPredictionError: undefined;
  EVENT_votingFailed: string;
  EVENT_predictionUnheard: string;
  EVENT_predictionResultsTimer: string;
  EVENT_leaveCourse: undefined;
  EVENT_joinPriority: undefined;
  EVENT_joinPrioritySuccess: undefined;
  EVENT_joinPriorityError: string | undefined;
  EVENT_declinePriority: undefined;
  EVENT_priorityExitComplete: undefined;
};
type ActionOf<Type extends keyof Payloads> = undefined extends Payloads[Type]
  ? { type: Type; payload?: Payloads[Type] }
  : { type: Type; payload: Payloads[Type] };
export type CrowdAction = { [Type in keyof Payloads]: ActionOf<Type> }[keyof Payloads];

export const CrowdDispatchTypes = {
  SET_keyboardVisible: 'SET_keyboardVisible',
  SET_visibleChatContainer: 'SET_visibleChatContainer',
  SET_messageInput: 'SET_messageInput',
  SET_predefinedChatMessages: 'SET_predefinedChatMessages',
  SET_selectedChatMessageDTO: 'SET_selectedChatMessageDTO',
  SET_isReadingBack: 'SET_isReadingBack',
  SET_isAnnounced: 'SET_isAnnounced',
  SET_predictionClose: 'SET_predictionClose',
  SET_predictionWinner: 'SET_predictionWinner',
  SET_pendingVote: 'SET_pendingVote',
  SET_isLoadingChatGifts: 'SET_isLoadingChatGifts',
  SET_selectedChatGift: 'SET_selectedChatGift',
  SET_prioModalVisible: 'SET_prioModalVisible',
  SET_shouldPromptExit: 'SET_shouldPromptExit',
  EVENT_broadcastIncoming: 'EVENT_broadcastIncoming',
  EVENT_ownMessage: 'EVENT_ownMessage',
  EVENT_ownMessageUnsent: 'EVENT_ownMessageUnsent',
  EVENT_broadcastRemoveChatMessages: 'EVENT_broadcastRemoveChatMessages',
  EVENT_removeQueuedAnimation: 'EVENT_removeQueuedAnimation',
  EVENT_removeAutomatedMessage: 'EVENT_removeAutomatedMessage',
  EVENT_scrollToNewChatMessages: 'EVENT_scrollToNewChatMessages',
  EVENT_togglePredefinedVisible: 'EVENT_togglePredefinedVisible',
  EVENT_openChatGifts: 'EVENT_openChatGifts',
  EVENT_closeChatOptionContainer: 'EVENT_closeChatOptionContainer',
  EVENT_updateChatGifts: 'EVENT_updateChatGifts',
  EVENT_broadcastPredictionEnabled: 'EVENT_broadcastPredictionEnabled',
  EVENT_broadcastAddPrediction: 'EVENT_broadcastAddPrediction',
  EVENT_broadcastPredictionSummary: 'EVENT_broadcastPredictionSummary',
  EVENT_broadcastCompletePrediction: 'EVENT_broadcastCompletePrediction',
  EVENT_broadcastUserPredictionSuccess: 'EVENT_broadcastUserPredictionSuccess',
  EVENT_broadcastUserPredictionError: 'EVENT_broadcastUserPredictionError',
  EVENT_votingFailed: 'EVENT_votingFailed',
  EVENT_predictionUnheard: 'EVENT_predictionUnheard',
  EVENT_predictionResultsTimer: 'EVENT_predictionResultsTimer',
  EVENT_leaveCourse: 'EVENT_leaveCourse',
  EVENT_joinPriority: 'EVENT_joinPriority',
  EVENT_joinPrioritySuccess: 'EVENT_joinPrioritySuccess',
  EVENT_joinPriorityError: 'EVENT_joinPriorityError',
  EVENT_declinePriority: 'EVENT_declinePriority',
  EVENT_priorityExitComplete: 'EVENT_priorityExitComplete',
} as const satisfies { [Type in keyof Payloads]: Type };

function offerGifts(state: CrowdState, gifts: readonly ChatGift[]): CrowdState {
  const chatGifts = [
    ...gifts.filter(({ suggested }) => suggested),
    ...gifts.filter((gift) => !gift.suggested),
  ];
  const [first] = chatGifts;
  const isOnOffer = chatGifts.some(({ id }) => id === state.selectedChatGift?.id);
  return { ...state, chatGifts, ...(first?.suggested && !isOnOffer && { selectedChatGift: first }) };
}

export function crowdReducer(state: CrowdState, action: CrowdAction): CrowdState {
  switch (action.type) {
    case 'EVENT_broadcastIncoming':
      return { ...state, ...takeIncoming(state, action.payload) };
    case 'EVENT_ownMessage':
      return { ...state, ...addToChat(state, [action.payload]) };
    case 'EVENT_ownMessageUnsent':
      return { ...state, unsentIds: [...state.unsentIds, action.payload] };
    case 'EVENT_broadcastRemoveChatMessages':
      return { ...state, ...removeMessages(state, action.payload) };
    case 'EVENT_removeQueuedAnimation':
      return { ...state, ...endGift(state, action.payload) };
    case 'EVENT_removeAutomatedMessage':
      return { ...state, ...endAnnouncement(state, action.payload) };
    case 'EVENT_scrollToNewChatMessages':
      return { ...state, ...addToChat({ ...state, isReadingBack: false }, []) };
    case 'EVENT_togglePredefinedVisible':
      return { ...state, predefinedVisible: !state.predefinedVisible };

    case 'EVENT_openChatGifts':
      return { ...state, ...clearResult(state), visibleChatContainer: 'gifts' };
    case 'EVENT_closeChatOptionContainer':
      return { ...state, ...clearResult(state), visibleChatContainer: 'none' };
    case 'EVENT_updateChatGifts':
      return offerGifts(state, action.payload);

    case 'EVENT_broadcastPredictionEnabled':
      return {
        ...state,
        predictionEnabled: action.payload,
        visibleChatContainer: action.payload ? state.visibleChatContainer : 'none',
      };
    case 'EVENT_broadcastAddPrediction':
      return { ...state, ...beginPrediction(state, action.payload), isAnnounced: true };
    case 'EVENT_broadcastPredictionSummary':
      return { ...state, ...takeSummary(state, action.payload) };
    case 'EVENT_broadcastCompletePrediction': {
      const next = completePrediction(state, action.payload);
      const isOwn = next !== state && !!state.userPrediction;
      return { ...state, ...next, ...(isOwn && { visibleChatContainer: 'prediction' }) };
    }
    case 'SET_predictionWinner':
      return { ...state, ...takePayout(state, action.payload) };
    case 'EVENT_broadcastUserPredictionSuccess':
      return { ...state, ...answerVote(state, action.payload) };
    case 'EVENT_broadcastUserPredictionError':
      return { ...state, ...answerVote(state) };
    case 'EVENT_votingFailed':
      return state.pendingVote === action.payload ? { ...state, pendingVote: undefined } : state;
    case 'EVENT_predictionUnheard':
      return { ...state, ...noPrediction, decidedId: action.payload };
    case 'EVENT_predictionResultsTimer':
      // Another result may be on show by now.
      return state.predictionComplete?.predictionId === action.payload
        ? { ...state, ...clearResult(state) }
        : state;
    case 'EVENT_leaveCourse':
      return {
        ...state,
        ...noPrediction,
        chatGifts: [],
        selectedChatGift: undefined,
        isLoadingChatGifts: false,
      };

    case 'EVENT_joinPriority':
      return { ...state, prioLoading: true };
    case 'EVENT_joinPrioritySuccess':
      // The offer stays as it is until it has left.
      return {
        ...state,
        inPriorityQueue: true,
        prioLoading: true,
        priorityQueueResponse: PriorityQueueResponsesEnum.Accepted,
        priorityQueueError: undefined,
      };
    case 'EVENT_joinPriorityError':
      return { ...state, prioLoading: false, priorityQueueError: action.payload };
    case 'EVENT_declinePriority':
      return {
        ...state,
        priorityQueueResponse: PriorityQueueResponsesEnum.Declined,
        shouldPromptExit: true,
      };
    case 'EVENT_priorityExitComplete':
      return { ...state, prioModalVisible: false, shouldPromptExit: false, priorityQueueError: undefined };
    default:
      return { ...state, [action.type.slice('SET_'.length)]: action.payload };
  }
}
