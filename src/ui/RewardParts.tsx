/*
 * Provides two centred rows that set a reward's text beside or below the tokens icon, one for
 * before a step and one for after it. Both share their styles, so a change there shows in both.
 */
import { StyleSheet, View } from 'react-native';
import OkayMascotArt from '@/artwork/OkayMascotArt';
import TokensIcon from '@/artwork/TokensIcon';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from './MyText';

/** What a dialog's step will bring. */
export function RewardPromise({ text }: { text: string }) {
  // The text shrinks rather than take a third line.
  return (
    <View style={styles.row}>
      <TokensIcon width={50} height={50} />
      <MyText numberOfLines={2} adjustsFontSizeToFit style={styles.text}>
        {text}
      </MyText>
    </View>
  );
}

/** What it has brought. */
export function RewardEarned({ text }: { text: string }) {
  // This text has no line limit and wraps under the icon.
  return (
    <View style={styles.row}>
      <OkayMascotArt width={100} height={120} />
      <View style={styles.earned}>
        <TokensIcon width={50} height={50} />
        <MyText style={styles.text}>{text}</MyText>
      </View>
    </View>
  );
}

/**
 * Views don't shrink by default in React Native; without flexShrink a long text could push past
 * the row.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    marginVertical: 12,
  },
  earned: { flexShrink: 1, alignItems: 'center', gap: 6 },
  text: {
    flexShrink: 1,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Medium,
    textAlign: 'center',
  },
});
