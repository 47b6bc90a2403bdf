import { useAtomValue } from 'jotai';
import { useCallback } from 'react';
import { userDataStateAtom } from '@/domain/atoms/user';
import { MY_FONT_FAMILY } from '@/domain/Theme';
import { SupportedFontFamiliesByLanguage } from './SupportedFontFamiliesByLanguage';

export function languageOf(
  user: { languageCode?: string | null; locale?: string | null } | null | undefined,
) {
  if (user?.languageCode?.trim()) return user.languageCode;
  return user?.locale?.match(/[a-z]+/i)?.[0] ?? 'en';
}

export function localizedFontFamily(language: string, family: string) {
  const families = SupportedFontFamiliesByLanguage.get(language);
  if (!families) return MY_FONT_FAMILY;
  return families.supported.includes(family) ? family : families.default;
}

/** Gives `getLocalizedFont`: the wished-for family if the player's language can be written in it, else one that can. */
export function useLocalizedFontFamily() {
  const language = languageOf(useAtomValue(userDataStateAtom)?.user);
  return useCallback((family: string) => localizedFontFamily(language, family), [language]);
}
