import { NativeEventEmitter, NativeModules } from 'react-native';

/** What the phone tells of a socket. Data is base64, and goes on as it came. */
type SocketEvent = { id: number; data: string; connection: { localPort: number }; info: { id: number } };

const { TcpSockets } = NativeModules;
const phone = new NativeEventEmitter(TcpSockets);
let lastId = 0;

/** Waits until a socket is open: Android ends an app that closes one before. */
function opened(name: 'connect' | 'listening', open: (id: number) => void) {
  return new Promise<SocketEvent>((resolve, reject) => {
    const id = ++lastId;
    const hear = (heard: string, settle: (event: SocketEvent) => void) =>
      phone.addListener(heard, (event: SocketEvent) => {
        if (event.id !== id) return;
        for (const subscription of subscriptions) subscription.remove();
        settle(event);
      });
    const subscriptions = [hear(name, resolve), hear('error', reject), hear('close', reject)];
    open(id);
  });
}

/** Leads the first who connects to a port of this phone on to a server, by TLS. */
export async function openTlsRelay(host: string, port: number) {
  const { id: server } = await opened('connect', (id) => {
    TcpSockets.startTLS(id, {});
    // Android opens two at a time, and all others wait.
    TcpSockets.connect(id, host, port, { connectTimeout: 10_000 });
  });
  const { id: door, connection } = await opened('listening', (id) =>
    TcpSockets.listen(id, { host: '127.0.0.1', port: 0 }),
  );

  let visitor: number | undefined;
  let isOpen = true;
  const close = () => {
    if (!isOpen) return;
    isOpen = false;
    for (const subscription of subscriptions) subscription.remove();
    TcpSockets.close(door);
    TcpSockets.destroy(server);
    if (visitor !== undefined) TcpSockets.destroy(visitor);
  };
  const closeWith = ({ id }: SocketEvent) => {
    if (id === server || id === visitor) close();
  };
  const subscriptions = [
    phone.addListener('connection', ({ id, info }: SocketEvent) => {
      if (id !== door) return;
      if (visitor === undefined) visitor = info.id;
      else TcpSockets.destroy(info.id);
    }),
    phone.addListener('data', ({ id, data }: SocketEvent) => {
      if (id === visitor) TcpSockets.write(server, data, 0);
      else if (id === server && visitor !== undefined) TcpSockets.write(visitor, data, 0);
    }),
    ...['end', 'error', 'close'].map((name) => phone.addListener(name, closeWith)),
  ];
  return { port: connection.localPort, close };
}
