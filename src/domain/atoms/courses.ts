import { atom } from 'jotai';
import { atomWithReset } from 'jotai/utils';
import type { HoleViewModel, RoundMetaData } from '../records/course';
import type { CoursesLiveStatus } from '../records/hubs';
import type { MediaProviderClientChannel } from '../records/video';
import { perPlayerAtom } from './perPlayerAtom';

/** How many play on each course, by its id, as text: a count, or "max" when it is full. */
export const coursesLiveStatusAtom = atom<CoursesLiveStatus>({});

/** The course last loaded, with its holes below in playing order. */
export const roundMetaDataAtom = perPlayerAtom<RoundMetaData | null>(null);
export const holeViewModelListAtom = perPlayerAtom<HoleViewModel[]>([]);

/** The current hole's live channels, best first. */
export const mediaProviderClientChannelsAtom = atomWithReset<MediaProviderClientChannel[]>([]);
