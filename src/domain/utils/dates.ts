import dayjs from 'dayjs';
import 'dayjs/locale/de';
import 'dayjs/locale/es';
import 'dayjs/locale/fr';
import 'dayjs/locale/it';
import 'dayjs/locale/ja';
import 'dayjs/locale/ko';
import 'dayjs/locale/nl';
import 'dayjs/locale/pt';
import 'dayjs/locale/zh';
import 'dayjs/locale/zh-tw';
import advancedFormat from 'dayjs/plugin/advancedFormat';
import localizedFormat from 'dayjs/plugin/localizedFormat';
import { capitalizeEachWord } from './text';

dayjs.extend(localizedFormat);
// Days as "5th".
dayjs.extend(advancedFormat);

/** A date in a format, with or without its year. */
const DATE = /(MMMM?) D[Do]?(, YYYY)?/;
const YEAR = /(?: \[de\])? ?YYYY[年년]? ?/;

/** An English format in another language's own order. */
function inOrderOf(language: string, format: string) {
  const { LL, LT = '' } = dayjs.Ls[language]?.formats ?? {};
  if (language === 'en' || !LL) return format;
  return format
    .replace(DATE, (_date, month: string, year?: string) =>
      (year ? LL : LL.replace(YEAR, '')).replace('MMMM', month),
    )
    .replace('h:mma', LT);
}

/**
 * A moment as the player's language writes it, in local time and with capitals; the format is the English one.
 * Languages that are not imported above get English dates. Empty without a valid date.
 */
export function formatDate(date: string | number | null | undefined, format: string, languageCode: string) {
  const moment = dayjs(date ?? null);
  if (!moment.isValid()) return '';
  const local = moment.locale(languageCode || 'en');
  return capitalizeEachWord(local.format(inOrderOf(local.locale(), format)));
}
