import { AppEventBus } from '@/domain/AppEventBus';
import { appStore } from '@/domain/atoms/appStore';
import { multiplayerRequestAtom } from '@/domain/atoms/multiplayer';
import { userAtom, userDataStateAtom } from '@/domain/atoms/user';
import { defaultServerText } from '@/domain/defaultServerText';
import { MultiplayerMatchStatusLocal, MultiplayerTypeLocal, RoundTypeLocal } from '@/domain/LocalEnums';
import type { MatchRequest } from '@/domain/records/multiplayer';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { setTokenSource } from '@/services/rest';
import { isRoundInDoubtAtom } from '@/shell/resumeRound';
import { fakeFetch, type Reply } from '../../../test/fakeFetch';
import * as matchPings from '../matchPings';
import { createMatchSetup, type MatchSetup, opponentOf } from './MatchSetup';

const { Friend } = MultiplayerTypeLocal;
const START = 'POST /match-requests/v2';
const PRICE = 'POST /match-requests/v2/price';
const price = {
  currencyAmountToBeConsumed: 10,
  totalUserTokens: 50,
  boostOffers: [{ boost: { id: 'shield', isManualUse: true } }],
};
const challenge = (id: string, holeCount: 2 | 4 = 4): MatchRequest => ({
  id: `of-${id}`,
  userId: id,
  userDisplay: { id },
  multiplayerConfig: { multiplayerType: Friend, holeCount },
});

let answers: Record<string, Reply>;
let backend: ReturnType<typeof fakeFetch>;
let entered: string[];
let shopOpened: number;
let pings: number;
let setup: MatchSetup;

const settle = (ms = 0) => jest.advanceTimersByTimeAsync(ms);
const state = () => appStore.get(setup.stateAtom);
const request = () => appStore.get(multiplayerRequestAtom);
const count = (call: string) => backend.count(call);
const refuse = (errorCode = 'Other') => ({ status: 400, body: { errorCode } });

beforeEach(async () => {
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.spyOn(matchPings, 'pingsSent').mockImplementation(() => pings);
  appStore.set(userAtom, { id: 'ann' });
  appStore.set(multiplayerRequestAtom, undefined);
  appStore.set(isRoundInDoubtAtom, false);
  [entered, shopOpened, pings] = [[], 0, 0];
  answers = {
    [PRICE]: { status: 200, body: price },
    'GET /match-requests/opponent-user-id/ann': { status: 200, body: [challenge('bob'), challenge('cleo')] },
  };
  backend = fakeFetch(answers);
  setup = createMatchSetup({
    playSound: async () => {},
    openTokenShop: () => {
      shopOpened += 1;
    },
    enter: (start) => {
      entered.push(start.status === 'running' ? start.screen.screen : start.status);
    },
  });
  void setup.refreshPrice();
  void setup.fetchChallenges();
  await settle();
});
afterEach(() => {
  setup.leave();
  jest.useRealTimers();
  jest.restoreAllMocks();
});

describe('one press on Play', () => {
  test('costs once, and until it has ended nothing changes what was sent', async () => {
    setup.selectMultiplayerType(Friend);
    await settle();
    setup.selectOpponent({ kind: 'friend', userId: 'bob' });
    answers[START] = 'held';
    void setup.play();
    void setup.play();
    await settle();
    const before = request();
    const prices = count(PRICE);

    void setup.play();
    setup.selectHoleCount(4);
    setup.selectMultiplayerType(MultiplayerTypeLocal.PvP);
    setup.selectOpponent(undefined);
    setup.togglePowerUp(false, 'shield');
    setup.toggleChallenge(challenge('cleo'));
    setup.dropChallenge(challenge('bob'));
    void setup.fetchPrice();
    void setup.fetchChallenges();
    await settle();
    expect([count(START), count(PRICE), request()]).toEqual([1, prices, before]);
    expect(opponentOf(state().selection)).toBe('bob');
    expect(backend.sent.at(-1)?.body).toMatchObject({ opponentUserId: 'bob' });
  });

  test.each([
    ['leads to the shop when tokens are short', 3, [1, 0]],
    ['pays with what came since the price was told', 10, [0, 1]],
  ])('%s', async (_case, currentTotal, expected) => {
    answers[PRICE] = { status: 200, body: { ...price, totalUserTokens: 3 } };
    void setup.fetchPrice();
    await settle();
    appStore.set(userDataStateAtom, { userCurrency: { currentTotal } });
    void setup.play();
    await settle();
    expect([shopOpened, count(START)]).toEqual(expected);
  });

  test.each([
    ['MatchRequestService-AddMatchRequest-E07', ServerTextKey.STARTING_MATCH_NO_COURSES_AVAILABLE],
    ['Other', ServerTextKey.ERROR_OCCURRED_STARTING_MATCH],
  ])('says why it was refused: %s', async (errorCode, text) => {
    answers[START] = refuse(errorCode);
    void setup.play();
    await settle();
    pings += 1;
    AppEventBus.publish('MultiplayerHub_broadcastNoActiveMatchRequest');
    await settle();
    expect(state()).toMatchObject({ isStarting: false, errorMessage: defaultServerText[text] });
  });

  test('is not refused when the network repeated it, and only the repeat was', async () => {
    answers[START] = refuse();
    void setup.play();
    await settle();
    const status = MultiplayerMatchStatusLocal.FindingOpponents;
    AppEventBus.publish('MultiplayerHub_broadcastMatchUpdateV2', { id: 'm', status });
    await settle();
    expect(entered).toEqual(['requested']);
  });
});

describe('a start without an answer may have been paid', () => {
  const match = { id: 'm', status: MultiplayerMatchStatusLocal.FindingOpponents };
  const round = { id: 'r', round: { id: 'r', roundType: RoundTypeLocal.Multiplayer } };

  test('a running match is entered', async () => {
    answers[START] = 'lost';
    answers['GET /round-aggregates'] = { status: 200, body: round };
    answers['GET /multiplayer-matches/round-id/r'] = { status: 200, body: match };
    void setup.play();
    await settle();
    expect(entered).toEqual(['MatchmakingScreen']);
  });

  test('so is one that an update names, unless it is finished', async () => {
    answers[START] = 'held';
    void setup.play();
    await settle(30_000);
    const finished = { ...match, status: MultiplayerMatchStatusLocal.Completed };
    AppEventBus.publish('MultiplayerHub_broadcastMatchUpdateV2', finished);
    await settle();
    expect([entered, state().isStarting]).toEqual([[], true]);
    AppEventBus.publish('MultiplayerHub_broadcastMatchUpdateV2', match);
    await settle();
    expect(entered).toEqual(['requested']);
  });

  test('Play is back once the backend knows of no request, from a ping sent since', async () => {
    answers[START] = 'lost';
    void setup.play();
    await settle();
    AppEventBus.publish('MultiplayerHub_broadcastNoActiveMatchRequest');
    await settle();
    expect(state().isStarting).toBe(true);
    pings += 1;
    AppEventBus.publish('MultiplayerHub_broadcastNoActiveMatchRequest');
    await settle();
    expect(state()).toMatchObject({ isStarting: false, errorMessage: expect.stringContaining('error') });
  });

  test('and at the latest after ten seconds', async () => {
    answers[START] = 'lost';
    void setup.play();
    await settle(10_000);
    expect([state().isStarting, entered]).toEqual([false, []]);
  });

  describe('and after 90 seconds without a network', () => {
    beforeEach(async () => {
      for (const call of [START, 'GET /round-aggregates']) answers[call] = 'lost';
      void setup.play();
      await settle(90_000);
    });

    test('nothing is paid for while nobody can tell; then the running match is entered', async () => {
      void setup.play();
      await settle(10_000);
      expect([count(START), state().isStarting]).toEqual([1, false]);
      answers['GET /round-aggregates'] = { status: 200, body: round };
      answers['GET /multiplayer-matches/round-id/r'] = 'lost';
      void setup.play();
      await settle(10_000);
      expect([count(START), state().isStarting]).toEqual([1, false]);
      answers['GET /multiplayer-matches/round-id/r'] = { status: 200, body: match };
      void setup.play();
      await settle();
      expect([count(START), entered]).toEqual([1, ['MatchmakingScreen']]);
    });

    test('the match is entered as soon as the hub tells of it, once', () => {
      setup.takeMatch({ ...match, status: MultiplayerMatchStatusLocal.Completed });
      expect(entered).toEqual([]);
      setup.takeMatch(match);
      setup.takeMatch(match);
      expect(entered).toEqual(['requested']);
    });

    test('a solo round that runs is no reason to forget it', async () => {
      answers['GET /round-aggregates'] = { status: 200, body: { id: 's', round: { id: 's' } } };
      void setup.play();
      await settle();
      expect([count(START), entered, appStore.get(isRoundInDoubtAtom)]).toEqual([1, [], true]);
    });

    test('Play pays once it is clear that there is none', async () => {
      answers['GET /round-aggregates'] = { status: 404 };
      answers[START] = { status: 200 };
      void setup.play();
      await settle();
      expect([count(START), entered]).toEqual([2, ['requested']]);
    });
  });
});

test('a start that waits too long for its token does not go out any more', async () => {
  let renew = (_token: string) => {};
  setTokenSource({
    getToken: () =>
      new Promise((resolve) => {
        renew = resolve;
      }),
  });
  void setup.play();
  await settle(41_000);
  expect(state().isStarting).toBe(false);
  renew('late');
  await settle();
  expect(count(START)).toBe(0);
  setTokenSource({ getToken: async () => 'token' });
});

test.each<[string, Reply, string | undefined, MultiplayerTypeLocal]>([
  [
    'that is refused clears the marks together with the request',
    refuse(),
    undefined,
    MultiplayerTypeLocal.PvP,
  ],
  ['without an answer leaves the match as it was set up', 'lost', 'bob', Friend],
])('a price %s', async (_case, answer, opponent, multiplayerType) => {
  setup.selectMultiplayerType(Friend);
  await settle();
  setup.toggleChallenge(challenge('bob'));
  await settle();
  answers[PRICE] = answer;
  void setup.refreshPrice();
  await settle(2000);
  expect([state().hasPriceError, opponentOf(state().selection)]).toEqual([true, opponent]);
  expect(request()).toMatchObject({ config: { multiplayerType } });
});

test('a power-up stands in the request once, however fast it is pressed', () => {
  setup.togglePowerUp(false, 'shield');
  setup.togglePowerUp(false, 'shield');
  expect(request().boostIdsToUse).toEqual(['shield']);
});

describe('challenges that go', () => {
  beforeEach(async () => {
    setup.selectMultiplayerType(Friend);
    await settle();
    setup.toggleChallenge(challenge('bob'));
    await settle();
  });
  const left = () => [state().challenges.map(({ userId }) => userId), request().opponentUserId];

  test.each<[string, () => unknown, unknown]>([
    ['another one is declined', () => setup.declineChallenge(challenge('cleo')), [['bob'], 'bob']],
    ['the selected one is declined', () => setup.declineChallenge(challenge('bob')), [['cleo'], undefined]],
    ['another one is withdrawn', () => setup.dropChallenge(challenge('cleo')), [['bob'], 'bob']],
    ['the selected one is withdrawn', () => setup.dropChallenge(challenge('bob')), [['cleo'], undefined]],
    [
      'a withdrawal names none',
      () => setup.dropChallenge({ id: '', userId: 'bob' }),
      [['cleo', 'bob'], 'bob'],
    ],
  ])('%s', async (_case, act, expected) => {
    void act();
    await settle();
    expect(left()).toEqual(expected);
    // As by its button, the challenge's holes stay.
    expect(request().config.holeCount).toBe(4);
  });

  test('one that could not be declined stays', async () => {
    answers['DELETE /match-requests/decline/cleo'] = refuse();
    void setup.declineChallenge(challenge('cleo'));
    await settle();
    expect(left()).toEqual([['cleo', 'bob'], 'bob']);
    expect(state().declining).toEqual([]);
  });
});

test('an opponent of an earlier visit and power-ups no longer offered leave with the first price', async () => {
  appStore.set(multiplayerRequestAtom, {
    ...request(),
    opponentUserId: 'bob',
    boostIdsToUse: ['gone', 'shield'],
  });
  const next = createMatchSetup({ playSound: async () => {}, openTokenShop() {}, enter() {} });
  void next.refreshPrice();
  expect(request().opponentUserId).toBe('bob');
  await settle();
  expect(request()).toMatchObject({ opponentUserId: undefined, boostIdsToUse: ['shield'] });
});

describe('a list of challenges that loads late', () => {
  const LIST = 'GET /match-requests/opponent-user-id/ann';
  const load = () => setup.fetchChallenges();
  beforeEach(async () => {
    setup.selectMultiplayerType(Friend);
    await settle();
  });

  test('leaves the friend who was picked meanwhile', async () => {
    void load();
    setup.selectOpponent({ kind: 'friend', userId: 'dora' });
    await settle();
    expect([opponentOf(state().selection), request().opponentUserId]).toEqual(['dora', 'dora']);
  });

  test('knows less than what was heard meanwhile', async () => {
    void load();
    setup.takeChallenge(challenge('dora'));
    setup.dropChallenge(challenge('bob'));
    await settle();
    expect(state().challenges.map(({ userId }) => userId)).toEqual(['cleo', 'dora']);
  });

  test('lets go of a picked challenge only when it is gone', async () => {
    setup.toggleChallenge(challenge('bob'));
    await load();
    expect(opponentOf(state().selection)).toBe('bob');
    answers[LIST] = { status: 200, body: [challenge('cleo')] };
    await load();
    expect([state().selection, request().opponentUserId]).toEqual([undefined, undefined]);
  });
});
