import { waitFor } from '@testing-library/react-native';

/** Waits until nothing is found any more. A failed `expect` would print the element at each look, which takes seconds. */
export const gone = (find: () => unknown) =>
  waitFor(
    () => {
      if (find()) throw new Error('It is still there');
    },
    { timeout: 20_000 },
  );
