/*
 * Fills the shared leaderboard screen with the streak board and labels its score column in days.
 */
import { ServerTextKey } from '@/domain/ServerTextKey';
import { BoardScreen } from './leaderboards/BoardScreen';
import { useConsecutiveDays } from './leaderboards/useBoard';

export const ConsecutiveDaysScreen = () => (
  <BoardScreen
    board={useConsecutiveDays()}
    title={ServerTextKey.DAILY_PLAY_STREAK_LEADERS}
    scoreTitle={ServerTextKey.DAYS}
  />
);
