import { atom } from 'jotai';
import { atomWithReset } from 'jotai/utils';
import type { LoadedSound } from '@/platform/sound';
import { defaultServerText } from '../defaultServerText';
import { EndpointConfig } from '../EndpointConfig';
import type { AppConfig, IceServer } from '../records/appConfig';
import { perPlayerAtom } from './perPlayerAtom';

export const appConfigAtom = atom<AppConfig | undefined>(undefined);

/** Whether to offer rewarded advertisements. */
export const useMASAtom = atom((get) => get(appConfigAtom)?.useMAS ?? false);

export const iceServersAtom = atom<IceServer[]>(EndpointConfig.ICE_SERVERS);

/** Every text on screen, by wire key. */
export const serverTextDictAtom = atomWithReset(defaultServerText);

export const isAppNavigatorReadyAtom = atom(false);

/** While Android takes a picture of the screen, in which canvases would lie over everything. */
export const isPicturedAtom = atom(false);

/** While true, the header's buttons do nothing. */
export const disableHeaderAtom = perPlayerAtom(false);

/** The one music track that is loaded, whichever screen started it. */
export type BackgroundMusic = { id: string; sound: LoadedSound };
export const backgroundMusicAtom = atom<BackgroundMusic | undefined>(undefined);
