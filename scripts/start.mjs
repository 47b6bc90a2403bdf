import { spawn } from 'node:child_process';
import { bin, buildWeb, install, root } from './setup.mjs';

// Builds what is missing, then serves client and stand-in backend on one address.
install();
buildWeb();
const standin = spawn(process.execPath, [bin('tsx'), 'standin/main.ts', ...process.argv.slice(2)], {
  cwd: root,
  stdio: 'inherit',
});
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => standin.kill(signal));
standin.on('exit', (code) => process.exit(code ?? 0));
