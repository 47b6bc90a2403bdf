import { type Atom, useStore } from 'jotai';
import { useState } from 'react';

/** A reader for callbacks: gives the atom's value at the time of the call and never causes a redraw. */
export function useReadAtom<Value>(atom: Atom<Value>): () => Value {
  const store = useStore();
  const [read] = useState(() => () => store.get(atom));
  return read;
}
