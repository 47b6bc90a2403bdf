import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { getNumberWithOrdinal, numberWithCommas } from '@/domain/utils/numbers';
import { capitalizeEachWord } from '@/domain/utils/text';
import { MyText } from './MyText';

type Props = {
  /** 0 or -1 for a player without a place. */
  rank?: number | null;
  score?: number | null;
  scoreTitle: string;
};

/** The player's own place and score, above a leaderboard. */
export function CurrentUserRank({ rank, score, scoreTitle }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <View style={styles.row}>
      <Figure
        label={capitalizeEachWord(texts[ServerTextKey.YOUR_RANK])}
        value={rank && rank > 0 ? getNumberWithOrdinal(rank) : '-'}
      />
      <Figure label={scoreTitle} value={score ? numberWithCommas(score) : '-'} />
    </View>
  );
}

const Figure = ({ label, value }: { label: string; value: string }) => (
  <View style={styles.figure}>
    <MyText style={styles.label}>{label}</MyText>
    <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.value}>
      {value}
    </MyText>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  figure: { flex: 1, alignItems: 'center', paddingHorizontal: 4 },
  label: { color: MyColors.white, fontSize: ThemeFontSizes.Small, textAlign: 'center' },
  value: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.ExtraLarge },
});
