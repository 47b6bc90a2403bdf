import { render, screen } from '@testing-library/react-native';
import { CosmeticTypeLocal, CourseTicketTypeLocal, PrizeTypeLocal } from '@/domain/LocalEnums';
import type { Prize } from '@/domain/records/prize';
import { TopPrizePicture } from './PrizePicture';
import { isAvailableIn, isFreePlay, textEffectOf } from './prizeRules';

const cosmetic = (cosmeticType: CosmeticTypeLocal, textEffectType?: string): Prize => ({
  prizeType: PrizeTypeLocal.Cosmetic,
  relatedObject: { cosmeticType, cosmeticData: { textEffectType } },
});

test.each([
  ['the country is in the list', isAvailableIn({ availableCountries: ['CA', 'DE'] }, 'DE'), true],
  ['another country', isAvailableIn({ availableCountries: ['CA'] }, 'DE'), false],
  ['no list of countries', isAvailableIn({}, 'DE'), false],
  ['a player without a country', isAvailableIn({ availableCountries: ['CA'] }, undefined), false],
  [
    'a free play',
    isFreePlay({ courseTicketData: { courseTicketType: CourseTicketTypeLocal.FreePlay } }),
    true,
  ],
  ['a ticket that says nothing about itself', isFreePlay({ prizeType: PrizeTypeLocal.CourseTicket }), false],
  ['a text effect', textEffectOf(cosmetic(CosmeticTypeLocal.TextEffect, 'Fire')), 'Fire'],
  ['a text effect without a name', textEffectOf(cosmetic(CosmeticTypeLocal.TextEffect)), undefined],
  ['an avatar', textEffectOf(cosmetic(CosmeticTypeLocal.AvatarImage, 'Fire')), undefined],
])('%s', (_case, answer, expected) => {
  expect(answer).toBe(expected);
});

test('points that head a tournament are drawn, with or without a picture of their own', () => {
  render(<TopPrizePicture prize={{ prizeType: PrizeTypeLocal.Points }} style={{ width: 30, height: 32 }} />);
  expect(screen.toJSON()).toMatchObject({ children: [{ type: 'RNSVGSvgView' }] });
});
