import type { CourseAggregateView } from '@/domain/records/course';
import { Crowd } from './crowd/Crowd';
import type { HoleVideo, StartHoleVideo } from './hole/HoleView';
import { connectionHub } from './hubs/connectionHub';
import { holeHub } from './hubs/holeHub';
import { multiplayerHub } from './hubs/multiplayerHub';
import { Predictions } from './hubs/Predictions';
import { Signalling } from './hubs/Signalling';
import { signallingHub } from './hubs/signallingHub';
import { Matches } from './match/Matches';
import { WatchStreams } from './pictures/WatchStreams';
import { Rounds } from './round/Rounds';
import { Clock } from './server/Clock';
import { Hub } from './server/Hub';
import { RequestLog } from './server/RequestLog';
import { Rules } from './server/Rules';
import { Tokens } from './server/Tokens';
import { buildWorld, type WorldName } from './world/buildWorld';
import { LateFigures } from './world/LateFigures';
import type { World } from './world/World';

/** Everything that the routes and hubs share. */
export class Backend {
  readonly clock = new Clock();
  readonly log = new RequestLog();
  readonly rules = new Rules();
  readonly tokens = new Tokens(this.clock);
  readonly figures = new LateFigures(this);
  readonly signalling = new Signalling();
  readonly predictions = new Predictions(this);
  readonly crowd = new Crowd(this);
  readonly streams = new WatchStreams();
  readonly rounds = new Rounds(this);
  readonly matches = new Matches(this);
  readonly hubs = {
    connection: new Hub('connection', connectionHub(this), this),
    hole: new Hub('hole', holeHub(this), this),
    multiplayer: new Hub('multiplayer', multiplayerHub(this), this),
    'webrtc-signalling': new Hub('webrtc-signalling', signallingHub(this), this),
  };
  world: World;
  holeVideo?: HoleVideo;
  /** Where the codes go that players are told to look for in their mail. */
  sendMail = (_address: string, _text: string) => {};

  constructor(
    /** Where clients find the pictures. */
    readonly baseUrl: string,
    /** Below 1 the robots hurry, for tests. */
    readonly pace = 1,
  ) {
    this.world = buildWorld('demo', this);
  }

  /** This backend as it answers questions: the players' figures are some seconds old. */
  get asTold(): Backend {
    return Object.create(this, { world: { value: this.figures.told } });
  }

  readonly picture = (kind: string, name: string) => `${this.baseUrl}/pictures/${kind}/${name}.png`;

  /** Players without a phone are free for the simulated crowd. */
  isAway(userId: string) {
    return !Object.values(this.hubs).some((hub) => hub.hasUser(userId));
  }

  startVideo(start: StartHoleVideo) {
    this.holeVideo = start({
      look: (channel) => this.rounds.look(channel),
      settings: (channel) => this.signalling.settingsOf(channel),
      sit: this.signalling.sit,
    });
    this.signalling.onViewersChanged = (channel, phones) => this.holeVideo?.viewersChanged(channel, phones);
    this.signalling.onSettingsChanged = (channel) => this.holeVideo?.settingsChanged(channel);
  }

  courseView(courseId: string): CourseAggregateView | undefined {
    const course = this.world.courses[courseId];
    if (!course) return;
    const details = Object.values(this.world.tournaments).find(
      (tournament) => tournament.course?.id === courseId && !tournament.isCompleted,
    );
    return { course, tournament: details && { details, isCompleted: false } };
  }

  reset(world: WorldName = 'demo') {
    this.crowd.reset();
    this.matches.reset();
    this.rounds.reset();
    this.predictions.reset();
    this.rules.clear();
    this.signalling.reset();
    for (const hub of Object.values(this.hubs)) hub.reset();
    this.clock.reset();
    this.figures.reset();
    this.log.clear();
    this.world = buildWorld(world, this);
    this.tokens.keepFor(this.world.users);
  }

  stop() {
    this.holeVideo?.stop();
    this.crowd.reset();
    this.matches.reset();
    this.rounds.reset();
    this.rules.clear();
    for (const hub of Object.values(this.hubs)) hub.drop();
  }
}
