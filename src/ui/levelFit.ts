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
  const half = 0.5 * width;
  const baseSize = levelBaseSize(height);
  if (digitsWidth === half || digitsWidth === 0) return baseSize;
  if (digitsWidth > half) return Math.fround((half / digitsWidth) * baseSize);
  const cap = 0.9 * (height - 2 * borderWidth) - (hasLVLText ? levelCaptionSize(height) : 0);
  return Math.min(Math.floor((half * baseSize) / digitsWidth), cap);
}
