import type { ProductType } from '@/domain/BackendEnums';
import { ProductTransactionTypeEnum } from '@/domain/LocalEnums';
import type { Product } from '@/domain/records/product';
import type { StoreProduct } from '@/platform/deviceTypes';

export type PricedProduct = {
  product: Product;
  /** As the phone's shop writes it, with its currency; empty for what the shop does not sell. */
  price: string;
};

export const isSoldInShop = ({ transactionType }: Product) =>
  transactionType === ProductTransactionTypeEnum.InAppPurchase;

export function showPriceString({ product, price }: PricedProduct, freeText: string) {
  if (isSoldInShop(product)) return price;
  return product.transactionType === ProductTransactionTypeEnum.Free ? `${freeText}!` : 'N/A';
}

export function filterProducts(
  products: readonly Product[],
  productTypeFilter?: readonly ProductType[],
  hidePromoProducts = false,
) {
  return products.filter(
    ({ productType, isPromo }) =>
      (!productTypeFilter || (productType != null && productTypeFilter.includes(productType))) &&
      !(hidePromoProducts && isPromo),
  );
}

/** What to ask the phone's shop about. */
export const shopIds = (products: readonly Product[]) =>
  products.flatMap((product) => (isSoldInShop(product) && product.appStoreProductId) || []);

/** Leaves out what the phone's shop should sell but doesn't. */
export function priceProducts(products: readonly Product[], sold: readonly StoreProduct[]): PricedProduct[] {
  return products.flatMap((product) => {
    const found = sold.find(({ id }) => id === product.appStoreProductId);
    if (!found && isSoldInShop(product)) return [];
    return { product, price: found ? `${found.localizedPrice} ${found.currency}` : '' };
  });
}

/** Whether the pack leaves the player with more than the fee. Without a fee everything does. */
export const isEnoughToPlay = ({ quantity }: Product, balance: number, tokenFee = 0) =>
  tokenFee === 0 || balance + (quantity ?? 0) > tokenFee;

/** Promotions first, then what is enough to play, the smallest packs first. */
export function pricedProductSelector(rows: readonly PricedProduct[], balance: number, tokenFee: number) {
  const rank = ({ product }: PricedProduct) =>
    (product.isPromo ? 0 : 2) + (isEnoughToPlay(product, balance, tokenFee) ? 0 : 1);
  return [...rows].sort((a, b) => rank(a) - rank(b) || (a.product.quantity ?? 0) - (b.product.quantity ?? 0));
}
