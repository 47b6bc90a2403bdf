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

/**
 * A moment as the player's language writes it, in local time and with capitals; languages that are not imported above
 * get English names. Empty without a valid date.
 */
export function formatDate(date: string | number | null | undefined, format: string, languageCode: string) {
  const moment = dayjs(date ?? null);
  return moment.isValid() ? capitalizeEachWord(moment.locale(languageCode).format(format)) : '';
}
