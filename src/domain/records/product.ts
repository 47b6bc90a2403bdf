/*
 * Types the sale of products, from the request for a list, through the purchase handed over, to
 * its verified or failed outcome. Both kinds of submitted transaction carry `productId` next to
 * `appStoreProductId`, so the two ids must come from the same `Product`.
 */
import type {
  GetProductsDTOSuggestionType,
  PendingProductTransactionTransactionStatus,
  Platform,
  ProductTransactionType,
  ProductType,
} from '../BackendEnums';
import type { Wire } from './wire';

/** What the backend sells; the phone's shop knows it by `appStoreProductId`. */
export type Product = Wire<
  {
    id: string;
    name: string;
    quantity: number;
    productType: ProductType;
    transactionType: ProductTransactionType;
    appStoreProductId: string;
    isPromo: boolean;
    imageUrl: string;
    displaySalePercentage: number;
    regularQuantity: number;
    saleQuantity: number;
    isUnlocked: boolean;
    unlocksAt: string;
    cooldownMinutes: number;
  },
  'id'
>;

export type GetProductsDTO = {
  suggestionType: GetProductsDTOSuggestionType;
  tokensRequested: number;
  maxProductsCount: number;
};

/** A purchase of the phone's shop, handed over for checking and crediting. */
export type PendingProductTransaction = {
  appStoreProductId: string;
  productId: string;
  transactionReceipt: string;
  transactionId: string;
  transactionPlatform: Platform;
  transactionType: ProductTransactionType;
  localizedPrice: string;
  currency: string;
  /**
   * Unlike `localizedPrice`, which is text, this number may be absent; compare with undefined,
   * since a price of 0 is falsy too.
   */
  price?: number;
};

/** A free product, claimed over the connection hub. */
export type FreeProductTransaction = {
  /**
   * Has no receipt, transaction id or price members, unlike `PendingProductTransaction`.
   */
  productId: string;
  appStoreProductId: string;
  transactionType: ProductTransactionType;
  transactionPlatform: Platform;
};

export type VerifiedTransaction = Wire<{
  transactionType: ProductTransactionType;
  productType: ProductType;
  quantity: number;
  productId: string;
  transactionPlatform: Platform;
  transactionDate: string;
  localizedPrice: string;
  price: number;
  priceCAD: number;
}>;

/**
 * Declares no product or transaction id, so the caller has to know already which purchase failed.
 */
export type FailedTransaction = Wire<{
  transaction: Wire<{ transactionStatus: PendingProductTransactionTransactionStatus }>;
  error: Wire<{ message: string }>;
}>;
