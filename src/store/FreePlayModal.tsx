import { useAtomValue } from 'jotai';
import {
  availableIAAFreePlayRewardsAtom,
  freePlayReplenishStatusAtom,
  rewardedAdLoadedAtom,
} from '@/domain/atoms/store';
import { ModalKeys } from '@/domain/NavScreenKeys';
import { closeModal } from '@/shell/modalStack';
import { FreePlayCard } from './freePlay/FreePlayCard';
import { useFreePlayAd } from './freePlay/useFreePlayAd';

export function FreePlayModal() {
  const status = useAtomValue(freePlayReplenishStatusAtom);
  const rewards = useAtomValue(availableIAAFreePlayRewardsAtom);
  const isAdLoaded = useAtomValue(rewardedAdLoadedAtom);
  const { ad, watch, giveUp } = useFreePlayAd();
  const offer = isAdLoaded ? rewards?.[0] : undefined;
  return (
    <FreePlayCard
      ad={ad}
      status={status}
      offer={offer}
      onWatch={() => void watch(offer)}
      onClose={() => {
        giveUp();
        closeModal(ModalKeys.FreePlayModal);
      }}
    />
  );
}
