import { defaultServerText } from '@/domain/defaultServerText';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { german } from './german';

/**
 * Each language whole: the app keeps the words of the language before wherever the next one has none. That is also
 * why English, which the app has built in, comes along.
 */
export const buildTexts = (): Record<string, Record<string, string>> => ({
  en: { ...defaultServerText },
  de: {
    ...defaultServerText,
    ...Object.fromEntries(
      Object.entries(german).map(([key, text]) => [ServerTextKey[key as keyof typeof german], text]),
    ),
  },
});
