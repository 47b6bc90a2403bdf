import { useAtomValue } from 'jotai';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { UserPrize } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

type Props = {
  roundInstantWinPrizes: readonly UserPrize[];
  onComplete: () => void;
};

/** Explains the first prize-draw ticket. */
export function UnclaimedPrizeTutorialScreen(_props: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <MyText style={{ color: MyColors.white, fontSize: ThemeFontSizes.XXLarge, textAlign: 'center' }}>
      {texts[ServerTextKey.INSTANT_WIN]}
    </MyText>
  );
}
