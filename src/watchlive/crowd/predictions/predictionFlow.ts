import type {
  PredictionResultDTO,
  PredictionSummaryDTO,
  PredictionWinnerDTO,
  UserPredictionDTO,
} from '@/domain/records/hubs';

/** A result stays on show while the next prediction runs already, and keeps the vote that it decides on. */
export type PredictionOnShow = PredictionResultDTO & {
  predictionId?: string;
  userPrediction?: UserPredictionDTO;
};

export type PredictionState = {
  /** The running prediction, or the last one that ran. */
  predictionId?: string;
  predictionSummary?: PredictionSummaryDTO;
  /** It takes no more votes. */
  predictionClose: boolean;
  userPrediction?: UserPredictionDTO;
  userPredictionError: boolean;
  /** The prediction that the player has voted on without an answer yet. */
  pendingVote?: string;
  /** The last one that was decided, whose summary may be repeated. */
  decidedId?: string;
  predictionComplete?: PredictionOnShow;
  predictionWinner?: PredictionWinnerDTO;
  leftPercentage: number;
  rightPercentage: number;
  totalPredictions: number;
};

const noVotes = { leftPercentage: 0, rightPercentage: 0, totalPredictions: 0 };
export const noPrediction: PredictionState = {
  predictionId: undefined,
  predictionSummary: undefined,
  predictionClose: false,
  userPrediction: undefined,
  userPredictionError: false,
  pendingVote: undefined,
  decidedId: undefined,
  predictionComplete: undefined,
  predictionWinner: undefined,
  ...noVotes,
};

export function beginPrediction(state: PredictionState, predictionId: string): PredictionState {
  // Announced again, or after its first summary.
  if (state.predictionId === predictionId) return state;
  const { pendingVote, decidedId, predictionComplete, predictionWinner } = state;
  return {
    ...noPrediction,
    predictionId,
    decidedId,
    pendingVote,
    predictionComplete,
    predictionWinner: predictionComplete && predictionWinner,
  };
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

export function completePrediction(state: PredictionState, result: PredictionResultDTO): PredictionState {
  const { predictionId, userPrediction, predictionComplete, predictionWinner } = state;
  return {
    ...state,
    decidedId: predictionId,
    predictionComplete: { ...result, predictionId, userPrediction },
    // A win may be told before the result, but not before the former one.
    predictionWinner: predictionComplete ? undefined : predictionWinner,
    predictionSummary: undefined,
    userPrediction: undefined,
    predictionClose: false,
  };
}

export const clearResult = (state: PredictionState): PredictionState =>
  state.predictionComplete ? { ...state, predictionComplete: undefined, predictionWinner: undefined } : state;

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
  return { ...answered, userPrediction: accepted, userPredictionError: !accepted };
}
