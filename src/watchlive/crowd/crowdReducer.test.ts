import { ChatMessageTypeLocal, PredictionOutcomeTypeLocal } from '@/domain/LocalEnums';
import type { ChatMessageOutBoundView, PredictionSummaryDTO } from '@/domain/records/hubs';
import { EMPTY_GUID } from '@/domain/utils/validation';
import { type CrowdAction, type CrowdState, crowdReducer, initialCrowdState } from './crowdReducer';

const { RawMsg, PredefinedMsg, GiftMsg, AutomatedMsg } = ChatMessageTypeLocal;
const { Make, Miss, Cancel } = PredictionOutcomeTypeLocal;

const after = (actions: CrowdAction[], state: CrowdState = initialCrowdState) =>
  actions.reduce(crowdReducer, state);

const said = (id: string, messageType: ChatMessageTypeLocal = RawMsg, userId = 'other') => ({
  id,
  userId,
  username: 'Other',
  messageType,
});
const hear = (chatMessages: ChatMessageOutBoundView[], isReplay = false): CrowdAction => ({
  type: 'EVENT_broadcastIncoming',
  payload: { chatMessages, isReplay, userId: 'me' },
});
const say = (id: string, content: Partial<ChatMessageOutBoundView>): CrowdAction => ({
  type: 'EVENT_ownMessage',
  payload: { ...said(id, RawMsg, 'me'), ...content },
});
const read = (payload: boolean): CrowdAction => ({ type: 'SET_isReadingBack', payload });
const ids = (messages: readonly { id: string }[]) => messages.map(({ id }) => id).join(' ');

test.each<[string, CrowdAction[], { shown: string; unread?: string }]>([
  [
    'a gift joins the chat when it plays',
    [hear([said('a'), said('g1', GiftMsg), said('g2', GiftMsg)])],
    { shown: 'a g1' },
  ],
  [
    'the next gift follows when one has played',
    [
      hear([said('g1', GiftMsg), said('g2', GiftMsg)]),
      { type: 'EVENT_removeQueuedAnimation', payload: 'g1' },
    ],
    { shown: 'g1 g2' },
  ],
  [
    'a message that overtook the replay appears once, and so does the replay after a reconnect',
    [hear([said('c')]), hear([said('a'), said('c')], true), hear([said('a'), said('c'), said('d')], true)],
    { shown: 'a c d' },
  ],
  [
    'what was missed stands where it was said, under the older and over the newer',
    [hear([said('a'), said('b')]), hear([said('e')]), hear([said('b'), said('c'), said('d')], true)],
    { shown: 'a b c d e' },
  ],
  [
    'what was missed while reading waits with the unread, in order',
    [hear([said('a')]), read(true), hear([said('c')]), hear([said('a'), said('b'), said('c')], true)],
    { shown: 'a', unread: 'b c' },
  ],
  ['old gifts do not play again', [hear([said('g', GiftMsg), said('a')], true)], { shown: 'a' }],
  [
    "one's own words are shown when sent, one's own gifts when they play",
    [hear([said('a', RawMsg, 'me'), said('g', GiftMsg, 'me')])],
    { shown: 'g' },
  ],
  [
    "answers that were missed stand under one's own words, whose ids are the backend's by now",
    [
      hear([said('a')]),
      say('own 1', { rawMessage: 'hi', predefinedChatMessageId: EMPTY_GUID }),
      say('own 2', { messageType: PredefinedMsg, predefinedChatMessageId: 'clap' }),
      hear(
        [
          said('a'),
          { ...said('b', RawMsg, 'me'), rawMessage: 'hi' },
          { ...said('c', PredefinedMsg, 'me'), rawMessage: '', predefinedChatMessageId: 'clap' },
          said('d'),
        ],
        true,
      ),
    ],
    { shown: 'a own 1 own 2 d' },
  ],
  [
    'messages without an id are told apart, and not repeated by a replay',
    [
      hear([said(''), { ...said(''), rawMessage: 'hi' }]),
      hear([said(EMPTY_GUID)]),
      hear([said(''), { ...said(''), rawMessage: 'new' }], true),
    ],
    { shown: 'unnamed 1 unnamed 2 unnamed 3 unnamed 4' },
  ],
  ['a message that comes twice at once appears once', [hear([said('a'), said('a')])], { shown: 'a' }],
  [
    'a reader keeps the place',
    [hear([said('a')]), read(true), hear([said('b')])],
    { shown: 'a', unread: 'b' },
  ],
  [
    'the unread follow at the foot',
    [
      hear([said('a')]),
      read(true),
      hear([said('b')]),
      { type: 'EVENT_scrollToNewChatMessages' },
      hear([said('c')]),
    ],
    { shown: 'a b c' },
  ],
  [
    'what is removed is gone, unread or not',
    [
      hear([said('a')]),
      read(true),
      hear([said('b')]),
      { type: 'EVENT_broadcastRemoveChatMessages', payload: ['a', 'b'] },
    ],
    { shown: '' },
  ],
])('chat: %s', (_case, actions, { shown, unread = '' }) => {
  const state = after(actions);
  expect([ids(state.chatMessagesToRender), ids(state.newChatMessagesBuffer)]).toEqual([shown, unread]);
});

test('a flood leaves the newest fifty', () => {
  const flood = Array.from({ length: 70 }, (_, at) => said(String(at)));
  const state = after([read(true), hear([said('old')]), hear(flood)]);
  expect(ids(state.newChatMessagesBuffer)).toBe(ids(flood.slice(20)));
});

test('announcements take turns', () => {
  const first = after([hear([said('a', AutomatedMsg), said('b', AutomatedMsg)])]);
  expect(first.automatedQueue.map(({ progress }) => progress)).toEqual(['playing', 'waiting']);
  const second = after([{ type: 'EVENT_removeAutomatedMessage', payload: 'a' }], first);
  expect(second.automatedQueue).toMatchObject([{ id: 'b', progress: 'playing' }]);
});

test('what was announced before announces nothing again', () => {
  const announcements = [said('a', AutomatedMsg), said('b', AutomatedMsg)];
  expect(after([hear(announcements, true)]).automatedQueue).toEqual([]);
});

const summary = (id: string, make = 0, miss = 0): CrowdAction => ({
  type: 'EVENT_broadcastPredictionSummary',
  payload: {
    id,
    config: { possibleOutcomes: [Make, Miss] },
    outcomes: [
      { predictedOutcome: Make, totalPredictions: make },
      { predictedOutcome: Miss, totalPredictions: miss },
    ],
  } satisfies PredictionSummaryDTO,
});
const announce = (payload: string): CrowdAction => ({ type: 'EVENT_broadcastAddPrediction', payload });
const vote = (payload: string): CrowdAction => ({ type: 'SET_pendingVote', payload });
const accepted: CrowdAction = {
  type: 'EVENT_broadcastUserPredictionSuccess',
  payload: { predictedOutcome: Make },
};
const refused: CrowdAction = { type: 'EVENT_broadcastUserPredictionError' };
const close: CrowdAction = { type: 'SET_predictionClose', payload: true };
const complete = (outcome = Miss as PredictionOutcomeTypeLocal): CrowdAction => ({
  type: 'EVENT_broadcastCompletePrediction',
  payload: { outcome },
});
const win: CrowdAction = { type: 'SET_predictionWinner', payload: { tokenPayout: 5, totalWinners: 1 } };

test.each<[string, CrowdAction[], object]>([
  [
    'a vote is kept while others vote',
    [summary('a'), vote('a'), accepted, summary('a', 1)],
    { userPrediction: { predictedOutcome: Make }, leftPercentage: 100 },
  ],
  [
    'the next prediction starts without the vote, which its result keeps',
    [summary('a'), vote('a'), accepted, close, complete(), summary('b')],
    {
      userPrediction: undefined,
      predictionComplete: { outcome: Miss, predictionId: 'a', userPrediction: { predictedOutcome: Make } },
    },
  ],
  [
    'a late answer belongs to the former prediction',
    [summary('a'), vote('a'), summary('b'), accepted],
    { userPrediction: undefined },
  ],
  ['a late refusal, too', [summary('a'), vote('a'), summary('b'), refused], { userPredictionError: false }],
  [
    'a refused change leaves the vote that was paid for',
    [summary('a'), vote('a'), accepted, vote('a'), refused],
    { userPrediction: { predictedOutcome: Make }, userPredictionError: true },
  ],
  [
    'a refusal ends with its prediction',
    [summary('a'), vote('a'), refused, summary('b')],
    { userPredictionError: false, pendingVote: undefined },
  ],
  [
    'a vote that was never sent does not free a newer one',
    [summary('a'), vote('a'), summary('b'), vote('b'), { type: 'EVENT_votingFailed', payload: 'a' }],
    { pendingVote: 'b' },
  ],
  [
    'a result that is told once more does not decide the next prediction',
    [summary('a'), vote('a'), accepted, close, complete(), announce('b'), summary('b'), complete(Make)],
    {
      predictionId: 'b',
      predictionSummary: { id: 'b' },
      predictionComplete: { predictionId: 'a', outcome: Miss },
    },
  ],
  [
    'one that is called off needs no closing',
    [announce('a'), summary('a'), complete(Cancel)],
    { predictionComplete: { predictionId: 'a', outcome: Cancel } },
  ],
  [
    'a payout belongs to the last result, also while the next prediction runs',
    [summary('a'), vote('a'), accepted, close, complete(Make), summary('b'), win],
    { predictionComplete: { predictionId: 'a', predictionWinner: { tokenPayout: 5 } } },
  ],
  [
    'one that comes before its result waits for it',
    [summary('a'), vote('a'), accepted, close, win, complete(Make)],
    { predictionComplete: { predictionId: 'a', predictionWinner: { tokenPayout: 5 } } },
  ],
  [
    'one that comes after its result has gone is not told with the next',
    [
      summary('a'),
      close,
      complete(Make),
      { type: 'EVENT_closeChatOptionContainer' },
      win,
      summary('b'),
      close,
      complete(Make),
    ],
    { predictionComplete: expect.not.objectContaining({ predictionWinner: expect.anything() }) },
  ],
  [
    'an announcement after the first summary changes nothing',
    [summary('a', 1, 3), announce('a')],
    { leftPercentage: 25, totalPredictions: 4 },
  ],
  ['no votes tell nothing new', [summary('a', 1, 3), summary('a')], { leftPercentage: 25 }],
  [
    'who took part sees the result',
    [{ type: 'EVENT_openChatGifts' }, summary('a'), vote('a'), accepted, complete(Cancel)],
    { visibleChatContainer: 'prediction' },
  ],
  [
    'nobody else is disturbed',
    [{ type: 'EVENT_openChatGifts' }, summary('a'), close, complete()],
    { visibleChatContainer: 'gifts' },
  ],
])('prediction: %s', (_case, actions, expected) => {
  expect(after(actions)).toMatchObject(expected);
});

test('the timer clears only the result that it was started for', () => {
  const first = after([summary('a'), close, complete(Make), win]);
  const timer: CrowdAction = { type: 'EVENT_predictionResultsTimer', payload: 'a' };
  expect(after([summary('b'), timer], first).predictionComplete).toBeUndefined();
  expect(after([summary('b'), close, complete(Make), timer], first).predictionComplete?.predictionId).toBe(
    'b',
  );
});

test('suggested gifts come first and are chosen unless the player has chosen', () => {
  const [ball, cap, horn] = [{ id: 'ball' }, { id: 'cap', suggested: true }, { id: 'horn' }];
  const offered = after([{ type: 'EVENT_updateChatGifts', payload: [ball, cap] }]);
  expect([ids(offered.chatGifts), offered.selectedChatGift?.id]).toEqual(['cap ball', 'cap']);
  const chosen = after(
    [
      { type: 'SET_selectedChatGift', payload: ball },
      { type: 'EVENT_updateChatGifts', payload: [horn, ball, cap] },
    ],
    offered,
  );
  expect(chosen.selectedChatGift).toBe(ball);
  const elsewhere = after([{ type: 'EVENT_leaveCourse' }], chosen);
  expect([elsewhere.chatGifts, elsewhere.selectedChatGift]).toEqual([[], undefined]);
});
