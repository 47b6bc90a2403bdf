export type DeviceOs = 'android' | 'ios';

export type DeviceAppState = 'active' | 'inactive' | 'background';

export type NetworkState = {
  connected: boolean;
  /** Null while the device has not found out yet. */
  reachable: boolean | null;
  /** wifi, cellular, none, … */
  type: string;
  details?: Readonly<Record<string, unknown>>;
};

export type PermissionName = 'notifications' | 'tracking' | 'microphone' | 'mediaLibrary';

/** A product as the phone's shop sells it. */
export type StoreProduct = {
  id: string;
  localizedPrice: string;
  currency: string;
  /** iOS: the price as decimal text. */
  price?: string;
  /** Android: the one-time offer's price in millionths of the currency unit. */
  priceMicros?: string | number;
};

export type StorePurchase = {
  productId: string;
  transactionId?: string;
  receipt?: string;
  /** Android: only "purchased" has been paid for. */
  state: 'purchased' | 'pending' | 'unknown';
  /** Android: the purchase has been finished. */
  acknowledged: boolean;
};
