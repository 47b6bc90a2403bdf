import type { TextStyle } from 'react-native';

/** White letters on a sunlit green need an edge of their own. */
export const readableOnGreen = {
  textShadowColor: 'rgba(0,0,0,0.9)',
  textShadowOffset: { width: 1, height: 1 },
  textShadowRadius: 2,
} satisfies TextStyle;
