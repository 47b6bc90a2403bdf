import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

export type KeepAwake = {
  /** The screen stays on until the returned function is called, by every holder. */
  hold(): () => void;
};

let holders = 0;

export const keepAwake: KeepAwake = {
  hold() {
    holders += 1;
    const tag = `holder-${holders}`;
    // A screen that dims all the same is no reason to stop a round.
    activateKeepAwakeAsync(tag).catch(() => {});
    return () => void deactivateKeepAwake(tag).catch(() => {});
  },
};
