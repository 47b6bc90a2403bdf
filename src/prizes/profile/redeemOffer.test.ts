import { defaultServerText } from '@/domain/defaultServerText';
import { orderOptions, redeemLabel, redeemOffer } from './redeemOffer';

const balance = { points: 2000, tokens: 3 };

test.each([
  [
    'points suffice, tokens do not matter',
    { pointPrice: 2000, tokenPrice: 50 },
    'Redeem With Points',
    undefined,
  ],
  ['tokens stand in for points', { pointPrice: 3000, tokenPrice: 3 }, 'Redeem With Tokens', undefined],
  ['tokens are missing', { tokenPrice: 5 }, 'Redeem With Tokens', 2],
  ['both are missing', { pointPrice: 3000, tokenPrice: 4 }, 'Redeem With Tokens', 1],
  ['points are missing', { pointPrice: 3250 }, 'Only 1,250 points away, play to win more!', undefined],
  ['there is no price', {}, 'Insufficient funds', undefined],
])('%s', (_case, price, label, missingTokens) => {
  const offer = redeemOffer({ id: 'o', ...price }, balance);
  expect(redeemLabel(defaultServerText, offer)).toBe(label);
  expect(offer.missingTokens).toBe(missingTokens);
  expect(offer.isDisabled).toBe(!label.startsWith('Redeem'));
});

test('options for tokens only come first, then the cheapest', () => {
  const options = [
    { id: 'a', pointPrice: 500 },
    { id: 'b', pointPrice: 100 },
    { id: 'c', tokenPrice: 5 },
  ];
  expect(orderOptions(options).map(({ id }) => id)).toEqual(['c', 'b', 'a']);
});
