import { UserCurrencyTypeLocal } from '@/domain/LocalEnums';
import type { HoleViewModel } from '@/domain/records/course';
import { bestInstantWin, firstStep, isNotificationDue, tokensMissing } from './playFlow';

test.each([
  ['as long as the threshold', '5', 5, false, true],
  ['shorter', '4', 5, false, false],
  ['full', 'max', 5, false, false],
  ['long, but notifications are on', '9', 5, true, false],
  ['long, without a threshold', '9', null, false, false],
])('a queue that is %s', (_queue, count, notificationQueue, enabled, expected) => {
  expect(isNotificationDue({ enabled, notificationQueue }, count)).toBe(expected);
});

test('a weak connection is told before anything else', () => {
  expect(firstStep(true, true)).toBe('Network');
  expect(firstStep(false, true)).toBe('Enable Notifications');
});

test.each([
  [UserCurrencyTypeLocal.Tokens, 3, 2],
  [UserCurrencyTypeLocal.Tokens, 9, 0],
  [UserCurrencyTypeLocal.FreePlays, 0, 0],
])('a price of 5 in currency %s with a balance of %s leaves %s to buy', (currency, balance, missing) => {
  const coursePricingDTO = { currencyTypeToBeConsumed: currency, currencyAmountToBeConsumed: 5 };
  expect(tokensMissing({ id: 'c', coursePricingDTO }, balance)).toBe(missing);
});

test('of the prizes to win now the best is shown, on the first hole that has it', () => {
  const hole = (id: string, pointValue: number | undefined, isAvailable = true): HoleViewModel => ({
    id,
    userInstantWins: [{ id, isAvailable, prizeToAward: { pointValue } }],
    nextAvailableAbsUtc: null,
  });
  const holes = [hole('unknown', undefined), hole('first', 20), hole('second', 20), hole('won', 90, false)];
  expect(bestInstantWin(holes)?.id).toBe('first');
  expect(bestInstantWin([hole('won', 90, false)])).toBeUndefined();
});
