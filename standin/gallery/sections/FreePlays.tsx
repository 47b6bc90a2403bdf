/*
 * Shows the free-play card in the gallery in two ways. One export lays out a column of cards with
 * fixed props, so the ad states and errors can be compared side by side without an ad being
 * loaded. The other writes the same sample offer and status into atoms of the shared app store and
 * then opens the real modal through the modal stack.
 */
import { StyleSheet, View } from 'react-native';
import { appStore } from '@/domain/atoms/appStore';
import {
  availableIAAFreePlayRewardsAtom,
  freePlayReplenishStatusAtom,
  rewardedAdLoadedAtom,
} from '@/domain/atoms/store';
import { CourseTicketTypeLocal } from '@/domain/LocalEnums';
import { ModalKeys } from '@/domain/NavScreenKeys';
import type { IAAReward } from '@/domain/records/reward';
import { openModal } from '@/shell/modalStack';
import { FreePlayCard } from '@/store/freePlay/FreePlayCard';
import { FreePlayAdState } from '@/store/freePlay/useFreePlayAd';
import { BlueButton } from '@/ui/Buttons';

const { None, InProgress, RewardEarned } = FreePlayAdState;
const offer: IAAReward = {
  id: 'reward',
  prizes: [{ name: 'Free Play', courseTicketData: { courseTicketType: CourseTicketTypeLocal.FreePlay } }],
};
const status = { currentFreePlaysCount: 3, freeplayCapacity: 5 };
const noop = () => {};

/**
 * The first card's next award lies 3,723,000 ms ahead, which is 1 hour, 2 minutes and 3 seconds,
 * so hours, minutes and seconds are all filled. The second raises the count to 7, above the
 * capacity of 5. The third has neither offer nor status.
 */
export function States() {
  const buttons = { onWatch: noop, onClose: noop };
  return (
    <View style={styles.cards}>
      <FreePlayCard
        {...buttons}
        ad={{ state: None }}
        offer={offer}
        status={{
          ...status,
          isEligibleForNextBonus: true,
          nextAwardDate: new Date(Date.now() + 3_723_000).toISOString(),
        }}
      />
      <FreePlayCard {...buttons} ad={{ state: None }} status={{ ...status, currentFreePlaysCount: 7 }} />
      <FreePlayCard {...buttons} ad={{ state: None }} />
      <FreePlayCard {...buttons} ad={{ state: InProgress }} />
      <FreePlayCard {...buttons} ad={{ state: RewardEarned, reward: offer }} />
      <FreePlayCard {...buttons} ad={{ state: None, error: 'starting' }} />
      <FreePlayCard {...buttons} ad={{ state: None, error: 'completing' }} />
    </View>
  );
}

/**
 * The modal is opened with no props, so the three atoms are set before it opens. They belong to
 * the app-wide store and keep these values after the modal closes.
 */
export function InTheStack() {
  const open = () => {
    appStore.set(freePlayReplenishStatusAtom, status);
    appStore.set(availableIAAFreePlayRewardsAtom, [offer]);
    appStore.set(rewardedAdLoadedAtom, true);
    openModal(ModalKeys.FreePlayModal);
  };
  return <BlueButton title="Free plays" onPress={open} />;
}

const styles = StyleSheet.create({ cards: { gap: 12, marginHorizontal: -4 } });
