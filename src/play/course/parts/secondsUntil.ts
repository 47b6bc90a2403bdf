/** Whole seconds until a moment in ms since 1970, as the countdowns take them. */
export const secondsUntil = (moment: number) => Math.max(0, Math.trunc((moment - Date.now()) / 1000));
