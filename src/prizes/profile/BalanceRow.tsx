import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import PointsIcon from '@/artwork/PointsIcon';
import TokensIcon from '@/artwork/TokensIcon';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MY_FONT_FAMILY_EXTRA_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { numberWithCommas } from '@/domain/utils/numbers';
import { upperCase } from '@/domain/utils/text';
import { MyText } from '@/ui/MyText';

type Props = {
  /** Left out where the prize can't be had for them. */
  points?: number;
  tokens?: number;
  onClose: () => void;
};

export function BalanceRow({ points, tokens, onClose }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const balance = (icon: ReactNode, amount: number, one: ServerTextKey, many: ServerTextKey) => (
    <View style={styles.balance}>
      {icon}
      <View>
        <MyText maxScale={1} style={styles.amount}>
          {numberWithCommas(amount)}
        </MyText>
        <MyText maxScale={1} style={styles.unit}>
          {upperCase(texts[amount === 1 ? one : many])}
        </MyText>
      </View>
    </View>
  );
  return (
    <View style={styles.row}>
      {points !== undefined &&
        balance(<PointsIcon />, points, ServerTextKey.SINGULAR_POINT, ServerTextKey.POINTS)}
      {tokens !== undefined && balance(<TokensIcon />, tokens, ServerTextKey.TOKEN, ServerTextKey.TOKENS)}
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={texts[ServerTextKey.CLOSE]}
        hitSlop={10}
        style={styles.close}
        onPress={onClose}
      >
        <FontAwesome name="times-circle-o" size={36} color={MyColors.white} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 20, paddingVertical: 10, paddingHorizontal: 16 },
  balance: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  amount: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_EXTRA_BOLD, fontSize: ThemeFontSizes.Medium },
  unit: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: 11 },
  close: { marginLeft: 'auto' },
});
