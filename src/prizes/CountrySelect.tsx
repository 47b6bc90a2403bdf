import { useAtomValue } from 'jotai';
import { useEffect, useEffectEvent, useState } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { Country } from '@/domain/records/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { capitalizeEachWord } from '@/domain/utils/text';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { device } from '@/platform/device';
import { CountriesAPI } from '@/services/CountriesAPI';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { SelectDropDown } from '@/ui/SelectDropDown';

const log = new ZbqLogger('CountrySelect');

type Props = {
  dropdownHeight?: number;
  onCountryChange: (countryCode: string) => void;
  onError?: (text: string) => void;
};

/** The phone's own country first, then the United States, then all others as they came. */
export function orderCountries(countries: readonly Country[], region: string) {
  const rank = ({ countryCode }: Country) => (countryCode === region ? 0 : countryCode === 'US' ? 1 : 2);
  return [...countries].sort((a, b) => rank(a) - rank(b));
}

export function CountrySelect({ dropdownHeight, onCountryChange, onError }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const [countries, setCountries] = useState<Country[]>([]);

  const fail = useEffectEvent((error: unknown) => {
    log.error(errorRecord(error));
    onError?.(texts[ServerTextKey.GET_COUNTRY_ERROR]);
  });
  useEffect(() => {
    let wanted = true;
    inTime(CountriesAPI.getCountries()).then(
      ({ data }) => wanted && setCountries(orderCountries(data ?? [], device.region)),
      (error) => wanted && fail(error),
    );
    return () => {
      wanted = false;
    };
  }, []);

  const items = countries.map(({ countryCode, countryName, countryFlagEmoji }) => ({
    label: [countryFlagEmoji, countryName].filter(Boolean).join(' '),
    value: countryCode ?? '',
  }));
  return (
    <SelectDropDown
      data={items}
      onChange={onCountryChange}
      labelText={capitalizeEachWord(texts[ServerTextKey.SELECT_COUNTRY])}
      placeHolderText={`${texts[ServerTextKey.SEARCH]}...`}
      dropdownHeight={dropdownHeight}
    />
  );
}
