import type { Setter } from 'jotai';
import { atomWithReset, RESET } from 'jotai/utils';

const resets: ((set: Setter) => void)[] = [];

/** State that belongs to the player: it takes its first value again when another one signs in. */
export function perPlayerAtom<T>(initial: T) {
  const state = atomWithReset<T>(initial);
  resets.push((set) => set(state, RESET));
  return state;
}

export const forgetPlayer = (set: Setter) => {
  for (const reset of resets) reset(set);
};
