import { useAtom, useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { appStore } from '@/domain/atoms/appStore';
import { perPlayerAtom } from '@/domain/atoms/perPlayerAtom';
import { unreadNotificationsAtom } from '@/domain/atoms/user';
import { NotificationTypeLocal, PrizeTypeLocal } from '@/domain/LocalEnums';
import type { ConsecutiveDayRewardDTO, EventPromo } from '@/domain/records/reward';
import { getFreePlayReplenishStatus } from '@/services/useGetFreePlayStatus';
import { followBalance } from '@/services/useGetUserDataState';
import { openModal, openModalsAtom } from '@/shell/modalStack';
import { isDialogOpenAtom } from '@/ui/DialogLayer';
import { useScreenFocused } from '@/ui/useScreenFocused';

/** Each achievement is celebrated once while the app runs, even if the backend never learns that it was read. */
const celebrated = new Set<string>();

/** Outlives the home, which the way to a round may take down before its turn comes. */
const streakAtom = perPlayerAtom<ConsecutiveDayRewardDTO | undefined>(undefined);

/** A streak that grew waits for its turn, whatever later answers say. */
export function noteStreak(news: ConsecutiveDayRewardDTO | null) {
  if (news?.hasIncremented) appStore.set(streakAtom, news);
}

type PromotionRequest = { eventPromo: EventPromo; fromDeepLink?: boolean };

const openStreak = (consecutiveDayRewardDTO: ConsecutiveDayRewardDTO) =>
  openModal('DailyPlayStreakModal', {
    consecutiveDayRewardDTO,
    handleClose: (prizeTypes, hasFreePlay) => {
      if (prizeTypes.has(PrizeTypeLocal.Points) || prizeTypes.has(PrizeTypeLocal.Currency)) followBalance();
      if (hasFreePlay) void getFreePlayReplenishStatus();
    },
  });

/** What the player is to be told, one after the other: the streak, achievements, then a promotion. Only the home does. */
export function useRewardQueue() {
  const isHome = useScreenFocused();
  const isCovered = useAtomValue(isDialogOpenAtom);
  const isClear = useAtomValue(openModalsAtom).length === 0 && isHome && !isCovered;
  const notifications = useAtomValue(unreadNotificationsAtom);
  const [streak, setStreak] = useAtom(streakAtom);
  const [promotion, showPromotion] = useState<PromotionRequest>();

  useEffect(() => {
    if (!isClear) return;
    const achievements = notifications.filter(
      ({ id, notificationType, isRead }) =>
        notificationType === NotificationTypeLocal.Achievement && !isRead && !celebrated.has(id),
    );
    if (streak) {
      openStreak(streak);
      setStreak(undefined);
    } else if (achievements.length) {
      for (const { id } of achievements) celebrated.add(id);
      openModal('AchievementEarnedModal');
    } else if (promotion) {
      openModal('PromotionModal', promotion);
      showPromotion(undefined);
    }
  }, [isClear, notifications, streak, setStreak, promotion]);

  return { showPromotion };
}
