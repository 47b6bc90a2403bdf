import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { appStore } from '@/domain/atoms/appStore';
import { setUser } from '@/domain/atoms/player';
import { userTokensAtom } from '@/domain/atoms/user';
import { defaultServerText } from '@/domain/defaultServerText';
import { ChatMessageTypeLocal, PredictionOutcomeTypeLocal } from '@/domain/LocalEnums';
import { NavigationService } from '@/domain/NavigationService';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { HubConnectionManager } from '@/realtime/HubConnectionManager';
import { useConnectionHub } from '@/realtime/useSignalRHub';
import type { IncomingAnalyticsEventDTO } from '@/services/AnalyticsAPI';
import { getUserDataState } from '@/services/useGetUserDataState';
import { toastsAtom } from '@/ui/showToastModal';
import { startLiveBackend } from '../../../test/liveBackend';
import { takesTaps } from '../../../test/takesTaps';
import { until } from '../../../test/until';
import { predictionGroupOf } from '../watch/groups';
import { createWatch, type Watch } from '../watch/Watch';
import { CrowdLayer } from './CrowdLayer';
import { crowdHandlers } from './crowdHandlers';
import { sendingGiftsAtom } from './gifts/giftActions';
import { takePredictionSummary } from './predictions/predict';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
let watch: Watch;
const shopVisits: unknown[] = [];
const patience = { timeout: 20_000 };
const JOIN = '/rounds/join-priority-queue';
const UP_SOON = defaultServerText[ServerTextKey.IAP_OPEN_STARTING_ROUND_TXT];

const posts = (path: string) =>
  live.backend.log.since(0).filter((entry) => entry.kind === 'rest' && entry.path === path).length;
const toasts = () => appStore.get(toastsAtom).map(({ message }) => message);
const press = (name: RegExp) => fireEvent.press(screen.getByRole('button', { name }));
const find = (name: RegExp) => screen.findByRole('button', { name }, patience);

/** The player waits in the line: far behind, so that the fast lane is of use. */
const standInLine = (waitSeconds = 300, more = {}) =>
  act(() =>
    watch.dispatch({
      type: 'EVENT_updatePlayingStatus',
      payload: {
        callerPosition: 5,
        callerWaitTimeEstimateSeconds: waitSeconds,
        canAdvanceWithPriority: true,
        priorityQueueLength: 0,
        ...more,
      },
    }),
  );

async function own(tokens: number) {
  const account = live.backend.world.dataStates[live.userId];
  if (account) account.userCurrency = { currentTotal: tokens };
  await act(() => getUserDataState());
  expect(appStore.get(userTokensAtom)).toBe(tokens);
}

function Crowd() {
  useConnectionHub({ subscriptions: crowdHandlers(watch) });
  return <CrowdLayer watch={watch} bottomOffset={0} />;
}

function visit({ isInGame = false, fee = 10 } = {}) {
  const course = Object.values(live.backend.world.courses).find(({ hasLiveHost }) => hasLiveHost);
  if (!course) throw new Error('No course has a host');
  watch = createWatch({
    params: { courseAggregateView: { course: { ...course, priorityQueueFee: fee } }, isInGame },
    webRtc: {} as never,
    stopStream() {},
  });
  render(<Crowd />);
}

async function open({ tokens = 100, ...more }: Parameters<typeof visit>[0] & { tokens?: number } = {}) {
  visit(more);
  await own(tokens);
}

beforeAll(async () => {
  live = await startLiveBackend();
});
beforeEach(() => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  simulatedDevice.reset();
  live.backend.reset();
  shopVisits.length = 0;
  jest.spyOn(NavigationService, 'navigate').mockImplementation((name, params) => {
    shopVisits.push([name, params]);
    return true;
  });
  act(() => {
    setUser(live.backend.world.users[live.userId]);
    appStore.set(toastsAtom, []);
  });
});
afterEach(async () => {
  cleanup();
  for (const timer of watch.timers) clearTimeout(timer);
  act(() => setUser(undefined));
  await HubConnectionManager.getInstance().stopAllConnections();
  jest.restoreAllMocks();
});
afterAll(() => live.stop());

describe('the fast lane', () => {
  const offer = async () => takesTaps(await find(/To Join/));

  test('is paid for once, however often the player taps', async () => {
    await open({ isInGame: true });
    live.backend.rules.add({ id: 'slow', method: 'POST', path: JOIN, hold: true, body: {} });
    standInLine();
    const button = await offer();
    fireEvent.press(button);
    fireEvent.press(button);
    await until(() => live.backend.rules.release('slow').released);
    await waitFor(() => expect(watch.state.inPriorityQueue).toBe(true), patience);
    await waitFor(() => expect(watch.state.prioModalVisible).toBe(false), patience);
    expect(posts(JOIN)).toBe(1);
  });

  test('leaves the chat behind its offer alone until that is seen', async () => {
    await open({ isInGame: true });
    standInLine();
    const offered = screen.getByText(defaultServerText[ServerTextKey.JOIN_FAST_LANE], {
      includeHiddenElements: true,
    });
    const isInWay = () => {
      let box = offered;
      while (box.parent && box.props.accessibilityElementsHidden === undefined) box = box.parent;
      return StyleSheet.flatten(box.props.style).pointerEvents !== 'none';
    };
    expect(isInWay()).toBe(false);
    await offer();
    expect(isInWay()).toBe(true);
  });

  test('is not offered while it is full, and the offer goes when it gets full', async () => {
    await open({ isInGame: true });
    standInLine(300, { priorityQueueLength: 3 });
    expect(watch.state.prioModalVisible).toBe(false);
    standInLine();
    await offer();
    standInLine(300, { priorityQueueLength: 3 });
    await waitFor(() => expect(watch.state.prioModalVisible).toBe(false), patience);
    expect(watch.state.priorityQueueResponse).toBe('Not Responded');
  });

  test.each<[string, object, boolean]>([
    ['a place in the lane is a yes', { callerPosition: 2, priorityQueueLength: 1 }, true],
    ['the line moving on is none', { callerPosition: 2 }, false],
  ])('after a fault of the backend %s', async (_case, place, isInLane) => {
    await open({ isInGame: true });
    live.backend.rules.add({ id: 'lost', method: 'POST', path: JOIN, status: 500, hold: true });
    standInLine();
    fireEvent.press(await offer());
    await until(() => posts(JOIN) > 0, 'the wish is sent');
    standInLine(120, { canAdvanceWithPriority: false, ...place });
    live.backend.rules.release('lost');
    if (isInLane) await waitFor(() => expect(watch.state.inPriorityQueue).toBe(true), patience);
    else await screen.findByText(/trouble verifying.* Balance: 100 Tokens/, undefined, { timeout: 40_000 });
    expect([posts(JOIN), watch.state.inPriorityQueue]).toEqual([1, isInLane]);
    expect(appStore.get(userTokensAtom)).toBe(isInLane ? 90 : 100);
  });

  const errorCode = 'RoundsController-JoinFastLane-E402';
  test('refused for want of tokens that are there is tried once more, then given up', async () => {
    await open({ isInGame: true });
    live.backend.rules.add({ method: 'POST', path: JOIN, status: 402, body: { errorCode } });
    standInLine();
    fireEvent.press(await offer());
    await screen.findByText(defaultServerText[ServerTextKey.JOIN_FAST_LANE_ERROR], undefined, patience);
    expect(posts(JOIN)).toBe(2);
    fireEvent.press(await takesTaps(await find(/^Cancel$/)));
    await waitFor(() => expect(watch.state.prioModalVisible).toBe(false), patience);
    await find(/^Fast lane$/);
  });

  test('without a fee needs no tokens', async () => {
    await open({ isInGame: true, tokens: 0, fee: 0 });
    live.backend.rules.add({ method: 'POST', path: JOIN, body: {} });
    standInLine();
    fireEvent.press(await offer());
    await waitFor(() => expect(watch.state.inPriorityQueue).toBe(true), patience);
  });

  test.each([
    [90, 1, []],
    [89, 0, [UP_SOON]],
  ])('with too few tokens and %i s to wait', async (wait, visits, told) => {
    await open({ isInGame: true, tokens: 9 });
    standInLine(wait);
    fireEvent.press(await offer());
    await waitFor(() => expect(shopVisits.length + toasts().length).toBe(1), patience);
    expect(shopVisits).toHaveLength(visits);
    expect(toasts()).toEqual(told);
    if (visits) {
      const extraText = 'Not enough tokens, you need 1 more Token to play!';
      expect(shopVisits[0]).toEqual(['IAPScreen', expect.objectContaining({ tokenFee: 10, extraText })]);
    }
    expect(posts(JOIN)).toBe(0);
    // Whoever has bought them finds the offer again.
    expect(watch.state).toMatchObject({ prioLoading: false, priorityQueueResponse: 'Not Responded' });
  });
});

describe('gifts', () => {
  const PURCHASE = '/chat-gifts/purchase';

  test('one tap chooses, the next one pays, and taps meanwhile pay nothing, also in the next visit', async () => {
    await open();
    live.backend.rules.add({ id: 'slow', method: 'POST', path: PURCHASE, hold: true });
    press(/^Gifts$/);
    const gift = await find(/Lucky Cap/);
    fireEvent.press(gift);
    expect(posts(PURCHASE)).toBe(0);
    fireEvent.press(gift);
    fireEvent.press(gift);
    await act(async () => cleanup());
    visit();
    press(/^Gifts$/);
    const sameGift = await find(/Lucky Cap/);
    fireEvent.press(sameGift);
    fireEvent.press(sameGift);
    await until(() => live.backend.rules.release('slow').released);
    await waitFor(() => expect(appStore.get(sendingGiftsAtom)).toEqual([]), patience);
    await waitFor(() => expect(appStore.get(userTokensAtom)).toBe(98), patience);
    expect(posts(PURCHASE)).toBe(1);
  });

  test('another kind goes out while the first is on its way', async () => {
    await open();
    live.backend.rules.add({ id: 'slow', method: 'POST', path: PURCHASE, hold: true });
    press(/^Gifts$/);
    for (const name of [/Lucky Cap/, /Fireworks/]) {
      const gift = await find(name);
      fireEvent.press(gift);
      fireEvent.press(gift);
    }
    await until(() => posts(PURCHASE) === 2, 'both are sent');
    live.backend.rules.release('slow');
    await waitFor(() => expect(appStore.get(sendingGiftsAtom)).toEqual([]), patience);
  });

  const DOUBT = [expect.stringContaining('trouble verifying your purchase')];
  const noGifts = 'ChatGiftsController-E503';
  test.each<[string, object, object]>([
    ['without an answer is in doubt', { abort: true }, { told: DOUBT, failures: [], panel: 'gifts' }],
    ['after a fault, too', { status: 500 }, { told: DOUBT, failures: ['no code'], panel: 'gifts' }],
    [
      'that is refused is not, whatever the status',
      { status: 503, body: { errorCode: noGifts } },
      { told: [], failures: [noGifts], panel: 'none' },
    ],
  ])('a gift %s', async (_case, fault, expected) => {
    await open();
    live.backend.rules.add({ method: 'POST', path: PURCHASE, ...fault });
    press(/^Gifts$/);
    const gift = await find(/Lucky Cap/);
    fireEvent.press(gift);
    fireEvent.press(gift);
    const failures = () =>
      live.backend.log.since(0).flatMap((entry) => {
        if (entry.kind !== 'rest' || entry.path !== '/analytics/track') return [];
        const { eventName, payload } = entry.body as IncomingAnalyticsEventDTO;
        return eventName === 'ChatGift_PurchaseFail' ? [payload.errorCode ?? 'no code'] : [];
      });
    await waitFor(() => {
      const panel = watch.state.visibleChatContainer;
      expect({ told: toasts(), failures: failures(), panel }).toEqual(expected);
    }, patience);
    expect(posts(PURCHASE)).toBe(1);
  });

  test.each([
    ['the shop opens', 300, false, 1, []],
    ['nobody shops who is up soon', 60, false, 0, [UP_SOON]],
    ['nor who has gone on to the game', 300, true, 0, []],
  ])('refused for want of tokens: %s', async (_case, wait, hasLeft, visits, told) => {
    await open({ isInGame: true });
    watch.hasLeft = hasLeft;
    standInLine(wait, { canAdvanceWithPriority: false });
    const body = { errorCode: 'ChatGiftsController-E402' };
    live.backend.rules.add({ method: 'POST', path: PURCHASE, status: 402, body });
    press(/^Gifts$/);
    const gift = await find(/Lucky Cap/);
    fireEvent.press(gift);
    fireEvent.press(gift);
    await waitFor(() => expect(appStore.get(sendingGiftsAtom)).toEqual([]), patience);
    expect([shopVisits.length, toasts()]).toEqual([visits, told]);
  });

  test('a list that comes late is not offered at another course', async () => {
    await open();
    live.backend.rules.add({ id: 'late', method: 'GET', path: '/chat-gifts/active', hold: true });
    press(/^Gifts$/);
    await screen.findByText('Loading...', undefined, patience);
    const other = Object.values(live.backend.world.courses).find(({ id }) => id !== watch.course?.id);
    if (!other) throw new Error('There is one course only');
    act(() => {
      watch.dispatch({ type: 'EVENT_leaveCourse' });
      watch.dispatch({ type: 'SET_courseAggregateView', payload: { course: other } });
    });
    await until(() => live.backend.rules.release('late').released);
    await act(() => getUserDataState());
    expect(watch.state.chatGifts).toEqual([]);
  });
});

test('every announcement slides by', async () => {
  await open();
  const chatMessages = ['First', 'Second'].map((rawMessage) => ({
    id: rawMessage,
    userId: 'host',
    username: 'Host',
    messageType: ChatMessageTypeLocal.AutomatedMsg,
    rawMessage,
  }));
  act(() =>
    watch.dispatch({
      type: 'EVENT_broadcastIncoming',
      payload: { chatMessages, isReplay: false, userId: '' },
    }),
  );
  await screen.findByText('Second', undefined, patience);
  await waitFor(() => expect(watch.state.automatedQueue).toEqual([]), patience);
});

test('a message that reaches nobody is marked', async () => {
  await open();
  const hub = () => HubConnectionManager.getInstance().connections.ConnectionHub;
  await until(() => hub()?.hubConnection.state === 'Connected', 'the hub is connected');
  live.backend.hubs.connection.troubles.rejectMethod = 'ClientSendChatMessage';
  const input = screen.getByPlaceholderText('Type Message...');
  fireEvent(input, 'submitEditing', { nativeEvent: { text: 'Hello?' } });
  await screen.findByText('Hello?', undefined, patience);
  await waitFor(() => expect(watch.state.unsentIds).toHaveLength(1), patience);
});

async function startPrediction() {
  const hub = () => HubConnectionManager.getInstance().connections.ConnectionHub;
  await until(() => hub()?.hubConnection.state === 'Connected', 'the hub is connected');
  const group = predictionGroupOf(watch);
  await hub()?.clientJoinPredictionGroup(group);
  live.backend.predictions.start(group, Object.keys(live.backend.world.users)[1] ?? '');
  return group;
}

test.each([
  ['won', true, 'Congratulations!'],
  ['lost', false, 'Good try'],
  ['refunded', undefined, 'Prediction Refunded'],
])('a prediction is voted on and %s', async (_case, isMade, title) => {
  await open();
  const group = await startPrediction();
  fireEvent.press(await takesTaps(() => screen.getByRole('button', { name: /^Make 5 Tokens/ })));
  await find(/^Make Selected/);
  await waitFor(() => expect(appStore.get(userTokensAtom)).toBe(95), patience);
  live.backend.predictions.close(group);
  live.backend.predictions.complete(group, isMade);
  await screen.findByText(title, undefined, patience);

  // The hub repeats itself, such as after a reconnect.
  const before = watch.state;
  act(() =>
    takePredictionSummary(watch, {
      id: before.decidedId ?? '',
      config: { possibleOutcomes: [] },
      outcomes: [],
    }),
  );
  expect(watch.state).toBe(before);
});

test('who predicted right has won at once; the payout follows', async () => {
  await open();
  await startPrediction();
  fireEvent.press(await takesTaps(() => screen.getByRole('button', { name: /^Make 5 Tokens/ })));
  await find(/^Make Selected/);
  live.push('connection', 'BroadcastClosePrediction');
  live.push('connection', 'BroadcastCompletePrediction', { outcome: PredictionOutcomeTypeLocal.Make });
  await screen.findByText('Congratulations!', undefined, patience);
  live.push('connection', 'BroadcastWinPrediction', { tokenPayout: 35, totalWinners: 1 });
  await screen.findByText(/You won 35 tokens!/, undefined, patience);
});

test('a vote that could not be sent frees the buttons', async () => {
  await open();
  const connected = () => HubConnectionManager.getInstance().connections.ConnectionHub?.hubConnection.state;
  await until(() => connected() === 'Connected', 'the hub is connected');
  const summary = { id: 'unknown', config: { possibleOutcomes: [2, 3] }, outcomes: [], tokenStakeAmount: 5 };
  live.push('connection', 'BroadcastPredictionSummary', summary);
  const button = await takesTaps(await find(/^Make 5 Tokens/));
  fireEvent.press(button);
  fireEvent.press(button);
  await waitFor(() => expect(watch.state.pendingVote).toBeUndefined(), patience);
  const votes = live.calls('connection').filter(([method]) => method === 'ClientAddUserPrediction');
  expect(votes).toEqual([
    ['ClientAddUserPrediction', { predictionId: 'unknown', isStaked: true, predictedOutcome: 2 }],
  ]);
});

test('a vote whose answer was lost but was paid for stands', async () => {
  await open();
  await startPrediction();
  const [client] = live.backend.hubs.connection.clients;
  if (!client) throw new Error('Nobody is connected');
  const lost = [jest.spyOn(client, 'send'), jest.spyOn(client, 'answer')];
  for (const message of lost) message.mockImplementation(() => {});
  fireEvent.press(await takesTaps(() => screen.getByRole('button', { name: /^Make 5 Tokens/ })));
  await waitFor(() => expect(watch.state.pendingVote).toBeUndefined(), patience);
  expect(watch.state.userPrediction).toMatchObject({ predictedOutcome: 2 });
  for (const message of lost) message.mockRestore();
  press(/^Miss Select/);
  await find(/^Miss Selected/);
  await waitFor(() => expect(appStore.get(userTokensAtom)).toBe(95), patience);
});

test('the panel that opens by itself takes no vote before anybody can have read it', async () => {
  await open();
  jest.useFakeTimers();
  const config = { possibleOutcomes: [PredictionOutcomeTypeLocal.Make, PredictionOutcomeTypeLocal.Miss] };
  act(() => takePredictionSummary(watch, { id: 'new', config, outcomes: [], tokenStakeAmount: 5 }));
  // It opens, comes to rest, and then lies there for less than a second.
  for (const ms of [1000, 300, 900]) await act(() => jest.advanceTimersByTimeAsync(ms));
  fireEvent.press(screen.getByRole('button', { name: /^Make 5 Tokens/ }));
  jest.useRealTimers();
  expect(watch.state.pendingVote).toBeUndefined();
});

test('a prediction whose result was lost makes room for the next one', async () => {
  await open();
  jest.useFakeTimers();
  const handlers = crowdHandlers(watch);
  const summary = { id: 'unheard', config: { possibleOutcomes: [] }, outcomes: [] };
  act(() => {
    handlers.ConnectionHub_broadcastPredictionSummary?.(summary);
    handlers.ConnectionHub_broadcastClosePrediction?.(undefined);
  });
  expect(watch.state).toMatchObject({ predictionClose: true, predictionSummary: summary });
  await act(() => jest.advanceTimersByTimeAsync(180_000));
  jest.useRealTimers();
  expect(watch.state).toMatchObject({ predictionClose: false, predictionSummary: undefined });
});
