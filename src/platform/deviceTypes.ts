export type DeviceOs = 'android' | 'ios';

export type DeviceAppState = 'active' | 'inactive' | 'background';

export type NetworkState = {
  connected: boolean;
  /** Null while the device has not found out yet. */
  reachable: boolean | null;
  /** wifi, cellular, none, … */
  type: string;
  /** Whatever else the device says about the connection. */
  details?: Readonly<Record<string, unknown>>;
};

export type PermissionName = 'notifications' | 'tracking' | 'microphone';

/** A product as the phone's shop sells it. */
export type StoreProduct = {
  id: string;
  localizedPrice: string;
  currency: string;
  /** In units of the currency. */
  price?: number;
};

export type StorePurchase = {
  /** The same in every report of one purchase. */
  key: string;
  productId: string;
  /** Android gives a purchase its number only once it is paid. */
  transactionId?: string;
  /** What the backend checks with the shop. */
  receipt?: string;
  state: 'purchased' | 'pending' | 'unknown';
  /** Android: the purchase has been finished. */
  acknowledged: boolean;
};
