import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { isStillPlayer } from '@/domain/atoms/isStillPlayer';
import { userIdAtom } from '@/domain/atoms/user';
import { timeout } from '@/domain/utils/timeout';
import { writeAs } from '@/domain/utils/writing';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { device } from '@/platform/device';
import { answerOrder } from './answerOrder';
import { inTime } from './inTime';
import { logRefusal } from './logRefusal';
import { ServerTextAPI } from './ServerTextAPI';

const log = new ZbqLogger('GetServerText');
const FIRST_PAUSE_MS = 2000;
const LONGEST_PAUSE_MS = 60_000;
const begin = answerOrder();
/** A newer wish for texts ends the tries for an older one. */
let lastWish = 0;

async function layTexts(languageCode?: string | null) {
  const isNews = begin();
  const { data } = languageCode
    ? await ServerTextAPI.GetServerTextByLanguageCode(languageCode)
    : await ServerTextAPI.GetServerTextByDeviceLocale();
  const entries = (data ?? []).flatMap((text) =>
    // Anything else would break the page that shows it.
    text?.key && typeof text.value === 'string' && text.value ? [[text.key, text.value]] : [],
  );
  if (!isNews() || entries.length === 0) return;
  writeAs(languageCode || device.locale || 'en');
  appStore.set(serverTextDictAtom, (texts) => ({ ...texts, ...Object.fromEntries(entries) }));
}

/** Lays the server's texts over the dictionary; what the server lacks keeps its text. Never rejects. */
export async function fetchAllServerText(languageCode?: string | null) {
  lastWish += 1;
  await layTexts(languageCode).catch((error) => logRefusal(log, error));
  return appStore.get(serverTextDictAtom);
}

/** The same, tried again and again until the texts are there: without them the whole game would stay English. */
export async function insistOnServerText(languageCode?: string | null) {
  lastWish += 1;
  const wish = lastWish;
  const userId = appStore.get(userIdAtom);
  for (let pauseMs = FIRST_PAUSE_MS; ; pauseMs = Math.min(2 * pauseMs, LONGEST_PAUSE_MS)) {
    try {
      await inTime(layTexts(languageCode));
      return;
    } catch (error) {
      logRefusal(log, error);
    }
    await timeout(pauseMs);
    if (wish !== lastWish || !isStillPlayer(userId)) return;
  }
}

const loader = { fetchAllServerText };
export const useGetServerText = () => loader;
