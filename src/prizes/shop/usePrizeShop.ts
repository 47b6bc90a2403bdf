import { type NavigationProp, useFocusEffect, useNavigation } from '@react-navigation/native';
import { useAtomValue } from 'jotai';
import { useCallback, useEffect, useRef, useState } from 'react';
import { purchasablePrizesAtom } from '@/domain/atoms/prizes';
import { userHasSelectedCountryAtom } from '@/domain/atoms/user';
import type { RouteParams } from '@/domain/NavScreenKeys';
import type { PurchasablePrize } from '@/domain/records/prize';
import type { Country } from '@/domain/records/user';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { CountriesAPI } from '@/services/CountriesAPI';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { getUnclaimedPrizes } from '@/services/useGetUnclaimedPrizes';
import { useCommonRootContext } from '@/shell/CommonRootContext';
import { Sounds } from '@/ui/Sounds';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { isAvailableIn } from '../prizeRules';
import { fetchPrizes } from './useGetPrizes';

const log = new ZbqLogger('PrizeShopScreen');

/** The enabled countries; while there are none, `load` asks for them again. */
function useCountries() {
  const [countries, setCountries] = useState<readonly Country[]>([]);
  const load = useCallback(async () => {
    try {
      const { data } = await inTime(CountriesAPI.getCountries());
      if (data) setCountries(data);
    } catch (error) {
      log.error('no countries', errorRecord(error));
    }
  }, []);
  return { countries, load };
}

export function usePrizeShop() {
  const navigation = useNavigation<NavigationProp<RouteParams>>();
  const { clearDeepLinkObj } = useCommonRootContext();
  const { playSound } = useSoundPlayer();
  const hasSelectedCountry = useAtomValue(userHasSelectedCountryAtom);
  const prizes = useAtomValue(purchasablePrizesAtom);
  const { countries, load: loadCountries } = useCountries();
  const [status, setStatus] = useState<'loading' | 'failed' | 'ready'>('loading');
  /** The prize that the player has to choose a country for. */
  const [wanted, setWanted] = useState<PurchasablePrize>();
  const wantedNow = useRef<PurchasablePrize>(undefined);
  const newestLoad = useRef(0);

  const load = useCallback(async (countryCodes?: string[]) => {
    newestLoad.current += 1;
    const mine = newestLoad.current;
    setStatus('loading');
    const received = await fetchPrizes(countryCodes);
    if (mine === newestLoad.current) setStatus(received ? 'ready' : 'failed');
    return received;
  }, []);

  useEffect(() => {
    // A link to the shop ends here.
    clearDeepLinkObj();
    void loadCountries();
    void load();
  }, [clearDeepLinkObj, loadCountries, load]);
  useFocusEffect(
    useCallback(() => {
      void getUnclaimedPrizes();
    }, []),
  );

  const openProfile = useCallback(
    (prize: PurchasablePrize) => navigation.navigate('PrizeProfile', { prize, allCountries: [...countries] }),
    [navigation, countries],
  );
  const ask = useCallback((prize?: PurchasablePrize) => {
    wantedNow.current = prize;
    setWanted(prize);
  }, []);

  return {
    prizes,
    countries,
    status,
    hasSelectedCountry,
    wanted,
    refresh() {
      if (countries.length === 0) void loadCountries();
      void getUnclaimedPrizes();
      void load();
    },
    press: useCallback(
      (prize: PurchasablePrize) => {
        void playSound(Sounds.TabClick);
        if (hasSelectedCountry) openProfile(prize);
        else ask(prize);
      },
      [playSound, hasSelectedCountry, openProfile, ask],
    ),
    closeCountries: () => ask(undefined),
    async showPrizesIn(countryCode: string) {
      const received = await load([countryCode]);
      // The dialog was closed meanwhile, perhaps for another prize.
      if (!wanted || wantedNow.current !== wanted) return;
      ask(undefined);
      const offered = received?.find(({ id }) => id === wanted.id);
      if (offered && isAvailableIn(wanted.prize ?? {}, countryCode) && navigation.isFocused()) {
        openProfile(offered);
      }
    },
    claim() {
      void playSound(Sounds.TabClick);
      navigation.navigate('UnclaimedPrizes');
    },
  };
}
