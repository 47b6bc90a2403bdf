import { useAtomValue } from 'jotai';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { UserPrize } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

/** Points shown among the prizes. */
export type PointsRow = { points: number; bonusBall: boolean };

type Props = {
  isActive: boolean;
  prizes: readonly UserPrize[];
  prizesClaimed: boolean;
  /** The view brings its own buttons. */
  showButton?: boolean;
  error?: string;
  onPress?: () => void;
  loading?: boolean;
  resultsScreen?: boolean;
  appendPointsPrizes?: readonly PointsRow[];
  courseTotalHoleNumber?: number;
};

/** Prizes to claim, then a summary of what was claimed. */
export function UnclaimedPrizesView(_props: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <MyText style={{ color: MyColors.white, fontSize: ThemeFontSizes.XXLarge, textAlign: 'center' }}>
      {texts[ServerTextKey.INSTANT_WIN]}
    </MyText>
  );
}
