import type { ComponentType } from 'react';
import type { ModalKeys } from '@/domain/NavScreenKeys';
import { lazyComponent } from './frame/lazyComponent';
import type { ModalParams } from './modalStack';

type Modals = {
  [Key in ModalKeys]: {
    Component: ComponentType<ModalParams[Key]>;
    backdropOpacity: number;
  };
};

/** The component of every stacked modal, loaded when it is first opened. */
export const modals: Modals = {
  PromotionModal: {
    Component: lazyComponent(async () => (await import('@/store/PromotionModal')).PromotionModal),
    backdropOpacity: 0.6,
  },
  FreePlayModal: {
    Component: lazyComponent(async () => (await import('@/store/FreePlayModal')).FreePlayModal),
    backdropOpacity: 0.3,
  },
  DailyPlayStreakModal: {
    Component: lazyComponent(async () => (await import('@/store/DailyPlayStreakModal')).DailyPlayStreakModal),
    backdropOpacity: 0.8,
  },
  AchievementEarnedModal: {
    Component: lazyComponent(
      async () => (await import('@/store/AchievementEarnedModal')).AchievementEarnedModal,
    ),
    backdropOpacity: 0.8,
  },
  PrizeBoxModal: {
    Component: lazyComponent(async () => (await import('@/store/PrizeBoxModal')).PrizeBoxModal),
    backdropOpacity: 1,
  },
  QuorviPromotionModal: {
    Component: lazyComponent(async () => (await import('@/store/QuorviPromotionModal')).QuorviPromotionModal),
    backdropOpacity: 0.8,
  },
};
