import { useEffect, useRef, useState } from 'react';
import type { Product } from '@/domain/records/product';

const COMPLETED_MS = 4000;

export type ActivePurchase = { productId: string; isCompleted: boolean };

/** The one purchase that runs or has just gone through. It is known by its product: a new list may move the rows. */
export function useActivePurchase() {
  const [active, setActive] = useState<ActivePurchase>();
  // A second tap comes before the next drawing.
  const verifying = useRef<Product>(undefined);

  useEffect(() => {
    if (!active?.isCompleted) return;
    const timer = setTimeout(() => setActive(undefined), COMPLETED_MS);
    return () => clearTimeout(timer);
  }, [active]);

  return {
    active,
    verifying,
    begin(product: Product) {
      verifying.current = product;
      setActive({ productId: product.id, isCompleted: false });
    },
    complete({ id }: Product) {
      verifying.current = undefined;
      setActive({ productId: id, isCompleted: true });
    },
    end() {
      verifying.current = undefined;
      setActive(undefined);
    },
  };
}
