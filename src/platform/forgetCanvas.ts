/** Told with the number of a canvas that has gone. Phones forget it by themselves. */
export const forgetCanvas: (canvas: number | undefined) => void = () => {};
