import { spawn } from 'node:child_process';
import { bin, install, root } from './setup.mjs';

// The bundler serves the client with fast refresh; its requests go to the stand-in beside it.
const backend = 'http://127.0.0.1:8080';
install();
const children = [
  spawn(process.execPath, [bin('tsx'), 'watch', 'standin/main.ts', '--port', '8080'], {
    cwd: root,
    // Its address leads to the client that was built last: only the bundler's is to be opened.
    stdio: ['ignore', 'ignore', 'inherit'],
  }),
  spawn(process.execPath, [bin('expo'), 'start', '--web', ...process.argv.slice(2)], {
    cwd: root,
    stdio: 'inherit',
    env: {
      ...process.env,
      EXPO_PUBLIC_API_URL: backend,
      EXPO_PUBLIC_STANDIN: '1',
      EXPO_OFFLINE: '1',
      EXPO_NO_TELEMETRY: '1',
    },
  }),
];
const stop = () => {
  for (const child of children) child.kill('SIGTERM');
};
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, stop);
for (const child of children) child.on('exit', stop);
