import { fillRoom } from './fitText';

type Wish = {
  /** Width of the digits at the base size. */
  digitsWidth: number;
  width: number;
  height: number;
  borderWidth: number;
  hasLVLText: boolean;
};

export const levelBaseSize = (height: number) => 0.6 * height;
export const levelCaptionSize = (height: number) => 0.15 * height;

/** Letter size at which a level fills half of its hexagon's width, without growing out of its height. */
export function fitLevel({ digitsWidth, width, height, borderWidth, hasLVLText }: Wish) {
  const cap = 0.9 * (height - 2 * borderWidth) - (hasLVLText ? levelCaptionSize(height) : 0);
  return fillRoom(digitsWidth, 0.5 * width, levelBaseSize(height), cap);
}
