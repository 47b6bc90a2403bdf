import { randomBytes } from 'node:crypto';
import { once } from 'node:events';
import { readFileSync } from 'node:fs';
import { type AddressInfo, connect } from 'node:net';
import { join } from 'node:path';
import { createServer } from 'node:tls';
import { act, render, screen, waitFor } from '@testing-library/react-native';
import { DeviceEventEmitter, NativeModules } from 'react-native';
import phoneSockets from '../../test/phoneSockets';
import { until } from '../../test/until';
import { NodePlayerStatusTypes } from './NodePlayerStatusTypes';

jest.setTimeout(60_000);
const patience = { timeout: 20_000 };

jest.mock('expo-libvlc-player', () => ({ LibVlcPlayerView: 'LibVlcPlayerView' }));

const pem = readFileSync(join(__dirname, '../../test/localhost.pem'));
const trusted = [pem];
NativeModules.TcpSockets = phoneSockets(
  (name: string, event: object) => DeviceEventEmitter.emit(name, event),
  trusted,
);
const { LiveStream } = jest.requireActual<typeof import('./LiveStream')>('./LiveStream');

/** Sends back what it gets. */
const server = createServer({ key: pem, cert: pem }, (socket) => socket.on('error', () => {}).pipe(socket));
let address: string;
beforeAll(async () => {
  await once(server.listen(0, '127.0.0.1'), 'listening');
  address = `rtmps://localhost:${(server.address() as AddressInfo).port}/live_1`;
});
afterAll(() => server.close());

test('a secure stream comes to VLC alone, by a port that closes when the server does', async () => {
  const served = once(server, 'secureConnection');
  const stream = render(<LiveStream url={`${address}/camera`} onStatus={() => {}} />);
  const vlc = await waitFor(() => {
    const view = screen.UNSAFE_getByType('LibVlcPlayerView' as never);
    expect(view.props.source).toBeTruthy();
    return view;
  }, patience);
  expect(vlc.props.source).toMatch(/^rtmp:\/\/127\.0\.0\.1:\d+\/live_1\/camera$/);
  expect(vlc.props.options).toContain(`--avio-options={rtmp_tcurl=${address}}`);

  const { port } = new URL(vlc.props.source);
  const visit = () => connect(Number(port), '127.0.0.1');
  const player = visit();
  const asked = randomBytes(100_000);
  player.write(asked);
  const answer: Buffer[] = [];
  player.on('data', (part) => answer.push(part));
  await until(() => Buffer.concat(answer).equals(asked), 'what was asked comes back');
  await once(visit().resume(), 'close');

  const [connection] = await served;
  connection.end();
  await once(player, 'close');
  stream.unmount();
  const [error] = await once(visit(), 'error');
  expect(error.code).toBe('ECONNREFUSED');
});

test('a stream without a picture is still connecting, though VLC buffers at once', async () => {
  const codes: NodePlayerStatusTypes[] = [];
  render(<LiveStream url="rtmp://127.0.0.1/camera" onStatus={(code) => codes.push(code)} />);
  const vlc = await waitFor(() => screen.UNSAFE_getByType('LibVlcPlayerView' as never));
  act(() => vlc.props.onBuffering?.());
  expect(codes).toEqual([NodePlayerStatusTypes.Connecting]);
  act(() => vlc.props.onPlaying());
  expect(codes).toContain(NodePlayerStatusTypes.Buffered_Playing);
});

test('a stream that is left while it opens is closed once it is open', async () => {
  render(<LiveStream url={`${address}/camera`} onStatus={() => {}} />).unmount();
  const [connection] = await once(server, 'secureConnection');
  await until(() => connection.destroyed);
});

test('a server with an unknown certificate is a failed attempt', async () => {
  trusted.length = 0;
  const codes: NodePlayerStatusTypes[] = [];
  render(<LiveStream url={`${address}/camera`} onStatus={(code) => codes.push(code)} />);
  const { Connection_Failed_Reconnecting } = NodePlayerStatusTypes;
  await waitFor(() => expect(codes).toContain(Connection_Failed_Reconnecting), patience);
});
