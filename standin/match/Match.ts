/*
 * Runs a two-player match from the search for an opponent to its result. `record` moves through
 * FindingOpponents, WaitingForHoles, Queued and Playing to Completed, or to MatchedOnly or
 * PlayedOnly when somebody leaves. Timers carry the match from the choice of holes into the line
 * at a robot's desk; from there `play` serves one turn and is called again when that turn is done.
 * `nextTurn` works out whose turn it is from `results`, so storing a score is what moves the match
 * on. A contestant without a `round` is simulated, and `tell` and `sync` skip him.
 */
import { randomUUID } from 'node:crypto';
import {
  CancelRoundReasonEnumLocal,
  MultiplayerMatchStatusLocal,
  MultiplayerTypeLocal,
  RobotViewerTypeLocal,
  RoundTypeLocal,
  UserCurrencyTypeLocal,
} from '@/domain/LocalEnums';
import type { HoleMetadataDTO } from '@/domain/records/course';
import type { MultiplayerHoleResult, RoundAggregate } from '@/domain/records/round';
import type { Backend } from '../Backend';
import { playByItself } from '../round/playByItself';
import { type HoleOutcome, RESULT_SHOWN_MS, type Robot } from '../round/Robot';
import type { RobotDesk } from '../round/RobotDesk';
import type { PlayedRound } from '../round/Rounds';
import { MINUTE } from '../server/Clock';
import { Timers } from '../Timers';
import type { MatchConfig, StoredMatch } from '../world/leagues';
import type { StoredRound } from '../world/World';
import { refund } from '../world/wallet';
import { chooseHoles } from './chooseHoles';
import { matchupOf } from './matchupOf';
import { settleMatch } from './settleMatch';

const CHOOSE_HOLES_MS = 2_000;
const JOIN_LINE_MS = 1_000;
const CHANGE_OF_HEART_MS = 3_000;
/** A rival waits so long for the other's phone to show him. */
const WAIT_FOR_WATCHER_MS = 20_000;
const COOLDOWN_MS = MINUTE;

const { FindingOpponents, WaitingForHoles, Queued, Playing, Completed, MatchedOnly, PlayedOnly } =
  MultiplayerMatchStatusLocal;
const { Hidden, PlayView, Spectating } = RobotViewerTypeLocal;

export type Contestant = {
  userId: string;
  fee: number;
  /** The power-ups for this match. */
  boostIds?: readonly string[];
  /** Missing for a player of the simulated crowd, who needs no phone. */
  round?: StoredRound;
};

export type Entrant = Omit<Contestant, 'round'>;

/** Two players, who play each hole in turn on the same green. */
export class Match implements PlayedRound {
  readonly record: StoredMatch;
  /**
   * The first in this list plays each hole first, as `nextTurn` goes through it in order.
   */
  readonly contestants: Contestant[] = [];
  desk?: RobotDesk;
  private results: MultiplayerHoleResult[] = [];
  private resignsAtHole?: number;
  private readonly timers: Timers;

  constructor(
    private readonly backend: Backend,
    readonly config: MatchConfig,
  ) {
    const id = randomUUID();
    this.record = {
      id,
      config,
      status: FindingOpponents,
      orderedUserDisplays: [],
      userProgressionLevelNumberDict: {},
    };
    // The same object, so later changes to `record` show in `world.matches` too.
    backend.world.matches[id] = this.record;
    this.timers = new Timers(backend);
  }

  get hasBegun() {
    return this.record.status === Playing;
  }

  /** A player with a phone, whose round begins with the search already. */
  enter({ userId, fee, boostIds }: Entrant) {
    const { clock, rounds } = this.backend;
    const id = randomUUID();
    const currency = UserCurrencyTypeLocal.Tokens;
    const round: StoredRound = {
      id,
      userId,
      matchId: this.record.id,
      startedDate: clock.iso(),
      updatedDate: clock.stamp(),
      round: {
        id,
        roundType: RoundTypeLocal.Multiplayer,
        appName: 'VurezoVozo',
        currencyTypePaidWith: currency,
        currencyAmountPaid: fee,
        roundFees: [{ currencyType: currency, source: 0, amount: fee }],
      },
      robotViewers: [],
      results: [],
      multiplayerHoleResults: [],
    };
    rounds.open(round, this);
    this.add({ userId, fee, boostIds, round });
    this.tellUpdate();
  }

  /**
   * Fills both lists together, so that displays and contestants keep the same order. A user
   * without a stored display is shown by id alone, and one without a level counts as level 1.
   */
  private add(contestant: Contestant) {
    const { users, dataStates } = this.backend.world;
    const { userId } = contestant;
    this.contestants.push(contestant);
    this.record.orderedUserDisplays?.push(users[userId]?.userDisplay ?? { id: userId });
    Object.assign(this.record.userProgressionLevelNumberDict ?? {}, {
      [userId]: dataStates[userId]?.userLevel ?? 1,
    });
  }

  /** Somebody of the simulated crowd takes the other side. */
  admitRival(
    userId: string,
    { starts = false, resignsAtHole }: { starts?: boolean; resignsAtHole?: number },
  ) {
    // He pays nothing, so a refund on leaving comes to 0. `Matches` must end its search before
    // this call, because it takes the first contestant for the challenger and the lists may turn
    // round below.
    this.add({ userId, fee: 0 });
    // Undefined: he doesn't resign. 0: he leaves from the queue. 2: he plays hole 1 and leaves
    // when it's his turn on hole 2.
    this.resignsAtHole = resignsAtHole;
    if (starts) {
      this.contestants.reverse();
      this.record.orderedUserDisplays?.reverse();
    }
    this.findHoles();
  }

  /** Both are there. */
  findHoles() {
    const [one, other] = this.contestants;
    if (one && other) {
      this.record.multiplayerMatchupStat = matchupOf(this.backend.world, one.userId, other.userId);
    }
    this.record.status = WaitingForHoles;
    this.tellUpdate();
    this.timers.after(CHOOSE_HOLES_MS, () => this.queue());
  }

  private queue() {
    const holes = chooseHoles(this.backend, this.config.holeCount);
    const { courses } = this.backend.world;
    // Holes on the greens a, a, b, b give a, b: each course once, in playing order.
    const courseIds = [...new Set(holes.map(({ courseId }) => courseId ?? ''))];
    this.record.orderedCourses = courseIds.flatMap((id) => courses[id] ?? []);
    this.record.orderedHoleMetadatas = holes;
    this.record.status = Queued;
    this.tellUpdate();
    const rival = this.contestants.find(({ round }) => !round);
    // The status isn't Playing yet, so `leave` treats this as a match that never began, and a PvP
    // player goes back to searching.
    if (rival && this.resignsAtHole === 0) {
      this.timers.after(CHANGE_OF_HEART_MS, () => this.leave(rival.userId));
    } else this.timers.after(JOIN_LINE_MS, () => this.joinLine());
  }

  private get holes() {
    return this.record.orderedHoleMetadatas ?? [];
  }

  /**
   * Goes hole by hole, and within a hole through the contestants. With players A and B the turns
   * are A1, B1, A2, B2; once A has a result for hole 1, B1 comes out. Undefined when every turn
   * has its result.
   */
  private get nextTurn() {
    return this.holes
      .flatMap((hole) => this.contestants.map((contestant) => ({ hole, contestant })))
      .find(
        ({ hole, contestant: { userId } }) =>
          !this.results.some((one) => one.holeId === hole.id && one.userId === userId),
      );
  }

  /** The next hole may lie on another green. */
  private joinLine() {
    const { rounds, hubs } = this.backend;
    const courseId = this.nextTurn?.hole.courseId ?? '';
    const desk = rounds.desk(rounds.robotOf(courseId));
    // Set before `lineMoved`, since `showPreview` reads the queue position from it.
    this.desk = desk;
    desk.join(this);
    for (const { userId, round } of this.contestants) {
      if (round?.round) round.round.courseId = courseId;
      hubs.hole.toUser(userId, 'BroadcastCurrentWebRtcChannelsv2', rounds.channels(desk.robot.id));
    }
    this.lineMoved();
    desk.advance();
  }

  lineMoved() {
    const { hole } = this.nextTurn ?? {};
    if (hole) this.showPreview(hole);
  }

  private showPreview(hole: HoleMetadataDTO) {
    const estimatedQueuePosition = this.desk?.positionOf(this);
    for (const contestant of this.contestants) {
      this.sync(contestant, {
        holeQueue: { hole, holeNumber: hole.holeNumber, estimatedQueuePosition },
        robotPlayer: null,
        robotViewers: [{ robotViewerType: Hidden, holeId: hole.id }],
      });
    }
  }

  play(robot: Robot) {
    const next = this.nextTurn;
    // The match keeps its desk until `complete` runs, which leaves time to show the last result.
    if (!next) return robot.timers.after(RESULT_SHOWN_MS, () => this.complete());
    const { hole, contestant } = next;
    // This robot stands on another green than the next hole, so the match gives up its desk and
    // lines up at the right one.
    if (hole.courseId !== robot.courseId) {
      this.desk?.leave(this);
      return this.joinLine();
    }
    const { userId, round } = contestant;
    const rival = this.contestants.find((other) => other !== contestant);
    // No result yet means this is the first turn on the hole, and both get the preview.
    if (!this.results.some(({ holeId }) => holeId === hole.id)) this.showPreview(hole);
    // On the same green the one who has just played watches on.
    else if (rival) this.letWatch(rival, hole, userId);
    if (!this.hasBegun) this.tellFirstHole();

    // `watched` and the 20-second timer can both fire, and the flag lets just the first start the
    // simulated putt. For a player with a phone neither does anything.
    let isWaiting = true;
    const playAsRival = () => {
      if (round || !isWaiting) return;
      isWaiting = false;
      robot.startClock();
      if (this.resignsAtHole === hole.holeNumber) {
        robot.timers.after(CHANGE_OF_HEART_MS, () => this.leave(userId));
      } else playByItself(robot, this.backend.world, userId);
    };
    robot.serve({
      userId,
      roundId: round?.id ?? '',
      hole,
      watcherId: rival?.userId,
      isAtOnce: this.results.length > 0 && !this.desk?.waiting.length,
      isPresent: () => !round || this.backend.hubs.hole.hasUser(userId),
      missed: () => this.leave(userId),
      ready: () => {
        // From here on leaving costs the fee. `ready` belongs to every turn, so `begin` returns
        // early once the match is under way.
        this.begin();
        if (rival) this.letWatch(rival, hole, userId);
        const turn = {
          holeQueue: null,
          robotPlayer: robot.player,
          robotViewers: [{ robotViewerType: PlayView, holeId: hole.id }],
          currentPlayerDTO: this.playerDTO(userId),
        };
        // `sync` writes `turn` into `round` before sending, so the same object, passed as news,
        // already carries it.
        this.sync(contestant, turn, 'BroadcastReadyToPlay', round);
        robot.timers.after(WAIT_FOR_WATCHER_MS, playAsRival);
      },
      watched: playAsRival,
      // The result must be stored before `done`, or `nextTurn` would name the same turn again.
      decided: (outcome) => this.score(contestant, outcome),
      done: () => this.play(robot),
    });
  }

  private tellFirstHole() {
    for (const one of this.contestants) this.tell(one, 'BroadcastFirstHoleQueueHealthCheck', one.round?.id);
  }

  private begin() {
    if (this.hasBegun) return;
    this.record.status = Playing;
    this.tellUpdate();
  }

  private playerDTO(id: string) {
    return { id, username: this.backend.world.users[id]?.username };
  }

  private letWatch(watcher: Contestant, hole: HoleMetadataDTO, playerId: string) {
    this.sync(watcher, {
      holeQueue: null,
      robotPlayer: null,
      robotViewers: [{ robotViewerType: Spectating, holeId: hole.id }],
      currentPlayerDTO: this.playerDTO(playerId),
    });
  }

  private score(player: Contestant, outcome: HoleOutcome) {
    const { holeId, holeNumber, points, timeBonus, resultMessageArray } = outcome;
    // With 200 points and a time bonus of 30 the score is 230.
    const result: MultiplayerHoleResult = {
      userId: player.userId,
      holeId,
      holeNumber,
      points,
      timeBonus,
      score: points + timeBonus,
      resultMessageArray,
    };
    this.results.push(result);
    // A copy, so that a list already handed out doesn't grow with the next result.
    const multiplayerHoleResults = [...this.results];
    for (const contestant of this.contestants) {
      const { round } = contestant;
      if (contestant === player) {
        const own = { roundId: round?.id, ...outcome };
        const results = [...(round?.results ?? []), own];
        this.sync(contestant, { results, multiplayerHoleResults }, 'BroadcastPuttCompletedv2', own);
      } else this.sync(contestant, { multiplayerHoleResults }, 'BroadcastMultiplayerHoleResults', result);
    }
  }

  private complete() {
    this.record.status = Completed;
    settleMatch(this.backend, this.record, this.contestants, this.results);
    for (const contestant of this.contestants) {
      const ending = { round: contestant.round?.round, message: 'Match complete!' };
      this.close(contestant, () => this.tell(contestant, 'BroadcastRoundCompleted', ending));
    }
    this.end();
  }

  private close({ round, userId }: Contestant, announce?: () => void) {
    const end = announce && { cancelRoundReason: null, isRefunded: false, announce };
    if (round) this.backend.rounds.close(round, userId, end);
  }

  private end() {
    this.timers.clear();
    this.desk?.leave(this);
  }

  /** Before the first turn nobody loses anything. Later the match is lost with the fee. */
  leave(userId: string) {
    const { world, clock, hubs, matches } = this.backend;
    // Read once before `status` changes below; the getter would be false afterwards, and the later
    // branches would take a running match for one that never began.
    const { hasBegun } = this;
    const others = this.contestants.filter((one) => one.userId !== userId);
    const leaver = this.contestants.find((one) => one.userId === userId);
    if (hasBegun) {
      settleMatch(this.backend, this.record, this.contestants, this.results, userId);
      if (leaver?.round) world.matchCooldowns[userId] = clock.iso(COOLDOWN_MS);
    } else if (leaver) refund(world, userId, UserCurrencyTypeLocal.Tokens, leaver.fee);
    this.record.status = hasBegun ? PlayedOnly : MatchedOnly;
    this.record.cancelDetails = { cancelledByUserId: userId };
    const cancelRoundReason = CancelRoundReasonEnumLocal.OpponentResigned;
    const details = { cancelRoundReason, cancelledByUserId: userId };
    for (const one of this.contestants) {
      const announce = () => this.tell(one, 'BroadcastRoundCancelledv2', one.round?.id, details);
      // Only the player who stayed in a running match gets the cancelled round announced;
      // `BroadcastMatchCancelledv2` below goes to both.
      this.close(one, hasBegun && one !== leaver ? announce : undefined);
      hubs.multiplayer.toUser(one.userId, 'BroadcastMatchCancelledv2', this.record);
    }
    // Without this a pending `queue` or `joinLine` would still run for a match that is over.
    this.end();
    for (const other of others) {
      if (!other.round) continue;
      // One who was to meet this very player can't meet another.
      const searchesOn = !hasBegun && this.config.multiplayerType === MultiplayerTypeLocal.PvP;
      // `search` takes no payment, so the fee already paid carries over to the new match, and
      // `enter` opens a fresh round in place of the one closed above. Otherwise the fee goes back,
      // also when the other player left a running match.
      if (searchesOn) matches.search(other, this.config);
      else refund(world, other.userId, UserCurrencyTypeLocal.Tokens, other.fee);
    }
  }

  /**
   * Clears the timers without touching the record, the rounds or the fees; `Matches.reset` uses it
   * for matches still searching.
   */
  stop() {
    this.timers.clear();
  }

  private tell({ userId, round }: Contestant, method: string, ...args: unknown[]) {
    if (round) this.backend.hubs.hole.toUser(userId, method, ...args);
  }

  private sync(
    { round, userId }: Contestant,
    change: Partial<RoundAggregate>,
    event?: string,
    news?: unknown,
  ) {
    // Changes the stored round in place, then reports that same object.
    if (round) this.backend.rounds.tellChange(Object.assign(round, change), userId, event, news);
  }

  private tellUpdate() {
    for (const { userId, round } of this.contestants) {
      if (round) this.backend.hubs.multiplayer.toUser(userId, 'BroadcastMatchUpdateV2', this.record);
    }
  }
}
