import { useAtomValue } from 'jotai';
import { useReducer } from 'react';
import { StyleSheet } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { MyText } from '@/ui/MyText';
import { TextTimeCounter } from '@/ui/TextTimeCounter';

const DAY_MS = 86_400_000;

/** How long a tournament still lasts: in days, or as a running countdown at the end. */
export function TournamentEnd({ endDate }: { endDate?: string | null }) {
  const texts = useAtomValue(serverTextDictAtom);
  const [, lookAgain] = useReducer((looks: number) => looks + 1, 0);
  const endsAt = Date.parse(endDate ?? '');
  if (Number.isNaN(endsAt)) return null;
  const leftMs = endsAt - Date.now();
  if (leftMs <= 0) {
    return <MyText style={styles.line}>{`${capitalizeEachWord(texts[ServerTextKey.JUST_ENDED])}!`}</MyText>;
  }
  const days = Math.floor(leftMs / DAY_MS);
  return (
    <MyText style={styles.line}>
      {`${capitalizeEachWord(texts[ServerTextKey.ENDS_IN])}: `}
      {days > 2 ? (
        `${days} ${texts[ServerTextKey.DAYS]}`
      ) : (
        <TextTimeCounter endsAt={endsAt} onFinish={lookAgain} />
      )}
    </MyText>
  );
}

const styles = StyleSheet.create({
  line: {
    marginVertical: 8,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Medium,
    fontVariant: ['tabular-nums'],
    textAlign: 'center',
  },
});
