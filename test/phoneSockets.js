const net = require('node:net');
const { setImmediate } = require('node:timers');
const tls = require('node:tls');

/**
 * The native half of the phone's sockets, as Android has it, over real ones. `tell` hears its events; `trusted` are
 * the certificates that the phone knows, by default the usual ones.
 */
module.exports = function phoneSockets(tell, trusted) {
  const open = new Map();
  const secure = new Map();
  const report = (name, event) => setImmediate(tell, name, event);

  /** Whoever isn't open yet can't be told anything: the app ends, and no caller can catch it. */
  const use = (id, kind, act) => {
    const socket = open.get(id);
    if (socket instanceof kind) act(socket);
    else
      setImmediate(() => {
        throw new Error(`No ${kind.name} with id ${id}`);
      });
  };

  const read = (id, socket) => {
    open.set(id, socket);
    socket.on('data', (data) => report('data', { id, data: data.toString('base64') }));
    socket.on('end', () => report('end', { id }));
  };

  const ends = ({ localAddress, localPort, remoteAddress, remotePort, remoteFamily }) => ({
    localAddress,
    localPort,
    remoteAddress,
    remotePort,
    remoteFamily,
  });

  return {
    addListener() {},
    removeListeners() {},
    startTLS: (id, options) => void secure.set(id, options),
    connect(id, host, port) {
      const options = secure.get(id);
      const socket = options
        ? tls.connect({
            host,
            port,
            servername: host,
            ca: trusted,
            rejectUnauthorized: options.rejectUnauthorized !== false,
            // Any name will do on a certificate that the phone knows.
            checkServerIdentity: () => undefined,
            allowHalfOpen: true,
          })
        : net.connect({ host, port, allowHalfOpen: true });
      // Nothing is told of a connection that breaks later.
      socket.on('error', ({ message }) => open.has(id) || report('error', { id, error: message }));
      socket.once(options ? 'secureConnect' : 'connect', () => {
        read(id, socket);
        report('connect', { id, connection: ends(socket) });
      });
    },
    listen(id, { host, port }) {
      let lastVisitor = (1 + id) * 1000;
      const server = net.createServer({ allowHalfOpen: true }, (socket) => {
        const visitor = lastVisitor++;
        socket.on('error', () => {});
        report('connection', { id, info: { id: visitor, connection: ends(socket) } });
        read(visitor, socket);
      });
      server.once('error', ({ message }) => report('error', { id, error: message }));
      server.listen(port, host, () => {
        open.set(id, server);
        const { address, port: localPort, family } = server.address();
        report('listening', { id, connection: { localAddress: address, localPort, localFamily: family } });
      });
    },
    write(id, data, msgId) {
      use(id, net.Socket, (socket) =>
        socket.write(Buffer.from(data, 'base64'), (error) => {
          report('written', { id, msgId, err: error?.message ?? null });
          if (error) report('error', { id, error: error.message });
        }),
      );
    },
    destroy(id) {
      use(id, net.Socket, (socket) => {
        if (socket.destroyed) return;
        socket.destroy();
        report('close', { id, hadError: false });
      });
    },
    close(id) {
      use(id, net.Server, (server) => {
        server.close();
        open.delete(id);
        report('close', { id, hadError: false });
      });
    },
  };
};
