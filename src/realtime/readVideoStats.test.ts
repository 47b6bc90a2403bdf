/*
 * Feeds hand-made statistics entries to readVideoStats and checks units and rounding, the figures
 * before any frame has arrived, and the bitrate against an earlier sample.
 */
import { readVideoStats } from './readVideoStats';

const video = { type: 'inbound-rtp', kind: 'video', timestamp: 1000, bytesReceived: 500_000 };

test('figures of a sample, from numbers or texts, with either name of the kind', () => {
  const { stats, report } = readVideoStats([
    {
      type: 'inbound-rtp',
      mediaType: 'video',
      jitterBufferDelay: '1.25',
      jitterBufferEmittedCount: 100,
      totalDecodeTime: 0.3,
      framesDecoded: '100',
      framesPerSecond: 30,
      packetsLost: 5,
      packetsReceived: 50,
    },
    { type: 'inbound-rtp', kind: 'audio', jitterBufferDelay: 900, jitterBufferEmittedCount: 1 },
    { type: 'candidate-pair', currentRoundTripTime: 0.04 },
    { type: 'candidate-pair', currentRoundTripTime: 0 },
  ]);
  // 1.25 s over 100 frames is 12.5 ms, rounded to 13; 0.3 s over 100 is 3 ms; 5 lost to 50
  // received is 0.1. The 0.04 s round trip gives 40 ms, which the later pair with 0 must not
  // erase.
  expect(stats).toMatchObject({
    jitterBufferMs: 13,
    decodeMs: 3,
    frameRateOutput: 30,
    packetLoss: 0.1,
    RTT: 40,
  });
  // The total of 53 is 13 ms of delay plus 40 ms of round trip; the 3 ms of decoding are not in
  // it.
  expect(report).toMatchObject({ clientSDK: 'GoogleWebRtc', framesPerSecond: 30, totalVideoDelayMs: 53 });
  expect(report.candidatePairArray).toHaveLength(2);
});

test('before the first frame nothing is divided by zero', () => {
  const zeros = { jitterBufferDelay: 0, jitterBufferEmittedCount: 0, totalDecodeTime: 0, framesDecoded: 0 };
  const { stats } = readVideoStats([{ ...video, ...zeros, packetsReceived: 0, packetsLost: 0 }]);
  expect({ ...stats }).toEqual({
    jitterBufferMs: -1,
    decodeMs: -1,
    maxDecodeMs: 0,
    renderDelayMs: 0,
    currentDelayMs: -1,
    RTT: -1,
    frameRateOutput: 0,
    packetLoss: 0,
  });
  expect(stats.getTotalLatency()).toBe(-1);
});

// Each baseline is set against the sample above, at 1000 ms with 500,000 bytes. No new bytes or no
// elapsed time gives the number 0, not a text.
test.each([
  ['the first sample has none', undefined, undefined],
  [
    'a quarter of a million bytes in a second',
    { timestamp: 0.001, bytesReceived: 250_000 },
    '2000 kbits/sec',
  ],
  ['nothing new', { timestamp: 0, bytesReceived: 500_000 }, 0],
  ['the same moment again', { timestamp: 1000, bytesReceived: 250_000 }, 0],
])('bitrate: %s', (_case, baseline, bitrate) => {
  expect(readVideoStats([video], baseline).report.bitrate).toBe(bitrate);
});
