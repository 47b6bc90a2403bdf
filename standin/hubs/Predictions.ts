import { randomUUID } from 'node:crypto';
import { PredictionOutcomeTypeLocal, PredictionTypeLocal, UserCurrencyTypeLocal } from '@/domain/LocalEnums';
import type { PredictionSummaryDTO } from '@/domain/records/hubs';
import type { Backend } from '../Backend';
import { type HubClient, HubError } from '../server/Hub';
import { record } from '../server/input';
import { Problem } from '../server/router';
import { careerOf, makeRateOf } from '../world/careers';
import { addTokens, pay } from '../world/wallet';

const STAKE = 5;
const { Make, Miss, Cancel } = PredictionOutcomeTypeLocal;

type Outcome = typeof Make | typeof Miss;

type Open = {
  summary: PredictionSummaryDTO;
  isClosed: boolean;
  choices: Map<string, Outcome>;
  /** Of watchers without an account to pay from. */
  crowd: Outcome[];
};

/** Chat and predictions of one camera bear the same name, and are left one by one. */
const groupOf = (name: string) => `Predictions:${name}`;

/** Watchers bet on the putt of the player at the robot. */
export class Predictions {
  private readonly open = new Map<string, Open>();

  constructor(private readonly backend: Backend) {}

  join(client: HubClient, name: string) {
    client.groups.add(groupOf(name));
    client.answer('BroadcastPredictionsEnabled', true);
    const running = this.open.get(name);
    if (!running) return;
    client.answer('BroadcastPredictionSummary', running.summary);
    if (running.isClosed) client.answer('BroadcastClosePrediction', { id: running.summary.id });
  }

  leave(client: HubClient, name: string) {
    client.groups.delete(groupOf(name));
  }

  /** The robot is ready for a player whom the others can bet on. */
  start(name: string, userId: string) {
    const summary: PredictionSummaryDTO = {
      id: randomUUID(),
      config: { possibleOutcomes: [Make, Miss] },
      outcomes: [],
      tokenStakeAmount: STAKE,
      predictionData: {
        predictionType: PredictionTypeLocal.Make,
        userDisplay: this.backend.world.users[userId]?.userDisplay,
        userHitRateEma: makeRateOf(this.backend.world, userId),
      },
    };
    this.open.set(name, { summary, isClosed: false, choices: new Map(), crowd: [] });
    this.tell(name, 'BroadcastAddPrediction', { id: summary.id });
    this.tellSummary(name);
  }

  choose(client: HubClient, choice: unknown) {
    const { predictionId, predictedOutcome } = record(choice);
    const found = [...this.open].find(([, { summary }]) => summary.id === predictionId);
    const outcome = predictedOutcome === Make || predictedOutcome === Miss ? predictedOutcome : undefined;
    if (!found || !outcome) throw new HubError('There is no such prediction.');
    const [name, prediction] = found;
    try {
      if (prediction.isClosed) throw new Problem(400, 'The prediction takes no more entries.');
      if (!prediction.choices.has(client.userId)) {
        pay(this.backend.world, client.userId, UserCurrencyTypeLocal.Tokens, STAKE);
      }
    } catch (error) {
      if (!(error instanceof Problem)) throw error;
      client.answer('BroadcastUserPredictionError', { message: error.message });
      return;
    }
    prediction.choices.set(client.userId, outcome);
    client.answer('BroadcastUserPredictionSuccess', { predictedOutcome: outcome });
    this.tellSummary(name);
  }

  chooseForCrowd(name: string, outcome: Outcome) {
    const prediction = this.open.get(name);
    if (!prediction || prediction.isClosed) return;
    prediction.crowd.push(outcome);
    this.tellSummary(name);
  }

  close(name: string) {
    const prediction = this.open.get(name);
    if (!prediction) return;
    prediction.isClosed = true;
    this.tell(name, 'BroadcastClosePrediction', { id: prediction.summary.id });
  }

  /** Pays out; without an outcome everybody gets the stake back. */
  complete(name: string, isMade?: boolean) {
    const prediction = this.open.get(name);
    if (!prediction) return;
    // A turn may also end by its time.
    if (isMade !== undefined && !prediction.isClosed) this.close(name);
    this.open.delete(name);
    const outcome = isMade === undefined ? Cancel : isMade ? Make : Miss;
    this.tell(name, 'BroadcastCompletePrediction', { outcome });
    const winners = [...prediction.choices].filter(([, chosen]) => outcome === Cancel || chosen === outcome);
    const pot = (prediction.choices.size + prediction.crowd.length) * STAKE;
    const totalWinners = winners.length + prediction.crowd.filter((chosen) => chosen === outcome).length;
    const isDecided = outcome !== Cancel;
    if (isDecided) {
      for (const userId of prediction.choices.keys()) careerOf(this.backend.world, userId).predictions += 1;
    }
    for (const [userId] of winners) {
      const tokenPayout = outcome === Cancel ? STAKE : Math.floor(pot / totalWinners);
      addTokens(this.backend.world, userId, tokenPayout);
      if (!isDecided) continue;
      const career = careerOf(this.backend.world, userId);
      career.predictionsWon += 1;
      career.tokensPredicted += tokenPayout;
      const win = { tokenPayout, totalWinners };
      this.backend.hubs.connection.toUser(userId, 'BroadcastWinPrediction', win);
    }
  }

  reset() {
    this.open.clear();
  }

  private tellSummary(name: string) {
    const prediction = this.open.get(name);
    if (!prediction) return;
    const chosen = [...prediction.choices.values(), ...prediction.crowd];
    prediction.summary.outcomes = [Make, Miss].map((predictedOutcome) => ({
      predictedOutcome,
      totalPredictions: chosen.filter((one) => one === predictedOutcome).length,
    }));
    this.tell(name, 'BroadcastPredictionSummary', prediction.summary);
  }

  private tell(name: string, method: string, payload: unknown) {
    this.backend.hubs.connection.toGroup(groupOf(name), method, payload);
  }
}
