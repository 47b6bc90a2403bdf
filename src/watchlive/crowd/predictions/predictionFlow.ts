import { PredictionOutcomeTypeLocal } from '@/domain/LocalEnums';
import type {
  PredictionResultDTO,
  PredictionSummaryDTO,
  PredictionWinnerDTO,
  UserPredictionDTO,
} from '@/domain/records/hubs';

/** A result stays on show while the next prediction runs already, and keeps the vote that it decides on. */
export type PredictionOnShow = PredictionResultDTO & {
  predictionId: string;
  userPrediction?: UserPredictionDTO;
  /** The payout, which may come later. */
  predictionWinner?: PredictionWinnerDTO;
};

export type PredictionState = {
  /** The running prediction, or the last one that ran. */
  predictionId?: string;
  predictionSummary?: PredictionSummaryDTO;
  /** It was announced since the group was last joined, so its closing can't have been missed. */
  isAnnounced?: boolean;
  /** It takes no more votes. */
  predictionClose: boolean;
  userPrediction?: UserPredictionDTO;
  userPredictionError: boolean;
  /** The prediction that the player has voted on without an answer yet. */
  pendingVote?: string;
  /** The last one that was decided, whose summary may be repeated. */
  decidedId?: string;
  predictionComplete?: PredictionOnShow;
  /** A payout that came before its result. */
  earlyPayout?: PredictionWinnerDTO;
  leftPercentage: number;
  rightPercentage: number;
  totalPredictions: number;
};

const noVotes = { leftPercentage: 0, rightPercentage: 0, totalPredictions: 0 };
export const noPrediction: PredictionState = {
  predictionId: undefined,
  predictionSummary: undefined,
  isAnnounced: false,
  predictionClose: false,
  userPrediction: undefined,
  userPredictionError: false,
  pendingVote: undefined,
  decidedId: undefined,
  predictionComplete: undefined,
  earlyPayout: undefined,
  ...noVotes,
};

export function beginPrediction(state: PredictionState, predictionId: string): PredictionState {
  // Announced again, or after its first summary.
  if (state.predictionId === predictionId) return state;
  const { pendingVote, decidedId, predictionComplete } = state;
  return { ...noPrediction, predictionId, decidedId, pendingVote, predictionComplete };
}

function sharesOf({ config, outcomes }: PredictionSummaryDTO) {
  const [left, right] = config?.possibleOutcomes ?? [];
  if (!left || !right) return undefined;
  const votesFor = (outcome: number) =>
    outcomes?.find(({ predictedOutcome }) => predictedOutcome === outcome)?.totalPredictions ?? 0;
  const [leftVotes, rightVotes] = [votesFor(left), votesFor(right)];
  const totalPredictions = leftVotes + rightVotes;
  if (!totalPredictions) return undefined;
  return {
    leftPercentage: (leftVotes / totalPredictions) * 100,
    rightPercentage: (rightVotes / totalPredictions) * 100,
    totalPredictions,
  };
}

export const takeSummary = (state: PredictionState, summary: PredictionSummaryDTO): PredictionState => ({
  ...beginPrediction(state, summary.id),
  predictionSummary: summary,
  ...sharesOf(summary),
});

/** A result names no prediction. One that is known to take votes still is not made or missed, but may be called off. */
export function completePrediction(state: PredictionState, result: PredictionResultDTO): PredictionState {
  const { predictionId, decidedId, isAnnounced, predictionClose, userPrediction, earlyPayout } = state;
  const isDecidable = predictionClose || !isAnnounced || result.outcome === PredictionOutcomeTypeLocal.Cancel;
  if (!predictionId || predictionId === decidedId || !isDecidable) return state;
  return {
    ...state,
    decidedId: predictionId,
    predictionComplete: { ...result, predictionId, userPrediction, predictionWinner: earlyPayout },
    earlyPayout: undefined,
    predictionSummary: undefined,
    userPrediction: undefined,
    predictionClose: false,
  };
}

/** Nor does a payout: it belongs to the last result, or to one that is about to come. */
export function takePayout(state: PredictionState, predictionWinner: PredictionWinnerDTO): PredictionState {
  const { predictionComplete, predictionClose, userPrediction } = state;
  if (predictionComplete)
    return { ...state, predictionComplete: { ...predictionComplete, predictionWinner } };
  return predictionClose && userPrediction ? { ...state, earlyPayout: predictionWinner } : state;
}

export const clearResult = (state: PredictionState): PredictionState =>
  state.predictionComplete ? { ...state, predictionComplete: undefined } : state;

/** The backend names no prediction in its answer: it is the one last voted on. */
export function answerVote(state: PredictionState, accepted?: UserPredictionDTO): PredictionState {
  const { pendingVote, predictionId, predictionComplete } = state;
  const voted = pendingVote ?? predictionId;
  const answered = { ...state, pendingVote: undefined };
  if (predictionComplete && predictionComplete.predictionId === voted) {
    return accepted
      ? { ...answered, predictionComplete: { ...predictionComplete, userPrediction: accepted } }
      : answered;
  }
  if (voted !== predictionId) return answered;
  // A change that is refused leaves the vote that was paid for.
  return { ...answered, userPrediction: accepted ?? state.userPrediction, userPredictionError: !accepted };
}
