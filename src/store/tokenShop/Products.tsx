import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userTokensAtom } from '@/domain/atoms/user';
import type { Product } from '@/domain/records/product';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { isNullOrEmptyGuid } from '@/domain/utils/validation';
import {
  isEnoughToPlay,
  type PricedProduct,
  pricedProductSelector,
  showPriceString,
} from '../purchases/products';
import { ProductRow } from './ProductRow';
import { PromoRow } from './PromoRow';
import type { ActivePurchase } from './useActivePurchase';

type Props = {
  rows: readonly PricedProduct[];
  tokenFee?: number;
  active?: ActivePurchase;
  onBuy: (product: Product) => void;
  /** A promotion can be had again. */
  onUnlock: () => void;
};

export function Products({ rows, tokenFee = 0, active, onBuy, onUnlock }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const balance = useAtomValue(userTokensAtom);
  const isVerifying = active?.isCompleted === false;
  const sorted = tokenFee ? pricedProductSelector(rows, balance, tokenFee) : rows;
  return (
    <View style={styles.rows}>
      {sorted.map((row, position) => {
        const { product } = row;
        const isActive = active?.productId === product.id;
        const isCompleted = isActive && !isVerifying;
        const isBusy = isVerifying || !isEnoughToPlay(product, balance, tokenFee);
        const shared = {
          row,
          price: showPriceString(row, texts[ServerTextKey.FREE]),
          isVerifying: isActive && isVerifying,
          isCompleted,
          onPress: () => onBuy(product),
        };
        const key = isNullOrEmptyGuid(product.id) ? position : product.id;
        if (!product.isPromo) return <ProductRow key={key} {...shared} isDisabled={isBusy} />;
        const isCoolingDown = isCompleted && !!product.cooldownMinutes;
        return (
          <PromoRow
            key={key}
            {...shared}
            isDisabled={isBusy || !product.isUnlocked || isCoolingDown}
            isCoolingDown={isCoolingDown}
            onUnlock={onUnlock}
          />
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  rows: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 8, paddingVertical: 8 },
});
