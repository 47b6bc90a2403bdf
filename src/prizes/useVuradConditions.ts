import { useAtomValue } from 'jotai';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';

/** What the makers of phones and gift cards want said wherever their cards can be won or bought. */
export const useVuradConditions = () => useAtomValue(serverTextDictAtom)[ServerTextKey.VURAD_CONDITIONS_TXT];
