import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { AppEventBus, MasEventType } from '@/domain/AppEventBus';
import { type CodeOf, named } from '@/domain/named';
import type { IAAReward } from '@/domain/records/reward';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { findOut } from '@/services/final';
import { inTime } from '@/services/inTime';
import { UserIAARewardAPI } from '@/services/UserIAARewardAPI';
import { awaitMoreFreePlays, getFreePlayReplenishStatus } from '@/services/useGetFreePlayStatus';
import { showRewardedAds } from '@/services/useMASAds';

const log = new ZbqLogger('useFreePlayAd');

export const FreePlayAdState = named({ None: 0, InProgress: 1, RewardEarned: 2 });
export type FreePlayAdState = CodeOf<typeof FreePlayAdState>;

export type FreePlayAd = {
  state: FreePlayAdState;
  /** Which step went wrong; there is no second try until the dialog is opened anew. */
  error?: 'starting' | 'completing';
  /** What the advertisement earns. */
  reward?: IAAReward;
};

/** One advertisement, from the request to the credited reward. */
export function useFreePlayAd() {
  const [ad, setAd] = useState<FreePlayAd>({ state: FreePlayAdState.None });

  // Ahead of what is drawn: a second tap or a repeated report must not start or credit anything twice.
  const step = useRef<'idle' | 'starting' | 'showing' | 'crediting'>('idle');
  const statusBefore = useRef<ReturnType<typeof getFreePlayReplenishStatus>>(undefined);

  const fail = (error: FreePlayAd['error'], cause: unknown) => {
    log.error(error, errorRecord(cause));
    setAd((now) => ({ ...now, state: FreePlayAdState.None, error }));
  };

  async function watch(reward: IAAReward | undefined) {
    if (!reward?.id || step.current !== 'idle') return;
    step.current = 'starting';
    setAd({ state: FreePlayAdState.InProgress, reward });
    // A free play that came by itself meanwhile must not pass for the reward.
    statusBefore.current = getFreePlayReplenishStatus();
    try {
      await inTime(UserIAARewardAPI.start(reward.id));
    } catch (cause) {
      fail('starting', cause);
      return;
    }
    // Nobody wants an advertisement over a dialog that was closed meanwhile.
    if (step.current !== 'starting') return;
    step.current = 'showing';
    showRewardedAds();
  }

  const credit = useEffectEvent(async () => {
    if (!ad.reward || step.current !== 'showing') return;
    step.current = 'crediting';
    const isCredited = async () => {
      const [before, now] = await Promise.all([statusBefore.current, getFreePlayReplenishStatus()]);
      if (!now) throw new Error('The free plays could not be fetched');
      return !!before && (now.currentFreePlaysCount ?? 0) > (before.currentFreePlaysCount ?? 0);
    };
    try {
      await UserIAARewardAPI.complete(ad.reward.id).settle(isCredited, {
        // The advertisement was watched: once the connection is back, what never arrived goes out again.
        mayRepeat: async () => !(await findOut(isCredited, { trustsFirstLook: true })),
      });
    } catch (cause) {
      fail('completing', cause);
      return;
    }
    setAd((now) => ({ ...now, state: FreePlayAdState.RewardEarned }));
    awaitMoreFreePlays(await statusBefore.current);
  });
  useEffect(() => AppEventBus.on(MasEventType.adRewardEarned, () => void credit()), []);

  /** For the moment of closing: the dialog stays mounted while it slides away. */
  const giveUp = () => {
    if (step.current === 'starting') step.current = 'idle';
  };
  return { ad, watch, giveUp };
}
