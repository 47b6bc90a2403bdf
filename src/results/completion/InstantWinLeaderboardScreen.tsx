import { useAtomValue } from 'jotai';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { TimeFrame } from '@/domain/BackendEnums';
import type { UserRoundResultDTO } from '@/domain/records/round';
import type { LeaderboardEntry } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

type Props = {
  iwLeaderboard: readonly LeaderboardEntry[];
  timeFrame: TimeFrame;
  /** The player is a guest, whose round counts only once they pick a username. */
  hasSavePoints: boolean;
  userRoundResultDTO?: UserRoundResultDTO;
  profileImageUrl?: string | null;
  courseName: string;
  /** The guest plays on as a guest. */
  onContinue: () => void;
  onSelectUsername: () => void;
  /** The first prize-draw ticket waits to be explained: the page ends in a button for it. */
  shouldRenderTutorial: boolean;
  onComplete: () => void;
};

/** The course's instant-win leaders. */
export function InstantWinLeaderboardScreen(_props: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <MyText style={{ color: MyColors.white, fontSize: ThemeFontSizes.XXLarge, textAlign: 'center' }}>
      {texts[ServerTextKey.LEADERS]}
    </MyText>
  );
}
