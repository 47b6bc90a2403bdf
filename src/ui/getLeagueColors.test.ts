import { type ImageColors, imageColors } from '@/platform/imageColors';
import { getLeagueColors, greenLeagueColors } from './getLeagueColors';

const android: ImageColors = {
  platform: 'android',
  average: 'average',
  vibrant: 'vibrant',
  lightVibrant: 'light',
  darkVibrant: 'dark',
  muted: 'muted',
  darkMuted: 'dark muted',
};

test.each([
  [android, ['light', 'light', 'muted', 'dark']],
  [{ ...android, muted: '#000000', darkVibrant: '#000000' }, ['light', 'light', 'vibrant', 'dark muted']],
  [
    {
      platform: 'ios',
      background: 'background',
      primary: 'primary',
      secondary: 'secondary',
      detail: 'detail',
    },
    ['detail', 'secondary', 'primary', 'background'],
  ],
] as const)('a palette from %j', async (colors, palette) => {
  jest.spyOn(imageColors, 'read').mockResolvedValue(colors);
  expect(Object.values((await getLeagueColors('league.png')) ?? {})).toEqual(palette);
});

test('green for a picture that cannot be read, nothing without a picture', async () => {
  jest.spyOn(imageColors, 'read').mockRejectedValue(new Error('no picture'));
  expect(await getLeagueColors('league.png')).toBe(greenLeagueColors);
  expect(await getLeagueColors('')).toBeUndefined();
});
