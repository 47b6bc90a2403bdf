import type { ComponentType } from 'react';
import type { ModalKeys } from '@/domain/NavScreenKeys';
import { lazyComponent } from './frame/lazyComponent';
import type { ModalParams } from './modalStack';

const placeholder = lazyComponent(async () => (await import('./modals/PlaceholderModal')).PlaceholderModal);

type ModalProps<Key extends ModalKeys> = ModalParams[Key] & { modalKey: Key };
type Modals = {
  [Key in ModalKeys]: {
    Component: ComponentType<ModalProps<Key>> | ComponentType<ModalParams[Key]>;
    backdropOpacity: number;
  };
};

/** The component of every stacked modal, loaded when it is first opened. */
export const modals: Modals = {
  PromotionModal: { Component: placeholder, backdropOpacity: 0.6 },
  FreePlayModal: { Component: placeholder, backdropOpacity: 0.3 },
  DailyPlayStreakModal: { Component: placeholder, backdropOpacity: 0.8 },
  AchievementEarnedModal: { Component: placeholder, backdropOpacity: 0.8 },
  PrizeBoxModal: {
    Component: lazyComponent(async () => (await import('@/store/PrizeBoxModal')).PrizeBoxModal),
    backdropOpacity: 1,
  },
  QuorviPromotionModal: { Component: placeholder, backdropOpacity: 0.8 },
};
