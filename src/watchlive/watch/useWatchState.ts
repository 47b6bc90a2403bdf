import { useAtomValue } from 'jotai';
import { selectAtom } from 'jotai/utils';
import { useState } from 'react';
import type { Watch } from './Watch';
import type { WatchLiveState } from './watchLiveReducer';

/** Follows these fields only: a lively chat changes the state many times a second. */
export function useWatchState<Field extends keyof WatchLiveState>(watch: Watch, ...fields: Field[]) {
  const [picked] = useState(() =>
    selectAtom(
      watch.stateAtom,
      (state) =>
        Object.fromEntries(fields.map((field) => [field, state[field]])) as Pick<WatchLiveState, Field>,
      (former, next) => fields.every((field) => Object.is(former[field], next[field])),
    ),
  );
  return useAtomValue(picked);
}
