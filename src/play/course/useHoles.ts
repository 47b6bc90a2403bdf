import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { holeViewModelListAtom, roundMetaDataAtom } from '@/domain/atoms/courses';
import { useScreenFocused } from '@/ui/useScreenFocused';

/** The course's holes and the player's limits on it. The screen keeps them while it slides away from one that clears them. */
export function useHoles() {
  const holes = useAtomValue(holeViewModelListAtom);
  const metaData = useAtomValue(roundMetaDataAtom);
  const isFocused = useScreenFocused();
  const [kept, keep] = useState({ holes, metaData });
  if (isFocused && (kept.holes !== holes || kept.metaData !== metaData)) keep({ holes, metaData });
  return kept;
}
