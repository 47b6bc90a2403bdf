/*
 * Checks two pure functions of the offer: how many seconds are shown for it, and which title it
 * gets. Both tests run from tables whose rows give the input and the expected result.
 */
import { defaultServerText } from '@/domain/defaultServerText';
import type { RoundContinueOffer } from '@/domain/records/round';
import { secondsToShow } from '../roundContinueOffer';
import { offerTitle } from './offerTitle';

// The columns are the seconds until the end, the default display time and the seconds expected.
// The default is a ceiling: 60 seconds left still show 20. A nearer end shows one less than the
// whole seconds left, 12 giving 11, and a past one stays negative instead of stopping at 0.
test.each([
  ['long before its end', 60, 20, 20],
  ['whose end is just as far', 20, 20, 20],
  ['that ends sooner', 12, 20, 11],
  ['in its last second', 1, 20, 0],
  ['that has ended', -5, 20, -6],
])('an offer %s', (_case, secondsLeft, defaultDisplayTime, shown) => {
  // A fixed moment, also passed to the function, keeps the result independent of the real clock.
  const now = Date.parse('2030-05-01T12:00:00Z');
  // The extra 400 ms point away from zero, so 12 becomes 12.4 seconds and -5 becomes -5.4. The
  // rows thus cover fractions of a second too.
  const expiryDate = new Date(now + secondsLeft * 1000 + 400 * Math.sign(secondsLeft)).toISOString();
  expect(secondsToShow({ continueOffer: { expiryDate }, defaultDisplayTime }, now)).toBe(shown);
});

type Offer = RoundContinueOffer['continueOffer'];
// The expected title also names the case. Some rows set weaker flags as well, such as extendsQueue
// beside isMegaOffer, to prove that the stronger title wins.
test.each<[string, Offer]>([
  ['MEGA OFFER W/FAST LANE!!', { isMegaOffer: true, includesPriorityQueue: true, extendsQueue: true }],
  ['MEGA OFFER!', { isMegaOffer: true, extendsQueue: true }],
  ['Exclusive Spot w/Fast Lane!', { extendsQueue: true, includesPriorityQueue: true }],
  ['Exclusive Spot!', { extendsQueue: true, offerPricingDTO: { nonSalePricingDisplayText: '5' } }],
  ['Special Offer With Fast Lane!', { includesPriorityQueue: true }],
  ['Special Offer!', { offerPricingDTO: { nonSalePricingDisplayText: '5' } }],
  ['Take another swing!', null],
])('%s', (title, continueOffer) => {
  expect(offerTitle({ continueOffer }, defaultServerText)).toBe(title);
});
