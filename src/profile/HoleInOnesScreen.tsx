import { ServerTextKey } from '@/domain/ServerTextKey';
import { BoardScreen, TimeFrameSwitch } from './leaderboards/BoardScreen';
import { useHoleInOnes } from './leaderboards/useBoard';

export function HoleInOnesScreen() {
  const board = useHoleInOnes();
  return (
    <BoardScreen
      board={board}
      title={ServerTextKey.HOLES_IN_ONE_LEADERS}
      scoreTitle={ServerTextKey.HOLES_IN_ONE}
    >
      <TimeFrameSwitch {...board} />
    </BoardScreen>
  );
}
