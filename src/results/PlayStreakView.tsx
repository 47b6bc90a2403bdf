import { useAtomValue } from 'jotai';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { DailyPlayStreakDTO } from '@/domain/records/reward';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

type Props = {
  dailyPlayStreakDTO: DailyPlayStreakDTO;
};

/** The day that this round added to the streak. */
export function PlayStreakView(_props: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <MyText style={{ color: MyColors.white, fontSize: ThemeFontSizes.XXLarge, textAlign: 'center' }}>
      {texts[ServerTextKey.DAILY_PLAY_STREAK]}
    </MyText>
  );
}
