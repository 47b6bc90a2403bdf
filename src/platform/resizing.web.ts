// The browser's half of the toolkit scales what it resizes, so that letters are squashed on the way.
export const resizing = undefined;
