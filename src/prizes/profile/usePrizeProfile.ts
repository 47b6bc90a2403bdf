import { type NavigationProp, useNavigation } from '@react-navigation/native';
import { useAtomValue } from 'jotai';
import { useMemo, useState } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { purchasablePrizesAtom } from '@/domain/atoms/prizes';
import { userDataStateAtom, userPointsAtom, userTokensAtom } from '@/domain/atoms/user';
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { RouteParams } from '@/domain/NavScreenKeys';
import type { PurchasablePrize } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { fetchUnreadNotifications } from '@/services/useGetUnreadNotif';
import { useLatePayment } from '@/shell/payments';
import { Sounds } from '@/ui/Sounds';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { purchaseOf } from '../claims/useClaim';
import { missingForPrizes } from '../prizeRules';
import { fetchPrizes } from '../shop/useGetPrizes';
import { orderOptions, redeemOffer } from './redeemOffer';

/** These go to the account itself; nothing is sent anywhere. */
const WITHOUT_ADDRESS: readonly unknown[] = [PrizeTypeLocal.Cosmetic, PrizeTypeLocal.Currency];

/** `asking` for what the account lacks, on a sheet of its own; `redeeming` at once otherwise. */
type Step = 'browsing' | 'confirming' | 'asking' | 'redeeming' | 'complete';

export function usePrizeProfile(item: PurchasablePrize) {
  const navigation = useNavigation<NavigationProp<RouteParams>>();
  const texts = useAtomValue(serverTextDictAtom);
  const user = useAtomValue(userDataStateAtom)?.user;
  const points = useAtomValue(userPointsAtom);
  const tokens = useAtomValue(userTokensAtom);
  const listed = useAtomValue(purchasablePrizesAtom).find(({ id }) => id === item.id);
  const { playSound } = useSoundPlayer();

  const options = useMemo(() => orderOptions(item.pricingOptionDisplays), [item]);
  const [selected, setSelected] = useState(options[0]);
  const [step, setStep] = useState<Step>('browsing');
  /** The dialog opened by itself. */
  const [isUncalled, setIsUncalled] = useState(false);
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
  useLatePayment(purchaseOf(item.id, selected?.id), () => {
    setIsUncalled(step === 'browsing');
    succeed();
  });

  return {
    points,
    tokens,
    options,
    selected,
    setSelected,
    offer,
    step,
    isUncalled,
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
      setIsUncalled(false);
      setStep('confirming');
    },
    redeem: () => setStep(isComplete ? 'redeeming' : 'asking'),
    close: () => setStep('browsing'),
    sheet: {
      onSuccess: succeed,
      onError(text: string) {
        setError(text);
        setStep('browsing');
      },
      onClose: () => setStep('browsing'),
    },
  };
}
