import { Pressable, StyleSheet } from 'react-native';
import TokensIcon from '@/artwork/TokensIcon';
import type { ServerTextDict } from '@/domain/defaultServerText';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors } from '@/domain/Theme';
import { numberWithCommas } from '@/domain/utils/numbers';
import { MyText } from '@/ui/MyText';

type Props = {
  userCurrentTokens: number;
  disabled?: boolean;
  onPress: () => void;
  serverTextDict: ServerTextDict;
};

/** What the player can spend, and the way to more. */
export function BalanceRow({ userCurrentTokens, disabled = false, onPress, serverTextDict }: Props) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityState={{ disabled }}
      disabled={disabled}
      hitSlop={{ left: 8, right: 8, bottom: 8 }}
      onPress={onPress}
      style={({ pressed }) => [styles.pill, pressed && styles.pressed]}
    >
      <MyText style={styles.text}>{`${serverTextDict[ServerTextKey.BALANCE]}:`}</MyText>
      <TokensIcon width={14} height={14} />
      <MyText style={styles.text}>{numberWithCommas(userCurrentTokens)}</MyText>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignSelf: 'center',
    alignItems: 'center',
    gap: 5,
    height: 28,
    paddingHorizontal: 14,
    borderRadius: 14,
    backgroundColor: MyColors.green,
  },
  pressed: { backgroundColor: MyColors.greenPressed },
  text: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: 14 },
});
