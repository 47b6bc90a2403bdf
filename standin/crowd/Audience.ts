import { ChatMessageTypeLocal, PredictionOutcomeTypeLocal } from '@/domain/LocalEnums';
import type { Backend } from '../Backend';
import { say } from '../hubs/chat';
import { Timers } from '../Timers';
import { playerIds } from '../world/players';
import { sendGift } from './sendGift';

const LOOK_AT_ROBOT_MS = 2_000;
const TALK_MS = { least: 3_000, most: 9_000 };
const GIFT_MS = { least: 14_000, most: 26_000 };
const PREDICTIONS = 7;
const PREDICTIONS_WITHIN_MS = 4_500;
const COMMENT_MS = 1_200;

const SMALL_TALK = [
  'Hello from Lisbon!',
  'That slope is wicked.',
  'Softer than you think!',
  'First time here, love it',
  'Who is next?',
  'I can watch this all day.',
  'A little more to the left...',
  'Good luck everyone!',
  'My cat is watching too.',
  'The robot deserves a raise.',
];
const CHEERS = ['WOW!', 'What a putt!', 'Like on rails.', 'Ace!'];
const SIGHS = ['So close!', 'Noooo!', 'Next time!', 'I saw it in already.'];

const pick = <Item>(items: readonly Item[]) => items[Math.floor(Math.random() * items.length)];

/** The simulated watchers of one green: they play, talk, predict and send gifts while a phone is there. */
export class Audience {
  private readonly timers: Timers;

  constructor(
    private readonly backend: Backend,
    private readonly group: string,
    private readonly courseId: string,
    private readonly onGone: () => void,
  ) {
    this.timers = new Timers(backend);
    this.every({ least: LOOK_AT_ROBOT_MS, most: LOOK_AT_ROBOT_MS }, () => this.desk.entertain());
    this.every(TALK_MS, () => this.talk());
    if (backend.world.courses[courseId]?.hasLiveHost) {
      this.every(GIFT_MS, () => sendGift(backend, group, this.someone, pick(this.gifts)));
    }
  }

  private get desk() {
    const { rounds } = this.backend;
    return rounds.desk(rounds.robotOf(this.courseId));
  }

  private get isAwake() {
    return this.desk.auto;
  }

  private get gifts() {
    return Object.values(this.backend.world.chatGifts);
  }

  /** A player whom nobody is signed in as. */
  private get someone() {
    const { hubs, world } = this.backend;
    return pick(playerIds.filter((id) => world.users[id] && !hubs.connection.hasUser(id))) ?? '';
  }

  private every({ least, most }: { least: number; most: number }, act: () => void) {
    this.timers.after(least + Math.random() * (most - least), () => {
      if (!this.backend.hubs.connection.groupSize(this.group)) return this.leave();
      // A robot that is switched off leaves the stage to tests.
      if (this.isAwake) act();
      this.every({ least, most }, act);
    });
  }

  private say(userId: string, rawMessage = '') {
    say(this.backend, this.group, userId, { messageType: ChatMessageTypeLocal.RawMsg, rawMessage });
  }

  private talk() {
    const [predefined, member] = [pick(Object.keys(this.backend.world.predefinedChatMessages)), this.someone];
    if (predefined && Math.random() < 0.2) {
      const messageType = ChatMessageTypeLocal.PredefinedMsg;
      say(this.backend, this.group, member, { messageType, predefinedChatMessageId: predefined });
    } else this.say(member, pick(SMALL_TALK));
  }

  predict() {
    const { Make, Miss } = PredictionOutcomeTypeLocal;
    for (let i = 0; i < PREDICTIONS; i++) {
      this.timers.after(Math.random() * PREDICTIONS_WITHIN_MS, () => {
        this.backend.predictions.chooseForCrowd(this.group, Math.random() < 0.5 ? Make : Miss);
      });
    }
  }

  comment(playerId: string, isHoled: boolean) {
    const { world } = this.backend;
    this.timers.after(COMMENT_MS, () => {
      if (this.isAwake) this.say(this.someone, pick(isHoled ? CHEERS : SIGHS));
    });
    if (!isHoled) return;
    const rawMessage = `${world.users[playerId]?.username} made a hole in one!`;
    say(this.backend, this.group, playerId, { messageType: ChatMessageTypeLocal.AutomatedMsg, rawMessage });
  }

  leave() {
    this.timers.clear();
    this.onGone();
  }
}
