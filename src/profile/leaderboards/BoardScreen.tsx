import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userHasSelectedUsernameAtom, userIdAtom } from '@/domain/atoms/user';
import { LeaderboardFilterTypeEnumLocal, TimeFrameEnumLocal } from '@/domain/LocalEnums';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { capitalizeEachWord } from '@/domain/utils/text';
import { ToggleSwitch } from '@/ui/ToggleSwitch';
import { RankingsScreen } from './RankingsScreen';
import type { Board } from './useBoard';

type Props = { board: Board; title: ServerTextKey; scoreTitle: ServerTextKey; children?: ReactNode };

/** One of the global leaderboards, for the player who looks at it. */
export function BoardScreen({ board, title, scoreTitle, children }: Props) {
  const { isLoading, error, rankings, filterType, setFilterType, loadData } = board;
  const texts = useAtomValue(serverTextDictAtom);
  const userId = useAtomValue(userIdAtom);
  const hasSelectedUsername = useAtomValue(userHasSelectedUsernameAtom);
  return (
    <RankingsScreen
      {...{ isLoading, error, rankings, filterType, setFilterType, userId, hasSelectedUsername }}
      title={capitalizeEachWord(texts[title])}
      scoreTitle={texts[scoreTitle]}
      refreshList={() => {
        if (filterType === LeaderboardFilterTypeEnumLocal.Friends) loadData();
      }}
    >
      {children}
    </RankingsScreen>
  );
}

export function TimeFrameSwitch({ timeFrame, setTimeFrame }: Pick<Board, 'timeFrame' | 'setTimeFrame'>) {
  const texts = useAtomValue(serverTextDictAtom);
  const { Weekly, Monthly, AllTime } = TimeFrameEnumLocal;
  return (
    <ToggleSwitch activeId={timeFrame} setActiveId={setTimeFrame}>
      <ToggleSwitch.ButtonWrapper>
        <ToggleSwitch.Button id={Weekly} label={texts[ServerTextKey.WEEKLY]} />
        <ToggleSwitch.Button id={Monthly} label={texts[ServerTextKey.MONTHLY]} />
        <ToggleSwitch.Button id={AllTime} label={capitalizeEachWord(texts[ServerTextKey.ALL_TIME])} />
      </ToggleSwitch.ButtonWrapper>
    </ToggleSwitch>
  );
}
