import { useAtomValue } from 'jotai';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { UserRoundResultDTO } from '@/domain/records/round';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

type Props = {
  roundId: string;
  userRoundResultDTO: UserRoundResultDTO;
  shouldPlay: boolean;
};

/** The round's replays, hole by hole. */
export function UserVideoReplaysView(_props: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <MyText style={{ color: MyColors.white, fontSize: ThemeFontSizes.XXLarge, textAlign: 'center' }}>
      {texts[ServerTextKey.REPLAYS]}
    </MyText>
  );
}
