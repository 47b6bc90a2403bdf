import { type NavigationProp, useNavigation } from '@react-navigation/native';
import { useAtomValue } from 'jotai';
import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { purchasablePrizesAtom } from '@/domain/atoms/prizes';
import { userDataStateAtom, userPointsAtom, userTokensAtom } from '@/domain/atoms/user';
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { RouteParams } from '@/domain/NavScreenKeys';
import type { PurchasablePrize } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { fetchUnreadNotifications } from '@/services/useGetUnreadNotif';
import { lookAt, redeemedPrizes } from '@/shell/evidence';
import { latePaymentsAtom } from '@/shell/payments';
import { Sounds } from '@/ui/Sounds';
import { useOneAtATime } from '@/ui/useOneAtATime';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { redeemPrize } from '../claims/redeemPrize';
import { missingForPrizes } from '../prizeRules';
import { fetchPrizes } from '../shop/useGetPrizes';
import { orderOptions, redeemOffer } from './redeemOffer';

/** These go to the account itself; nothing is sent anywhere. */
const WITHOUT_ADDRESS: readonly unknown[] = [PrizeTypeLocal.Cosmetic, PrizeTypeLocal.Currency];

/** `asking` for what the account lacks, on a sheet that then redeems by itself. */
type Step = 'browsing' | 'confirming' | 'asking' | 'redeeming' | 'complete';

export function usePrizeProfile(item: PurchasablePrize) {
  const navigation = useNavigation<NavigationProp<RouteParams>>();
  const texts = useAtomValue(serverTextDictAtom);
  const user = useAtomValue(userDataStateAtom)?.user;
  const points = useAtomValue(userPointsAtom);
  const tokens = useAtomValue(userTokensAtom);
  const listed = useAtomValue(purchasablePrizesAtom).find(({ id }) => id === item.id);
  const { playSound } = useSoundPlayer();
  const { run } = useOneAtATime();

  const options = useMemo(() => orderOptions(item.pricingOptionDisplays), [item]);
  const [selected, setSelected] = useState(options[0]);
  const [step, setStep] = useState<Step>('browsing');
  const [error, setError] = useState('');
  const [wasLastOne, setWasLastOne] = useState(false);

  const offer = selected && redeemOffer(selected, { points, tokens });
  const isComplete = WITHOUT_ADDRESS.includes(item.prize?.prizeType) || missingForPrizes(user).length === 0;

  const succeed = () => {
    void playSound(Sounds.ClaimReward);
    setError('');
    setStep('complete');
    if (item.maxAmountPerUser === 1) setWasLastOne(true);
    void fetchPrizes();
    if (item.prize?.prizeType === PrizeTypeLocal.Cosmetic) void fetchUnreadNotifications();
  };
  const fail = (text: string) => {
    setError(text);
    setStep('browsing');
  };

  const redemption = selected && {
    prizeToRedeem: item.prize ?? {},
    purchasablePrizeId: item.id,
    selectedPricing: selected,
  };
  const redeem = () =>
    run(async () => {
      if (!redemption) return;
      if (!isComplete) return setStep('asking');
      setStep('redeeming');
      const failure = await redeemPrize(redemption);
      if (failure) fail(failure);
      else succeed();
    });
  // Should the answer to a purchase be lost, the next count tells.
  useEffect(() => void lookAt(redeemedPrizes).catch(() => {}), []);
  const endDoubt = useEffectEvent(() => {
    setError('');
    void fetchPrizes();
  });
  useEffect(() => appStore.sub(latePaymentsAtom, () => endDoubt()), []);

  return {
    points,
    tokens,
    options,
    selected,
    setSelected,
    offer,
    step,
    error,
    isLocked: !!(item.isLockedForUser || listed?.isLockedForUser || wasLastOne),
    hasSelectedCountry: !!user?.hasSelectedCountry,
    press() {
      if (offer?.missingTokens) {
        const unit = texts[offer.missingTokens > 1 ? ServerTextKey.TOKENS : ServerTextKey.TOKEN];
        const extraText = fillText(texts[ServerTextKey.NEED_TOKENS_PURCHASE_TXT], offer.missingTokens, unit);
        navigation.navigate('IAPScreen', { extraText });
        return;
      }
      setError('');
      setStep('confirming');
    },
    redeem,
    close: () => setStep('browsing'),
    sheet: {
      redemption,
      onSuccess: succeed,
      onError: fail,
      onClose: () => setStep('browsing'),
    },
  };
}
