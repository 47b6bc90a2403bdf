import { useAtomValue } from 'jotai';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { ProgressionResult } from '@/domain/records/round';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

type Props = {
  isActive: boolean;
  progressionResult: ProgressionResult;
  shouldRenderTutorial: boolean;
  onComplete: () => void;
  /** After a level-up. */
  onUserProgression: () => void;
};

/** The experience gained, and the level it leads to. */
export function LevelScreen(_props: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <MyText style={{ color: MyColors.white, fontSize: ThemeFontSizes.XXLarge, textAlign: 'center' }}>
      {texts[ServerTextKey.LEVEL_X]}
    </MyText>
  );
}
