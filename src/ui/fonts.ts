/** Font files by the family name that text styles use; the text system and the canvas load the same ones. */
export const fonts: Record<string, number> = {
  'Overpass-Regular': require('../assets/fonts/en/Overpass-Regular.otf'),
  'Overpass-Bold': require('../assets/fonts/en/Overpass-Bold.otf'),
  'Overpass-ExtraBold': require('../assets/fonts/en/Overpass-ExtraBold.otf'),
  'Coiny-Regular': require('../assets/fonts/en/Coiny-Regular.ttf'),
  Equivalent: require('../assets/fonts/en/Equivalent.ttf'),
  LuckiestGuy: require('../assets/fonts/en/LuckiestGuy-Regular.ttf'),
  'NotoSansCJK-Bold': require('../assets/fonts/cjk/NotoSansCJK-Bold.otf'),
};
