import type { ServerTextDict } from '@/domain/defaultServerText';
import type { UserStats } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { numberWithCommas, withOneDecimal } from '@/domain/utils/numbers';
import { capitalizeEachWord } from '@/domain/utils/text';

type Count = number | null | undefined;

export type PlayerCounts = {
  tournamentsWon?: Count;
  prizeDrawsWon?: Count;
  redeemedPrizeCount?: Count;
  currentlyLeadingCount?: Count;
  currentLeague?: string | null;
};

/** A heading has no value. */
export type StatEntry = { id: ServerTextKey; title: string; value?: string };

/** A player's lifetime statistics, section by section. What is missing counts as 0. */
export function statEntries(
  texts: ServerTextDict,
  stats: UserStats | null | undefined,
  counts: PlayerCounts,
): StatEntry[] {
  const heading = (section: ServerTextKey) => ({
    id: section,
    title: fillText(texts[ServerTextKey.X_STATS], texts[section]),
  });
  const row = (key: ServerTextKey, value: Count | string) => ({
    id: key,
    title: `${capitalizeEachWord(texts[key])}:`,
    value: typeof value === 'string' ? value : numberWithCommas(value ?? 0),
  });
  const {
    multiplayerStats: matches,
    predictionStats: predictions,
    consecutiveDays: playStreak,
    consecutiveDaysLogin: loginStreak,
  } = stats ?? {};
  const winPercentage = matches?.winPercentage;

  return [
    heading(ServerTextKey.MULTIPLAYER),
    ...(counts.currentLeague ? [row(ServerTextKey.CURRENT_LEAGUE, counts.currentLeague)] : []),
    row(ServerTextKey.MULTIPLAYER_STATS_WINS, matches?.wins),
    row(
      ServerTextKey.MULTIPLAYER_STATS_WIN_PERCENTAGE,
      winPercentage == null ? '0%' : `${withOneDecimal(winPercentage)}%`,
    ),
    row(ServerTextKey.MULTIPLAYER_STATS_CURRENT_WIN_STREAK, matches?.currentWinStreak),
    row(ServerTextKey.MULTIPLAYER_STATS_LONGEST_WIN_STREAK, matches?.longestWinStreak),

    heading(ServerTextKey.STAT_TYPE_GENERAL),
    row(ServerTextKey.POINTS, stats?.pointStats?.lifetimePoints),
    row(ServerTextKey.ROUNDS_PLAYED, stats?.roundStats?.count),
    row(ServerTextKey.PUTTS_TAKEN, stats?.puttStats?.putts),
    row(ServerTextKey.HOLES_IN_ONE, stats?.puttStats?.holeInOnes),
    row(ServerTextKey.PRIZE_DRAW_WINS, counts.prizeDrawsWon),
    row(ServerTextKey.PRIZES_REDEEMED, counts.redeemedPrizeCount),

    heading(ServerTextKey.STAT_TYPE_PREDICTION),
    row(ServerTextKey.PREDICTION_STATS_MADE, predictions?.predictionsMade),
    row(ServerTextKey.PREDICTION_STATS_WON, predictions?.predictionsWon),
    row(ServerTextKey.PREDICTION_STATS_TOKENS_WON, predictions?.tokensWon),

    heading(ServerTextKey.DAILY),
    row(ServerTextKey.CURRENT_DAILY_PLAY_STREAK, playStreak?.current),
    row(ServerTextKey.ALL_TIME_DAILY_PLAY_STREAK, playStreak?.allTimeHigh),
    row(ServerTextKey.DAILY_LOGIN_STREAK, loginStreak?.current),
    row(ServerTextKey.ALL_TIME_DAILY_LOGIN_STREAK, loginStreak?.allTimeHigh),

    heading(ServerTextKey.TOURNAMENT),
    row(ServerTextKey.TOURNAMENT_WINS, counts.tournamentsWon),
    row(ServerTextKey.CURRENTLY_LEADING_COUNT, counts.currentlyLeadingCount),
  ];
}
