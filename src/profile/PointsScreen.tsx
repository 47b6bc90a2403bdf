import { ServerTextKey } from '@/domain/ServerTextKey';
import { BoardScreen, TimeFrameSwitch } from './leaderboards/BoardScreen';
import { usePointsView } from './leaderboards/useBoard';

export function PointsScreen() {
  const board = usePointsView();
  return (
    <BoardScreen board={board} title={ServerTextKey.POINTS_LEADERS} scoreTitle={ServerTextKey.POINTS}>
      <TimeFrameSwitch {...board} />
    </BoardScreen>
  );
}
