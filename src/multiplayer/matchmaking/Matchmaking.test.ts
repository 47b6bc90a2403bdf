import { atom } from 'jotai';
import { appStore } from '@/domain/atoms/appStore';
import { mediaProviderClientChannelsAtom } from '@/domain/atoms/courses';
import { defaultMultiplayerConfig } from '@/domain/atoms/multiplayer';
import { setUser } from '@/domain/atoms/player';
import { webRtcChannelsDetailsAtom } from '@/domain/atoms/realtime';
import { userAtom } from '@/domain/atoms/user';
import {
  MediaProviderConnectionStateLocal,
  MediaProviderMediaModeLocal,
  MultiplayerMatchStatusLocal,
  MultiplayerTypeLocal,
  RoundTypeLocal,
} from '@/domain/LocalEnums';
import { NavigationService } from '@/domain/NavigationService';
import type { MultiplayerMatchDTO } from '@/domain/records/multiplayer';
import type { RoundAggregate } from '@/domain/records/round';
import { HubConnectionManager } from '@/realtime/HubConnectionManager';
import { fakeFetch, type Reply } from '../../../test/fakeFetch';
import * as matchPings from '../matchPings';
import { noteRequestedMatch } from '../requestedMatch';
import type { Choreography, Stage } from './Choreography';
import { createMatchmaking, type Matchmaking } from './Matchmaking';

const { FindingOpponents, WaitingForHoles, Queued, Playing, Completed, MatchedOnly, PlayedOnly } =
  MultiplayerMatchStatusLocal;
const { PvP, Friend } = MultiplayerTypeLocal;
const POST = 'POST /match-requests/v2';
const CANCEL = 'POST /multiplayer/cancel/ann';

/**
 * Ids are made from the opponent's name, so an expectation shows whose course or hole was taken:
 * bob gives with-bob, course-of-bob and hole-of-bob. The news comes last and can replace any of
 * it, even the id.
 */
const matchWith = (opponent: string, news: Partial<MultiplayerMatchDTO> = {}): MultiplayerMatchDTO => ({
  id: `with-${opponent}`,
  status: WaitingForHoles,
  orderedUserDisplays: [{ id: 'ann' }, { id: opponent }],
  userProgressionLevelNumberDict: { ann: 3, [opponent]: 7 },
  orderedCourses: [{ id: `course-of-${opponent}` }],
  orderedHoleMetadatas: [{ id: `hole-of-${opponent}` }] as MultiplayerMatchDTO['orderedHoleMetadatas'],
  ...news,
});
/**
 * Names no opponent. Spread with the id with-bob, it is bob's match gone back to the search.
 */
const searching = { id: 'search', status: FindingOpponents };
/**
 * The minute makes one state of a round newer than another: roundAt(9) was updated eight minutes
 * after roundAt(1). The id stays the same, so both are the same round.
 */
const roundAt = (minute: number, news: Partial<RoundAggregate> = {}): RoundAggregate => ({
  id: 'round',
  round: { id: 'round', roundType: RoundTypeLocal.Multiplayer } as RoundAggregate['round'],
  updatedDate: new Date(Date.UTC(2030, 0, 1, 0, minute)).toISOString(),
  ...news,
});
/**
 * A different round, for the match after. The id has to change in both places; the inner round is
 * replaced as a whole and so has no type.
 */
const roundOf = (id: string, minute: number, news: Partial<RoundAggregate> = {}) =>
  roundAt(minute, { id, round: { id } as RoundAggregate['round'], ...news });
const byAnn = { cancelledByUserId: 'ann' };
const ready = { robotPlayer: { isReady: true } as RoundAggregate['robotPlayer'] };

let replies: Record<string, Reply>;
let backend: ReturnType<typeof fakeFetch>;
let hubCalls: string[];
let pings: number;
let ways: string[];
let steps: string[];
/**
 * Undefined until the closing sequence begins. So it shows whether the way into the game was
 * taken, and calling it ends that sequence.
 */
let closingEnds: (() => void) | undefined;
const stageAtom = atom<Stage>({ isGlowing: false, isFinished: false });
let matchmaking: Matchmaking;

/**
 * Even with 0 ms the promises that are already due run through.
 */
const settle = (ms = 0) => jest.advanceTimersByTimeAsync(ms);
/**
 * What a ping brings when the backend knows of no request. The ping is counted first, as an answer
 * to one from before the screen is ignored. The call isn't awaited, because a held reply would
 * block the test.
 */
const loseRequest = async () => {
  pings += 1;
  void matchmaking.requestAgain();
  await settle();
};

const green = {
  channel: 'green',
  connectionState: MediaProviderConnectionStateLocal.Connect,
  mediaMode: MediaProviderMediaModeLocal.VideoOnly,
};

/** Everything that the way into the game waits for. */
function getReady(round = roundAt(9, ready)) {
  appStore.set(stageAtom, { isGlowing: true, isFinished: true });
  // Minute 9 by default, so that it is newer than the rounds a test has handed in before.
  matchmaking.takeRound(round);
  appStore.set(mediaProviderClientChannelsAtom, [green]);
  appStore.set(webRtcChannelsDetailsAtom, [{ channel: 'green', state: 'connected' }] as never);
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockImplementation(() => {});
  // The real counter belongs to its module and can't be set back between tests. This one reads
  // pings at each call, so a test moves it by adding to the variable.
  jest.spyOn(matchPings, 'pingsSent').mockImplementation(() => pings);
  jest.spyOn(NavigationService, 'navigateToGameScreen').mockImplementation(({ courses }) => {
    ways.push(`game on ${courses[0]?.id}`);
  });
  [hubCalls, pings, ways, steps, closingEnds] = [[], 0, [], [], undefined];
  // Handed over once and filled later: a test has to set keys on this object, as a new one would
  // not reach the backend.
  replies = {};
  backend = fakeFetch(replies);
  appStore.set(userAtom, { id: 'ann' });
  appStore.set(stageAtom, { isGlowing: false, isFinished: false });
  // Makes one line of each call, such as "join hole-of-bob"; arguments that aren't strings are
  // written as JSON. That way both the calls and their order can be compared.
  const note =
    (name: string) =>
    async (...args: unknown[]) => {
      hubCalls.push(
        [name, ...args.map((arg) => (typeof arg === 'string' ? arg : JSON.stringify(arg)))].join(' '),
      );
    };
  // The manager is shared by all tests, so afterEach takes this connection out again.
  HubConnectionManager.getInstance().connections.HoleHub = {
    clientAddPlayerToHoleGroup: note('join'),
    clientRemovePlayerFromHoleGroup: note('leave'),
    clientGetMyPlayingStatus: note('status'),
  } as never;
  matchmaking = search(PvP);
});

/** How the match stands, for whoever asks. */
function find(match: MultiplayerMatchDTO, round = roundAt(2)) {
  // The two answers belong together: the first names the round, the second the match of that
  // round. The key holds the round's id, so a round from roundOf gets an entry of its own.
  replies['GET /round-aggregates'] = { status: 200, body: round };
  replies[`GET /multiplayer-matches/round-id/${round.id}`] = { status: 200, body: match };
}

const step = (name: string) => () => void steps.push(name);
/** The screen opens, after a match of this type was asked for. */
function search(multiplayerType?: MultiplayerTypeLocal, isOnSale = false) {
  // Without a type no request is noted, as after a fresh start of the app. The four holes serve as
  // a mark by which the posted request is recognised later.
  if (multiplayerType)
    noteRequestedMatch({ config: { ...defaultMultiplayerConfig, holeCount: 4, multiplayerType } }, isOnSale);
  return createMatchmaking({
    choreography: {
      stageAtom,
      // Read at each access, so what a test writes into the atom counts at once.
      get stage() {
        return appStore.get(stageAtom);
      },
      showOpponent: step('opponent'),
      showCourses: step('courses'),
      showWhoStarts: step('who starts'),
      returnToFinding: () => {
        steps.push('search');
        // The real return empties the stage as well; otherwise the next match would find the show
        // finished already.
        appStore.set(stageAtom, { isGlowing: false, isFinished: false });
      },
      // The end is kept, not called, so a test can let things happen while the sequence is still
      // running.
      moveToPlaying: (onEnd: () => void) => {
        closingEnds = onEnd;
      },
      stop() {},
    } as Partial<Choreography> as Choreography,
    webRtc: {
      startWebRtcSignallingHub: async () => {},
      stopWebRtcSignallingHub: async () => {},
      updateChannels: async () => {},
      closeConnectionsAndReset: async () => void ways.push('video closed'),
      toggleAllAudioTracks() {},
      setupAudioIos() {},
      cleanupAudioIos() {},
    },
    stopHoleHub: async () => void ways.push('hole hub stopped'),
    goBack: () => ways.push('back'),
    openResults: ({ roundId }) => ways.push(`results of ${roundId}`),
  });
}
afterEach(() => {
  // Ended while the fake timers and mocks are still in place, so nothing of it runs on into the
  // next test.
  matchmaking.end();
  HubConnectionManager.getInstance().connections.HoleHub = undefined;
  jest.useRealTimers();
  jest.restoreAllMocks();
});

describe('leaving and the way into the game exclude each other', () => {
  test('the game, once it has begun to open', async () => {
    matchmaking.takeMatch(matchWith('bob'));
    getReady();
    matchmaking.askToLeave(true);
    matchmaking.goOn();
    expect(matchmaking.state.dialog).toBeUndefined();
    // Comes too late: no cancellation is sent, and the game stays the only entry in ways.
    void matchmaking.leave();
    await settle();
    closingEnds?.();
    expect([ways, backend.count(CANCEL)]).toEqual([['game on course-of-bob'], 0]);
  });

  test('leaving, once it has begun; without an answer it is asked whether the match still runs', async () => {
    replies[CANCEL] = 'held';
    matchmaking.takeMatch(matchWith('bob'));
    void matchmaking.leave();
    getReady();
    matchmaking.goOn();
    // The request seems lost while the player is leaving. It must not be posted again, or the
    // player would be searching once more after going.
    await loseRequest();
    // Time enough for two cancellations without an answer. No running match is found in between,
    // so the screen is left after the second.
    await settle(20_000);
    expect(closingEnds).toBeUndefined();
    expect(ways).toEqual(['hole hub stopped', 'video closed', 'back']);
    expect([backend.count(POST), backend.count(CANCEL)]).toEqual([0, 2]);
  });

  test('the price of a search that was left is looked for: no hub may be there to tell of it', async () => {
    void matchmaking.leave();
    await settle();
    expect(backend.count('GET /user-data-states/ann')).toBe(1);
  });

  test('a match that still runs is gone on with, and nothing follows it that the player did not ask for', async () => {
    replies[CANCEL] = 'lost';
    // A round is still found although the cancellation got lost, so the match counts as running
    // and the player stays.
    replies['GET /round-aggregates'] = { status: 200, body: roundAt(1) };
    matchmaking.askToLeave(true);
    void matchmaking.leave();
    await settle();
    expect(matchmaking.state).toMatchObject({ exit: undefined, dialog: 'leaveFailed' });
    expect(ways).toEqual([]);
    // One of the cancellations arrived after all.
    await loseRequest();
    // The player wanted to leave, so the vanished request is reported as lost and not paid for a
    // second time.
    expect([backend.count(POST), matchmaking.state.dialog]).toEqual([0, 'lost']);
  });

  test('a match that can’t be cancelled is left with the next try', async () => {
    replies[CANCEL] = 'lost';
    replies['GET /round-aggregates'] = { status: 200, body: roundAt(1) };
    // The same failure twice: the first try keeps the player here, the second lets go of the hub
    // and the video and goes back.
    for (const expected of [[], ['hole hub stopped', 'video closed', 'back']]) {
      void matchmaking.leave();
      await settle();
      expect(ways).toEqual(expected);
    }
  });

  test('a request that is on its way is waited for, so that it is cancelled, too', async () => {
    replies[POST] = 'held';
    await loseRequest();
    void matchmaking.leave();
    // The held request gets ten seconds in all: nothing is cancelled after 9, and the cancellation
    // goes out at 10. Sent earlier, it might arrive before the request that it is meant for.
    await settle(9000);
    expect(backend.count(CANCEL)).toBe(0);
    await settle(1000);
    expect(backend.count(CANCEL)).toBe(1);
  });
});

describe('a declined challenge', () => {
  beforeEach(() => {
    // The outer beforeEach has opened a search for anybody. It is ended first, so that two don't
    // act on the same atoms.
    matchmaking.end();
    matchmaking = search(Friend);
  });

  test('leaves nothing to ask for or to cancel, and everything is let go', async () => {
    matchmaking.declined();
    await loseRequest();
    void matchmaking.leaveDeclined();
    await settle();
    // Neither a request nor a cancellation: the declined challenge has left nothing on the backend
    // to deal with.
    expect(backend.sent).toEqual([]);
    expect(ways).toEqual(['hole hub stopped', 'video closed', 'back']);
  });

  test('of before ends no later one: its match is played, or cancelled where the player goes', async () => {
    matchmaking.declined();
    matchmaking.takeMatch(matchWith('cleo'));
    expect(matchmaking.state.dialog).toBeUndefined();
    // The other order: with an opponent already there, a late refusal changes nothing either.
    matchmaking.declined();
    expect(matchmaking.state.dialog).toBeUndefined();

    matchmaking.end();
    matchmaking = search(Friend);
    matchmaking.declined();
    // Here the decline came first and a search without an opponent followed, so leaving has
    // something to cancel.
    matchmaking.takeMatch(searching);
    void matchmaking.leaveDeclined();
    await settle();
    expect(backend.count(CANCEL)).toBe(1);
  });

  test('of before does not stop the search for anybody', () => {
    matchmaking.end();
    matchmaking = search(PvP);
    matchmaking.declined();
    expect(matchmaking.state.dialog).toBeUndefined();
  });
});

test('the game does not wait for a picture that never comes', async () => {
  matchmaking.takeMatch(matchWith('bob'));
  appStore.set(stageAtom, { isGlowing: true, isFinished: true });
  matchmaking.takeRound(roundAt(9, ready));
  matchmaking.goOn();
  // No channel is ever announced. The wait for it ends at 7900 + 100 = 8000 ms, and the game opens
  // without a picture.
  await settle(7900);
  expect(closingEnds).toBeUndefined();
  await settle(100);
  closingEnds?.();
  expect(ways).toEqual(['game on course-of-bob']);
});

test('a turn that begins anew has all the time for its picture', async () => {
  matchmaking.takeMatch(matchWith('bob'));
  appStore.set(stageAtom, { isGlowing: true, isFinished: true });
  matchmaking.takeRound(roundAt(1, ready));
  await settle(4000);
  // A newer state without the ready robot stops the wait after 4 of its 8 seconds. If it went on
  // counting, the game would open as soon as the robot is ready again; instead the full 8 seconds
  // start anew.
  matchmaking.takeRound(roundAt(2));
  await settle(4000);
  matchmaking.takeRound(roundAt(3, ready));
  await settle(7900);
  expect(closingEnds).toBeUndefined();
  await settle(100);
  expect(closingEnds).toBeDefined();
});

describe('a lost request', () => {
  test('to a friend is not sent again: the match is off, unless there is news of it', async () => {
    matchmaking.end();
    matchmaking = search(Friend);
    await loseRequest();
    expect(matchmaking.state.dialog).toBe('lost');
    // Any sign of the match takes the dialog away again, even one without an opponent.
    matchmaking.takeMatch(searching);
    expect(matchmaking.state.dialog).toBeUndefined();
    expect(backend.count(POST)).toBe(0);
  });

  test('from before the app started is not posted again: another phone may have challenged a friend since', async () => {
    matchmaking.end();
    // beforeEach has noted a request for ann. Going through no user and then opening a search
    // without a type leaves none to repeat.
    setUser(undefined);
    setUser({ id: 'ann' });
    matchmaking = search();
    await loseRequest();
    expect([backend.count(POST), matchmaking.state.dialog]).toEqual([0, 'lost']);
  });

  test('is posted again, one at a time; without an answer the next ping decides', async () => {
    // Pings were not raised, so this answer says nothing about the present.
    void matchmaking.requestAgain();
    await settle();
    // That answered a ping from before this screen.
    expect(backend.count(POST)).toBe(0);

    replies[POST] = 'held';
    await loseRequest();
    // The first post is still held, so this one adds none and the count stays at 1.
    await loseRequest();
    expect(backend.count(POST)).toBe(1);
    // The match that was lost, whatever is being set up by now.
    expect(backend.sent.at(-1)?.body).toMatchObject({ config: { holeCount: 4 } });
    // By now the held request has been given up. The next one is lost and leaves everything open,
    // the third is refused with 400 and settles it; after that nothing is posted, so the count
    // ends at 3.
    await settle(30_000);
    replies[POST] = 'lost';
    await loseRequest();
    expect([backend.count(POST), matchmaking.state.dialog]).toEqual([2, undefined]);
    replies[POST] = { status: 400 };
    await loseRequest();
    expect(matchmaking.state.dialog).toBe('lost');
    await loseRequest();
    expect(backend.count(POST)).toBe(3);
  });

  test('that cost a reduced price is not posted again: the next one would cost more', async () => {
    matchmaking.end();
    matchmaking = search(PvP, true);
    await loseRequest();
    expect([backend.count(POST), matchmaking.state.dialog]).toEqual([0, 'lost']);
  });

  describe('after an absence', () => {
    const MATCH = 'GET /multiplayer-matches/round-id/round';
    beforeEach(async () => {
      // Lets the round become known while the search still runs. Afterwards no round is found any
      // more, so only the match under the known round's id can tell what happened during the
      // absence.
      find(searching);
      matchmaking.takeMatch(searching);
      await settle(2000);
      replies['GET /round-aggregates'] = { status: 404 };
    });

    test.each<[string, Partial<MultiplayerMatchDTO>, string[], string | undefined]>([
      [
        'was won, as the rival has left, shows its results',
        { status: PlayedOnly },
        ['results of round'],
        undefined,
      ],
      ['was missed is off', { status: MatchedOnly, cancelDetails: byAnn }, [], 'lost'],
    ])('is none: a match that was found and %s', async (_case, news, results, dialog) => {
      // Keeps the id of the search: it is the same match, which found bob while nobody was
      // listening.
      replies[MATCH] = { status: 200, body: matchWith('bob', { id: 'search', ...news }) };
      await loseRequest();
      await loseRequest();
      expect(ways.filter((way) => way.startsWith('results'))).toEqual(results);
      expect([backend.count(POST), matchmaking.state.dialog]).toEqual([0, dialog]);
    });

    test.each<[string, Reply, Reply]>([
      [
        'an opponent was named who has gone',
        { status: 200, body: matchWith('bob', { id: 'search' }) },
        { status: 200, body: searching },
      ],
      ['nobody could tell', { status: 500 }, { status: 500 }],
    ])('is posted again after half a minute in which %s', async (_case, first, later) => {
      replies[MATCH] = first;
      await loseRequest();
      replies[MATCH] = later;
      // One ping and one second per turn, the pace at which useMatchPings sends them.
      const ping = async (times: number) => {
        for (let one = 0; one < times; one += 1) {
          await loseRequest();
          await settle(1000);
        }
        return backend.count(POST);
      };
      // After about 25 seconds the doubt still holds the request back; ten more carry it past the
      // half minute.
      expect(await ping(25)).toBe(0);
      expect(await ping(10)).toBeGreaterThan(0);
    });

    test('is posted again only once it is clear that nobody was found', async () => {
      // A failed question is no proof that nobody was found, so nothing is posted and nothing is
      // called lost. The first clear answer that still searches lets the request go out at once.
      replies[MATCH] = 'lost';
      await loseRequest();
      await loseRequest();
      await settle(5000);
      expect([backend.count(POST), matchmaking.state.dialog]).toEqual([0, undefined]);
      replies[MATCH] = { status: 200, body: searching };
      await loseRequest();
      expect(backend.count(POST)).toBe(1);
    });
  });

  test('is none while the match waits for its green', async () => {
    // A queued match has its opponent already, so an answer without a request doesn't mean that it
    // is gone.
    matchmaking.takeMatch(matchWith('bob', { status: Queued }));
    await loseRequest();
    expect(backend.count(POST)).toBe(0);
  });
});

describe('the opponent goes', () => {
  const cancelled = (news = {}) => matchWith('bob', { cancelDetails: { cancelledByUserId: 'bob' }, ...news });

  test('out of the closing sequence back to the search, and the next match is played', async () => {
    matchmaking.takeMatch(matchWith('bob'));
    getReady();
    matchmaking.goOn();
    matchmaking.cancelled(cancelled());
    expect(matchmaking.state).toMatchObject({ exit: undefined, opponents: [], courses: [], holes: [] });
    expect(appStore.get(mediaProviderClientChannelsAtom)).toEqual([]);

    matchmaking.takeMatch(matchWith('cleo'));
    // Newer than the round before, yet still of bob's match by its id, so it is refused. The next
    // round is taken although its minute 8 is earlier: times are compared within one round only.
    matchmaking.takeRound(roundAt(10, ready));
    expect(matchmaking.state.roundAggregate).toBeUndefined();
    getReady(roundOf('next', 8, ready));
    matchmaking.goOn();
    closingEnds?.();
    expect(ways).toEqual(['game on course-of-cleo']);
    await settle();
    // Status questions are left out. Bob's group is left before Cleo's is joined, as the player
    // belongs to one at most.
    expect(hubCalls.filter((call) => !call.startsWith('status'))).toEqual([
      'join hole-of-bob',
      'leave hole-of-bob',
      'join hole-of-cleo',
    ]);
  });

  test('unheard: whoever is asked may know of him late, but is believed after half a minute', async () => {
    matchmaking.takeMatch(matchWith('bob'));
    find({ ...searching, id: 'with-bob' });
    matchmaking.catchUp();
    await settle(2000);
    expect(steps).not.toContain('search');
    // Half a minute is measured in pings, one a second. With 31 more sent, the answer that knows
    // of no opponent is no longer taken for a late one.
    pings += 31;
    await settle(2000);
    expect([matchmaking.state.opponents, steps.at(-1)]).toEqual([[], 'search']);
  });

  test('and is not brought back by an answer that still names him', async () => {
    find(matchWith('bob', { id: 'search' }));
    matchmaking.takeMatch(searching);
    await settle(2000);
    expect(steps).toEqual([]);
    // Bob is not shown, but the round that was found is kept for later questions about this
    // search.
    expect(matchmaking.state.searchRound).toEqual(roundAt(2));
  });

  test('without a cancellation: the next ping tells, though no round is found, and a lost request is posted again', async () => {
    matchmaking.takeMatch(matchWith('bob'));
    await settle();
    // This one ping makes the difference: the searching answer now belongs to a time after bob was
    // found and is believed at once. Without it the answer would count as older than he is.
    pings += 1;
    matchmaking.takeMatch({ ...searching, id: 'with-bob' });
    expect([matchmaking.state.opponents, steps.at(-1)]).toEqual([[], 'search']);
    await loseRequest();
    expect([backend.count(POST), hubCalls.at(-1)]).toEqual([1, 'leave hole-of-bob']);
  });

  test.each([
    ['a match that was played has results', { status: PlayedOnly }, false, ['results of round']],
    ['own cancellations come back, too', { cancelDetails: byAnn }, true, []],
  ])('%s', async (_case, news, isLeaving, expected) => {
    matchmaking.takeMatch(matchWith('bob'));
    matchmaking.takeRound(roundAt(1));
    // Not awaited, so that the cancellation comes in while the player is still leaving. It must
    // not start a new search.
    if (isLeaving) void matchmaking.leave();
    matchmaking.cancelled(cancelled(news));
    await settle();
    expect(ways.filter((way) => way.startsWith('results'))).toEqual(expected);
    expect(steps).not.toContain('search');
  });
});

test('a search that the player called off on another phone is not paid for again', async () => {
  matchmaking.takeMatch(searching);
  // Ann's own cancellation without a leave on this phone must come from elsewhere, so the search
  // is not taken up again.
  matchmaking.cancelled({ ...searching, cancelDetails: byAnn });
  await loseRequest();
  expect([backend.count(POST), matchmaking.state.dialog]).toEqual([0, 'lost']);
});

test('players and courses are those of the present match', async () => {
  find(matchWith('bob'));
  matchmaking.takeMatch(searching);
  matchmaking.takeMatch(matchWith('bob'));
  // The same match with a later status: opponent, starter and courses are not announced a second
  // time.
  matchmaking.takeMatch(matchWith('bob', { status: Queued }));
  expect(steps).toEqual(['opponent', 'who starts', 'courses']);
  // A finished match with another id is old news and must not push out the present one.
  matchmaking.takeMatch(matchWith('old', { status: Completed }));
  expect(matchmaking.state.match?.id).toBe('with-bob');
  find(matchWith('cleo'), roundOf('next', 1));
  matchmaking.takeMatch(matchWith('cleo'));
  await settle(2000);
  expect(steps.slice(3)).toEqual(['search', 'opponent', 'who starts', 'courses']);
  expect(matchmaking.state.courses).toEqual([{ id: 'course-of-cleo' }]);
  // The search for the same match went on without Cleo, and the phone missed the moment between.
  const others = matchWith('dora', { id: 'with-cleo', status: FindingOpponents });
  find(others, roundOf('next', 2));
  matchmaking.takeMatch(others);
  await settle(2000);
  expect(matchmaking.state.opponents).toMatchObject([{ userDisplay: { id: 'dora' } }]);
});

test('pictures that are announced before the match names its holes are kept', async () => {
  matchmaking.takeMatch(searching);
  for (const opponent of ['bob', 'cleo']) {
    const early = [{ ...green, channel: `green of ${opponent}` }];
    // Channels come before the match that explains them. Changing from bob to Cleo must clear the
    // old picture without losing the one just announced for her.
    matchmaking.takeChannels(early);
    find(matchWith(opponent), roundOf(opponent, 1));
    matchmaking.takeMatch(matchWith(opponent));
    await settle(2000);
    expect(matchmaking.state.holes).toMatchObject([{ id: `hole-of-${opponent}` }]);
    expect(appStore.get(mediaProviderClientChannelsAtom)).toEqual(early);
  }
});

test('a new connection of the hole hub joins the group again, then asks for the present wait', async () => {
  matchmaking.takeMatch(matchWith('bob'));
  matchmaking.takeRound(roundAt(1));
  find(matchWith('cleo'), roundOf('second', 2));
  matchmaking.takeMatch(matchWith('cleo'));
  await settle(2000);
  // Drops the calls made so far, so that what remains is the work of rejoin. The join comes before
  // the question, or an answer sent to the group could be missed.
  hubCalls = [];
  matchmaking.rejoin();
  await settle();
  const status = {
    holeId: 'hole-of-cleo',
    multiplayerMatchId: 'with-cleo',
    userId: 'ann',
    roundId: 'second',
  };
  expect(hubCalls).toEqual(['join hole-of-cleo', `status ${JSON.stringify(status)}`]);
});

describe('after a time without connection', () => {
  beforeEach(() => {
    matchmaking.takeMatch(matchWith('bob'));
    // Minute 1, so the round that find gives by default, at minute 2, counts as newer.
    matchmaking.takeRound(roundAt(1));
  });

  test('the match goes on where it stands by now', async () => {
    find(matchWith('bob', { status: Queued }));
    matchmaking.catchUp();
    await settle(2000);
    expect(matchmaking.state).toMatchObject({ match: { status: Queued }, roundAggregate: roundAt(2) });
  });

  test('a turn that nobody told of is found', async () => {
    find(matchWith('bob', { status: Playing }), roundAt(2, ready));
    // The match says that it is being played, but no ready round has come. That gap alone has to
    // set off the look for the round.
    matchmaking.takeMatch(matchWith('bob', { status: Playing }));
    await settle(2000);
    expect(matchmaking.state.roundAggregate).toEqual(roundAt(2, ready));
  });

  test('a finished one leads to its results, once', async () => {
    matchmaking.takeMatch(matchWith('bob', { status: Completed }));
    find(matchWith('bob', { status: Completed }));
    // The message and the question both tell of the end; the results must open for the first of
    // them only.
    matchmaking.catchUp();
    await settle();
    expect(ways.filter((way) => way.startsWith('results'))).toEqual(['results of round']);
  });

  test.each([
    ['off', MatchedOnly, ['search'], []],
    ['won, as the rival has left', PlayedOnly, [], ['results of round']],
  ])('the next pings tell that it is %s', async (_case, status, searches, results) => {
    const body = matchWith('bob', { status });
    // Answers by the id of the round that is already known, since no reply is set for finding a
    // round.
    replies['GET /multiplayer-matches/round-id/round'] = { status: 200, body };
    await loseRequest();
    await settle(3000);
    expect(steps.filter((one) => one === 'search')).toEqual(searches);
    expect(ways.filter((way) => way.startsWith('results'))).toEqual(results);
    expect(backend.count(POST)).toBe(0);
  });
});

test('what the player has called off elsewhere is not paid for again', async () => {
  matchmaking.takeMatch(matchWith('bob'));
  matchmaking.takeRound(roundAt(1));
  // Off before it began, and by ann. An opponent's leaving would bring back the search; her own
  // cancellation ends it as lost.
  const body = matchWith('bob', { status: MatchedOnly, cancelDetails: { cancelledByUserId: 'ann' } });
  replies['GET /multiplayer-matches/round-id/round'] = { status: 200, body };
  await settle(2000);
  await loseRequest();
  await loseRequest();
  expect([backend.count(POST), matchmaking.state.dialog]).toEqual([0, 'lost']);
});

describe('a match that was found is played', () => {
  const play = async () => {
    getReady();
    await settle(3000);
    matchmaking.goOn();
    // If the closing has not begun, this calls nothing and ways stays empty, so the expectation
    // fails instead of the call.
    closingEnds?.();
    return ways;
  };

  test('though an answer from before it, still searching, comes after it', async () => {
    matchmaking.takeMatch({ ...searching, id: 'with-bob', orderedUserDisplays: [{ id: 'ann' }] });
    matchmaking.takeMatch(matchWith('bob'));
    matchmaking.takeRound(roundAt(9, ready));
    // No ping lies between this and bob's match, so it counts as an answer from before him. The
    // list with ann alone names no opponent either.
    matchmaking.takeMatch({ ...searching, id: 'with-bob', orderedUserDisplays: [{ id: 'ann' }] });
    matchmaking.takeMatch(matchWith('bob'));
    expect(await play()).toEqual(['game on course-of-bob']);
    expect(steps).toEqual(['opponent', 'who starts', 'courses']);
  });

  test('though whoever is asked still knows of no opponent: he comes in once', async () => {
    // The backend lags behind here: it still searches under the id of bob's match. Believing it
    // would send bob away and bring him in a second time.
    find({ ...searching, id: 'with-bob' });
    matchmaking.takeMatch(matchWith('bob'));
    await settle(2000);
    matchmaking.takeMatch(matchWith('bob'));
    expect(steps).toEqual(['opponent', 'who starts', 'courses']);
    expect(await play()).toEqual(['game on course-of-bob']);
  });

  test('though its round overtakes the end of the match before', async () => {
    matchmaking.takeMatch(matchWith('bob'));
    matchmaking.takeRound(roundAt(1));
    const next = roundAt(9, { ...ready, id: 'next', round: { id: 'next' } as RoundAggregate['round'] });
    replies['GET /round-aggregates'] = { status: 200, body: next };
    replies['GET /multiplayer-matches/round-id/next'] = { status: 200, body: matchWith('cleo') };
    // The next round arrives while bob's match is still on the screen. The cancellation that
    // follows is about bob, and must not take the newer round away with him.
    matchmaking.takeRound(next);
    matchmaking.cancelled(matchWith('bob', { cancelDetails: { cancelledByUserId: 'bob' } }));
    matchmaking.takeMatch(matchWith('cleo'));
    await settle(5000);
    expect(matchmaking.state.roundAggregate?.id).toBe('next');
  });

  test('though its round is not found, and nobody seems to be looked for', async () => {
    matchmaking.takeMatch(matchWith('bob'));
    matchmaking.takeRound(roundAt(1));
    replies['GET /multiplayer-matches/round-id/round'] = { status: 200, body: matchWith('bob') };
    // Ten pings in ten seconds claim that there is no request, while the match under the known
    // round still names bob. That is enough to keep him: no post, no search, and the game opens
    // once all is ready.
    for (let second = 0; second < 10; second += 1) {
      await loseRequest();
      await settle(1000);
    }
    expect([ways, backend.count(POST), steps.includes('search')]).toEqual([[], 0, false]);
    expect(await play()).toEqual(['game on course-of-bob']);
  });
});
