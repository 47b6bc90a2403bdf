import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { Skia } from '@shopify/react-native-skia';
import { renderHook } from '@testing-library/react-native';
import { SkiaFontManager } from './canvasFonts';
import { languageOf, localizedFontFamily } from './useLocalizedFontFamily';
import { useMemoizedMatchFont } from './useMemoizedMatchFont';

test.each([
  ['the code as stored', { languageCode: 'zh-Hant', locale: 'en-US' }, 'zh-Hant'],
  ['a blank code counts as none', { languageCode: ' ', locale: 'de-AT' }, 'de'],
  ['a locale with underscores', { locale: 'zh_Hant_TW' }, 'zh'],
  ['a locale without letters', { locale: '123' }, 'en'],
  ['nobody signed in', undefined, 'en'],
])('language of a player: %s', (_case, user, language) => {
  expect(languageOf(user)).toBe(language);
});

test.each([
  ['de', 'LuckiestGuy', 'LuckiestGuy'],
  ['de', 'Coiny-Regular', 'Overpass-Regular'],
  ['ja', 'Overpass-Bold', 'NotoSansCJK-Bold'],
  ['fr', 'LuckiestGuy', 'Overpass-Regular'],
  ['EN', 'LuckiestGuy', 'Overpass-Regular'],
])('in %s, %s is written in %s', (language, wished, family) => {
  expect(localizedFontFamily(language, wished)).toBe(family);
});

test('a canvas font is matched again for another family, and only then', () => {
  const register = (family: string, file: string) => {
    const data = Skia.Data.fromBytes(new Uint8Array(readFileSync(join(__dirname, '../assets/fonts', file))));
    const face = Skia.Typeface.MakeFreeTypeFaceFromData(data);
    if (face) SkiaFontManager.register(family, face);
  };
  register('Overpass-Bold', 'en/Overpass-Bold.otf');
  register('NotoSansCJK-Bold', 'cjk/NotoSansCJK-Bold.otf');

  const { result, rerender } = renderHook(useMemoizedMatchFont, {
    initialProps: { fontFamily: 'Overpass-Bold', fontSize: 20 },
  });
  const latin = result.current;
  expect(latin.getGlyphIDs('達')).toEqual([0]);
  rerender({ fontFamily: 'Overpass-Bold', fontSize: 20 });
  expect(result.current).toBe(latin);
  rerender({ fontFamily: 'NotoSansCJK-Bold', fontSize: 20 });
  expect(result.current.getGlyphIDs('達')).not.toEqual([0]);
});
