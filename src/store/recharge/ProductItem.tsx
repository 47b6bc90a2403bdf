/*
 * Draws one pack as a pressable tile with its icon, quantity and price, and hands the whole priced
 * row back when pressed. It buys nothing and keeps no state: the words come from the server text
 * atom, the price from showPriceString, and the caller decides what a press leads to.
 */
import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import TokensIcon from '@/artwork/TokensIcon';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MY_FONT_FAMILY_EXTRA_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { numberWithCommas } from '@/domain/utils/numbers';
import { upperCase } from '@/domain/utils/text';
import { GameButton } from '@/ui/GameButton';
import { MyText } from '@/ui/MyText';
import { type PricedProduct, showPriceString } from '../purchases/products';

type Props = { row: PricedProduct; onPress: (row: PricedProduct) => void };

/** One pack of the recharge sheet, a third of its width. */
export function ProductItem({ row, onPress }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const tokens = upperCase(texts[ServerTextKey.TOKENS]);
  // A pack without a quantity reads as 0, the same fallback the sorting uses.
  const quantity = numberWithCommas(row.product.quantity ?? 0);
  // Serves both the visible line and the accessibility label, so the two agree; with the text Free
  // a free pack reads Free!.
  const price = showPriceString(row, texts[ServerTextKey.FREE]);
  return (
    <View style={styles.tile}>
      <GameButton
        accessibilityLabel={`${quantity} ${tokens}, ${price}`}
        colorPrimary={MyColors.green}
        colorShadow={MyColors.greenPressed}
        style={styles.button}
        onPress={() => onPress(row)}
      >
        <View style={styles.content}>
          <View style={styles.amount}>
            <TokensIcon width={18} height={18} />
            <MyText style={styles.quantity}>{quantity}</MyText>
          </View>
          <MyText style={styles.tokens}>{tokens}</MyText>
          <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.price}>
            {price}
          </MyText>
        </View>
      </GameButton>
    </View>
  );
}

/**
 * Three tiles make 99.9% of the width. The gap between them is padding inside that share, as a
 * margin would add to it.
 */
const styles = StyleSheet.create({
  tile: { width: '33.3%', paddingHorizontal: 3 },
  button: { height: 110 },
  content: { width: '100%', alignItems: 'center', gap: 4, paddingHorizontal: 4 },
  amount: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  quantity: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_EXTRA_BOLD, fontSize: ThemeFontSizes.Large },
  tokens: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Tiny },
  price: { color: MyColors.yellow, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Small },
});
