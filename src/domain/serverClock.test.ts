/*
 * Checks the estimate of the backend's time against a phone clock that runs an hour ahead. `ask`
 * plays one request, dated when it is sent, and returns how far the estimate then lags behind the
 * real time.
 */
import { learnServerTime, serverNow } from './serverClock';

const HOUR_MS = 3_600_000;

test('the backend’s time is known whatever the phone says, and never run ahead of', () => {
  let phoneNow = Date.UTC(2030, 0, 1, 13);
  let realNow = phoneNow - HOUR_MS;
  jest.spyOn(Date, 'now').mockImplementation(() => phoneNow);
  const pass = (ms: number) => {
    phoneNow += ms;
    realNow += ms;
  };
  const ask = (travelMs: number, method: 'GET' | 'POST' = 'GET', ageMs = 0) => {
    const askedAt = phoneNow;
    const date = new Date(realNow - ageMs).toUTCString();
    pass(travelMs);
    learnServerTime(date, askedAt, method === 'GET');
    return realNow - serverNow();
  };

  expect(ask(8000)).toBe(8000);
  pass(700);
  // Sent at 8.700 s but dated 8.000, the answer arrives at 8.750: 750 ms behind.
  expect(ask(50)).toBe(750);
  expect(ask(8000)).toBe(750); // a slow answer tells less than is known
  expect(ask(50, 'GET', HOUR_MS)).toBe(750); // so does one from a store
  phoneNow += HOUR_MS; // the player sets the clock
  ask(50, 'POST');
  expect(realNow - serverNow()).toBeGreaterThanOrEqual(0);
  // At most 999 ms cut off the date, plus 50 ms of travel.
  expect(realNow - serverNow()).toBeLessThan(1100);
});
