import { setUser } from '@/domain/atoms/player';
import { getParameterFromUrl, pendingDeepLink } from './deepLinks';
import { Retries, refusalOf } from './refusals';

/** How often a device asks when the server answers with these codes, one after the other and then the last. */
function countRequests(...codes: string[]) {
  const retries = new Retries();
  for (let requests = 1; ; requests++) {
    const { retry } = refusalOf(codes[Math.min(requests, codes.length) - 1]);
    if (!retry || !retries.take(retry)) return requests;
  }
}

test.each([
  ['a failed account is tried three times', ['bad-auth-01'], 3],
  ["the server's own trouble twice", ['bad-auth-03'], 2],
  ['an unknown token once', ['bad-auth-04'], 1],
  [
    'and never more than five retries in all',
    Array.from({ length: 20 }, (_, i) => (i % 2 ? 'bad-auth-03' : 'bad-auth-01')),
    6,
  ],
])('%s', (_case, codes, requests) => expect(countRequests(...codes)).toBe(requests));

test.each([
  ['app://x?screen=CourseDetail&param=a', 'param', 'a'],
  ['app://x?screen=CourseDetail&param2=b', 'param', ''],
  ['app://x?param2=b&param=a', 'param2', 'b'],
  ['app://x?param=a&param=b&param=', 'param', 'b'],
  ['app://x?param=', 'param', ''],
  ['app://x?param=a%20b=c', 'param', 'a%20b=c'],
  ['app://param=a', 'param', ''],
  ['app://x?param=a?b=c&d=e', 'param', 'a?b=c'],
])('%s has %s "%s"', (url, key, value) => expect(getParameterFromUrl(url, key)).toBe(value));

test('a link waits for who signed in after it, or was there when it came, and for nobody else', () => {
  const startAs = (id: string) => {
    setUser({ id });
    pendingDeepLink.signedIn(id);
  };
  pendingDeepLink.record('a');
  startAs('ann');
  startAs('ann');
  expect(pendingDeepLink.take()).toBe('a');
  pendingDeepLink.record('b');
  startAs('ben');
  expect(pendingDeepLink.take()).toBe('');
});
