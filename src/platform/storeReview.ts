import * as Review from 'expo-store-review';

export type StoreReview = {
  isAvailable(): Promise<boolean>;
  /** The system decides whether its dialog really shows, and does not tell. */
  prompt(): Promise<void>;
};

export const storeReview: StoreReview = {
  isAvailable: () => Review.isAvailableAsync(),
  prompt: () => Review.requestReview(),
};
