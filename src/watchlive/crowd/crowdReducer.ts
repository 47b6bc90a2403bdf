/** What the watchers of a green do beside watching: they chat, send gifts and predict. */
export type CrowdState = {
  /** The on-screen keyboard is up. */
  keyboardVisible: boolean;
  /** The panel that is open under the chat. */
  visibleChatContainer: 'none' | 'prediction' | 'gifts';
  predictionEnabled: boolean;
  /** The player has bought the fast lane. */
  inPriorityQueue: boolean;
};

export const initialCrowdState: CrowdState = {
  keyboardVisible: false,
  visibleChatContainer: 'none',
  predictionEnabled: false,
  inPriorityQueue: false,
};

type Settable = 'keyboardVisible' | 'visibleChatContainer' | 'inPriorityQueue';
type Payloads = { [Field in Settable as `SET_${Field}`]: CrowdState[Field] } & {
  EVENT_closeChatOptionContainer: undefined;
  EVENT_broadcastPredictionEnabled: boolean;
};
type ActionOf<Type extends keyof Payloads> = undefined extends Payloads[Type]
  ? { type: Type; payload?: Payloads[Type] }
  : { type: Type; payload: Payloads[Type] };
export type CrowdAction = { [Type in keyof Payloads]: ActionOf<Type> }[keyof Payloads];

export const CrowdDispatchTypes = {
  SET_keyboardVisible: 'SET_keyboardVisible',
  SET_visibleChatContainer: 'SET_visibleChatContainer',
  SET_inPriorityQueue: 'SET_inPriorityQueue',
  EVENT_closeChatOptionContainer: 'EVENT_closeChatOptionContainer',
  EVENT_broadcastPredictionEnabled: 'EVENT_broadcastPredictionEnabled',
} as const satisfies { [Type in keyof Payloads]: Type };

export function crowdReducer(state: CrowdState, action: CrowdAction): CrowdState {
  switch (action.type) {
    case 'EVENT_closeChatOptionContainer':
      return { ...state, visibleChatContainer: 'none' };
    case 'EVENT_broadcastPredictionEnabled':
      return {
        ...state,
        predictionEnabled: action.payload,
        visibleChatContainer: action.payload ? state.visibleChatContainer : 'none',
      };
    default:
      return { ...state, [action.type.slice('SET_'.length)]: action.payload };
  }
}
