import { NodePlayerStatusTypes as Code } from '@/platform/NodePlayerStatusTypes';
import { nextFeed } from './feed';

const start = { initialized: false, connected: false, message: 'Connecting..' };
const playing = { initialized: true, connected: true, message: '' };
const lost = { initialized: true, connected: false, message: 'Waiting' };

test.each([
  ['the first try keeps the first words', start, Code.Connecting, start],
  ['so does a first try that fails', start, Code.Connection_Failed_Reconnecting, start],
  ['the first picture takes them away', start, Code.Buffered_Playing, playing],
  ['an empty buffer counts as lost', playing, Code.Buffer_Empty, lost],
  ['a further failure changes nothing', lost, Code.Reconnect_Started, lost],
  ['the picture comes back', lost, Code.Buffering, { ...lost, connected: true }],
])('%s', (_case, feed, code, next) => {
  expect(nextFeed(feed, code, 'Waiting')).toEqual(next);
});
