import type { SkFont } from '@shopify/react-native-skia';
import { fillRoom, shrinkToRoom } from './fitText';
import { fitLevel } from './levelFit';
import { fitUsername } from './usernameFit';

test.each([
  ['half as wide again as its room', 570, 380, 65, 43],
  ['narrower than its room', 200, 380, 65, 65],
  ['as wide as its room', 380, 380, 65, 65],
  ['no text', 0, 380, 65, 65],
  ['fits, but not at the next whole size', 100, 101, 20.5, 20],
])('a title only shrinks: %s', (_case, width, room, baseSize, size) => {
  expect(shrinkToRoom(width, room, baseSize)).toBe(size);
});

test('a corner text grows into its room, up to its bound, and shrinks by fractions', () => {
  expect(fillRoom(20, 41, 11)).toBe(22);
  expect(fillRoom(20, 41, 11, 14)).toBe(14);
  expect(fillRoom(60, 41, 11)).toBeCloseTo(7.517, 3);
});

test('a level fills half of its hexagon', () => {
  const hexagon = { width: 60, height: 52, borderWidth: 6, hasLVLText: true };
  expect(fitLevel({ ...hexagon, digitsWidth: 15 })).toBeCloseTo(28.2);
  expect(fitLevel({ ...hexagon, digitsWidth: 60 })).toBeCloseTo(15.6);
  expect(fitLevel({ ...hexagon, digitsWidth: 0 })).toBeCloseTo(31.2);
});

describe('a username', () => {
  // Every letter is as wide as high.
  const fontAt = (size: number) =>
    ({
      getGlyphIDs: (text: string) => [...text].map(() => 1),
      getGlyphWidths: (glyphs: number[]) => glyphs.map(() => size),
    }) as unknown as SkFont;
  const name = {
    username: 'fifteen letters',
    width: 400,
    height: 30,
    badge: false,
    paddingRight: 5,
    strokeWidth: 0,
    size: 20,
    fontAt,
  };

  test.each([
    ['keeps its size where it fits', {}, 20, 300 + 4],
    ['shrinks to a whole size', { width: 160 }, 10, 150 + 4],
    ['leaves room for its badge', { width: 300, badge: true }, 17, 255 + 4 + 5],
    ['gets room for its outline', { strokeWidth: 4, size: 18 }, 18, 270 + 8],
    ['gets a little less for a thick outline', { strokeWidth: 6, size: 17 }, 17, 255 + 7.8],
    ['is cut off before it gets too small to read', { width: 95 }, 9, 90 + 4],
  ])('%s', (_case, change, size, canvasWidth) => {
    const fit = fitUsername({ ...name, ...change });
    expect(fit.size).toBe(size);
    expect(fit.canvasWidth).toBeCloseTo(canvasWidth);
  });
});
