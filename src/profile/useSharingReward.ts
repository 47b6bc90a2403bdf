import { useEffect, useState } from 'react';
import { GeneralRewardTypeEnum } from '@/domain/LocalEnums';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { GeneralRewardsAPI } from '@/services/GeneralRewardsAPI';
import { inTime } from '@/services/inTime';

const log = new ZbqLogger('useSharingReward');

/** The tokens for the first share of a replay: undefined until they are known, 0 when there are none. */
export function useSharingReward(isWanted: boolean) {
  const [reward, setReward] = useState<number>();
  useEffect(() => {
    if (!isWanted) return;
    inTime(GeneralRewardsAPI.getByType(GeneralRewardTypeEnum.SharedReplay)).then(
      ({ data }) => setReward(data?.tokensToAward ?? 0),
      (error) => {
        log.error('Error getting general reward', errorRecord(error));
        setReward(0);
      },
    );
  }, [isWanted]);
  return reward;
}
