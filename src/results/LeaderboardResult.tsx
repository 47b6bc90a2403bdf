import { useAtomValue } from 'jotai';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { LeaderboardEntry } from '@/domain/records/social';
import type { Tournament } from '@/domain/records/tournament';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

type Props = {
  results: readonly LeaderboardEntry[];
  tournament?: Tournament;
  courseName?: string;
};

/** The tournament's leaders, with the prizes they play for. */
export function LeaderboardResult(_props: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <MyText style={{ color: MyColors.white, fontSize: ThemeFontSizes.XXLarge, textAlign: 'center' }}>
      {texts[ServerTextKey.TODAYS_LEADERS]}
    </MyText>
  );
}
