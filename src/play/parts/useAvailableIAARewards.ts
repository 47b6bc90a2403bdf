import { useAtomValue } from 'jotai';
import { useEffect } from 'react';
import { appStore } from '@/domain/atoms/appStore';
import { isStillPlayer } from '@/domain/atoms/isStillPlayer';
import { availableIAAFreePlayRewardsAtom, rewardedAdLoadedAtom } from '@/domain/atoms/store';
import { userIdAtom } from '@/domain/atoms/user';
import { CourseTicketTypeLocal, IAARewardTypeLocal } from '@/domain/LocalEnums';
import type { IAAReward } from '@/domain/records/reward';
import { answerOrder } from '@/services/answerOrder';
import { IAARewardsAPI } from '@/services/IAARewardsAPI';
import { useScreenFocused } from '@/ui/useScreenFocused';

const givesFreePlay = ({ prizes }: IAAReward) =>
  !!prizes?.some(
    ({ courseTicketData }) => courseTicketData?.courseTicketType === CourseTicketTypeLocal.FreePlay,
  );

const begin = answerOrder();

async function loadRewards() {
  const userId = appStore.get(userIdAtom);
  const isNews = begin();
  try {
    const { data } = await IAARewardsAPI.getAvailable(IAARewardTypeLocal.GetFreePlays);
    const rewards = (data ?? []).filter(givesFreePlay);
    if (isStillPlayer(userId) && isNews()) {
      appStore.set(availableIAAFreePlayRewardsAtom, rewards.length ? rewards : undefined);
    }
  } catch {
    // The offers known so far stay.
  }
}

/** Keeps the free plays that an advertisement earns known, while the screen is looked at and there is one to show. */
export default function useAvailableIAARewards() {
  const hasAd = useAtomValue(rewardedAdLoadedAtom);
  const isFocused = useScreenFocused();
  useEffect(() => {
    if (hasAd && isFocused) void loadRewards();
  }, [hasAd, isFocused]);
}
