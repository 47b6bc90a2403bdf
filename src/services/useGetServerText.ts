import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { logRefusal } from './logRefusal';
import { ServerTextAPI } from './ServerTextAPI';

const log = new ZbqLogger('GetServerText');

/** Lays the server's texts over the dictionary; what the server lacks keeps its text. Never rejects. */
export async function fetchAllServerText(languageCode?: string | null) {
  const texts = { ...appStore.get(serverTextDictAtom) };
  try {
    const { data } = languageCode
      ? await ServerTextAPI.GetServerTextByLanguageCode(languageCode)
      : await ServerTextAPI.GetServerTextByDeviceLocale();
    const entries = (data ?? []).flatMap((text) =>
      // Anything else would break the page that shows it.
      text?.key && typeof text.value === 'string' && text.value ? [[text.key, text.value]] : [],
    );
    if (entries.length > 0)
      appStore.set(serverTextDictAtom, Object.assign(texts, Object.fromEntries(entries)));
  } catch (error) {
    logRefusal(log, error);
  }
  return texts;
}

const loader = { fetchAllServerText };
export const useGetServerText = () => loader;
