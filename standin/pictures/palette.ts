/** A number that stays the same for the same name. */
export const shade = (name: string) =>
  [...name].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 9973, 7);

export const hue = (name: string, saturation = 70, lightness = 58) =>
  `hsl(${(shade(name) * 47) % 360}, ${saturation}%, ${lightness}%)`;
