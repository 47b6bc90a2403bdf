import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import type { IAPScreenParams } from '@/domain/NavScreenKeys';
import type { Product } from '@/domain/records/product';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { inTime, LONGEST_WAIT_MS } from '@/services/inTime';
import { phoneShop } from '../purchases/phoneShop';
import { filterProducts, type PricedProduct, priceProducts, shopIds } from '../purchases/products';

const log = new ZbqLogger('IapModal');

type Offer =
  { status: 'loading' } | { status: 'ready'; rows: PricedProduct[] } | { status: 'failed'; message?: string };

async function priceInShop(products: readonly Product[]) {
  const ids = shopIds(products);
  if (!ids.length) return priceProducts(products, []);
  const sold = await inTime(phoneShop.products(ids)).catch(() => inTime(phoneShop.products(ids)));
  return priceProducts(products, sold);
}

/** What the backend offers, with the prices of the phone's shop. */
export function useOffer({ productTypeFilter, hidePromoProducts }: IAPScreenParams) {
  const [offer, setOffer] = useState<Offer>({ status: 'loading' });
  // The first look, a new connection and a purchase may all ask; the newest list counts.
  const newest = useRef<readonly Product[]>(undefined);

  /** Rows that are shown already stay. */
  const fail = (message?: string) =>
    setOffer((now) => (now.status === 'ready' ? now : { status: 'failed', message }));

  const giveUp = useEffectEvent(() => fail());
  useEffect(() => {
    if (offer.status !== 'loading') return;
    const timer = setTimeout(() => giveUp(), LONGEST_WAIT_MS);
    return () => clearTimeout(timer);
  }, [offer.status]);

  const show = async (products: readonly Product[]) => {
    newest.current = products;
    try {
      const rows = await priceInShop(filterProducts(products, productTypeFilter, hidePromoProducts));
      if (newest.current === products) setOffer({ status: 'ready', rows });
    } catch (error) {
      log.error('no prices from the shop', errorRecord(error));
      if (newest.current === products) {
        fail(appStore.get(serverTextDictAtom)[ServerTextKey.ERROR_GETTING_PRODUCT_TXT]);
      }
    }
  };
  return { offer, show, fail, startOver: () => setOffer({ status: 'loading' }) };
}
