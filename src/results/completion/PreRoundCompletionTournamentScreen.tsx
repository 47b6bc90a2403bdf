import { useAtomValue } from 'jotai';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { HoleViewModel } from '@/domain/records/course';
import type { UserRoundResultDTO } from '@/domain/records/round';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

type Props = {
  holes: readonly HoleViewModel[];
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

/** The round on its course, hole by hole. */
export function PreRoundCompletionTournamentScreen(_props: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <MyText style={{ color: MyColors.white, fontSize: ThemeFontSizes.XXLarge, textAlign: 'center' }}>
      {texts[ServerTextKey.SCORECARD]}
    </MyText>
  );
}
