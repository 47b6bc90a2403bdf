/** The paint of the character. Pictures share it, some with a softer outline. */
export const MASCOT_COLORS = {
  outline: '#000001',
  ball: '#FAFAFC',
  ballShade: '#BDBDBD',
  limb: '#282828',
  limbShade: '#060808',
  face: '#060808',
  tongue: '#F05F60',
  glove: '#FFFFFF',
  gloveShade: '#DDDDDD',
  shoe: '#936A2C',
  /** On any ground. */
  groundShadow: 'rgba(0, 0, 0, 0.1)',
};

export type MascotColors = typeof MASCOT_COLORS;

/** The same character in a lighter key, for pictures that stand on dark or busy grounds. */
export const SOFT_MASCOT_COLORS: MascotColors = {
  ...MASCOT_COLORS,
  outline: '#191919',
  ball: '#fafafa',
  ballShade: '#bdbdbd',
  limb: '#3a3a3a',
  limbShade: '#282828',
  face: '#282828',
  tongue: '#fa6363',
  glove: '#fff',
  gloveShade: '#dedede',
  shoe: '#946e3a',
};
