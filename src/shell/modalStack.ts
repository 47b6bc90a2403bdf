import { appStore } from '@/domain/atoms/appStore';
import { perPlayerAtom } from '@/domain/atoms/perPlayerAtom';
import { isSigningInAtom } from '@/domain/atoms/user';
import type { PrizeType } from '@/domain/BackendEnums';
import type { ModalKeys } from '@/domain/NavScreenKeys';
import type { CoursePromo } from '@/domain/records/appConfig';
import type { Prize, UserPrizeBox } from '@/domain/records/prize';
import type { ConsecutiveDayRewardDTO, EventPromo } from '@/domain/records/reward';

/** What each modal's opener gives it; its component receives the same as properties. */
export type ModalParams = {
  PrizeBoxModal: { prizes?: Prize[] | null; prizeBoxes?: UserPrizeBox[] | null };
  FreePlayModal: object;
  PromotionModal: { eventPromo: EventPromo; fromDeepLink?: boolean; handleClose?: () => void };
  DailyPlayStreakModal: {
    consecutiveDayRewardDTO: ConsecutiveDayRewardDTO;
    /** With the kinds of prizes won, course tickets left out. */
    handleClose?: (prizeTypes: Set<PrizeType>, hasFreePlay: boolean, hasOtherPrize: boolean) => void;
  };
  AchievementEarnedModal: { onAchievementsMarkReadError?: () => void };
  QuorviPromotionModal: { coursePromos: CoursePromo };
};

export type OpenModal = {
  [Key in ModalKeys]: { key: Key; id: number; params: ModalParams[Key]; isClosing: boolean };
}[ModalKeys];

/** From the lowest to the one on top. */
export const openModalsAtom = perPlayerAtom<readonly OpenModal[]>([]);

let lastId = 0;

/** Opens a modal above whatever is open. */
export function openModal<Key extends ModalKeys>(
  key: Key,
  ...[params]: object extends ModalParams[Key] ? [params?: ModalParams[Key]] : [params: ModalParams[Key]]
) {
  // What a former player waited for must not open over the sign-in.
  if (appStore.get(isSigningInAtom)) return;
  lastId += 1;
  const modal = { key, id: lastId, params: params ?? {}, isClosing: false } as OpenModal;
  appStore.set(openModalsAtom, (open) => [...open, modal]);
}

/** Closes the topmost modal of this kind. */
export function closeModal(key: ModalKeys) {
  appStore.set(openModalsAtom, (open) => {
    const top = open.filter((modal) => modal.key === key && !modal.isClosing).at(-1);
    return open.map((modal) => (modal === top ? { ...modal, isClosing: true } : modal));
  });
}
