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
  groundShadow: '#E57A00',
};

export type MascotColors = typeof MASCOT_COLORS;
