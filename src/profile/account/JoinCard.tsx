import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import TokensIcon from '@/artwork/TokensIcon';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { BlueButton, TextButton } from '@/ui/Buttons';
import { MyText } from '@/ui/MyText';

type Props = {
  reward: number;
  /** Says what to do for the reward, which it has a place for. */
  explanation: string;
  buttonTitle: string;
  onJoin: () => void;
  onLogin: () => void;
};

/** Offers tokens for the next step to a full account. */
export function JoinCard({ reward, explanation, buttonTitle, onJoin, onLogin }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <View style={styles.card}>
      <View style={styles.promise}>
        <TokensIcon width={40} height={40} />
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
          {fillText(texts[ServerTextKey.PROFILESCREEN_EARN_TOKENS], reward)}
        </MyText>
      </View>
      <MyText style={styles.explanation}>{fillText(explanation, reward)}</MyText>
      <BlueButton title={buttonTitle} onPress={onJoin} />
      <TextButton
        title={capitalizeEachWord(texts[ServerTextKey.HAVE_ACCOUNT_TXT])}
        titleStyle={styles.login}
        onPress={onLogin}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    marginBottom: 10,
    padding: 15,
    paddingBottom: 5,
    borderRadius: 10,
    backgroundColor: MyColors.white,
  },
  promise: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 10 },
  title: {
    flexShrink: 1,
    color: MyColors.darkBlue,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Large,
  },
  explanation: {
    marginVertical: 10,
    color: MyColors.gray,
    fontSize: ThemeFontSizes.Medium,
    textAlign: 'center',
  },
  login: { color: MyColors.blue, fontSize: ThemeFontSizes.Medium },
});
