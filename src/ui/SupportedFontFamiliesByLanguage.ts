type FontFamilies = { readonly supported: readonly string[]; readonly default: string };

const latin: FontFamilies = {
  supported: ['Overpass-Bold', 'Overpass-ExtraBold', 'Overpass-Regular', 'Equivalent', 'LuckiestGuy'],
  default: 'Overpass-Regular',
};
const cjk: FontFamilies = { supported: ['NotoSansCJK-Bold'], default: 'NotoSansCJK-Bold' };

/** What each language can be written in; languages that stand here not at all use Overpass-Regular. */
export const SupportedFontFamiliesByLanguage: ReadonlyMap<string, FontFamilies> = new Map([
  ['en', latin],
  ['de', latin],
  ['ko', cjk],
  ['ja', cjk],
  ['zh', cjk],
  ['zh-Hans', cjk],
  ['zh-CN', cjk],
  ['zh-SG', cjk],
  ['zh-Hant', cjk],
  ['zh-HK', cjk],
  ['zh-MO', cjk],
  ['zh-TW', cjk],
]);
