import { parseArgs } from 'node:util';
import { startHoleVideo } from './hole/startHoleVideo';
import { startStandin } from './startStandin';

function fail(message: string): never {
  console.error(message);
  process.exit(1);
}

function readOptions() {
  try {
    const { values } = parseArgs({
      options: {
        port: { type: 'string', default: '8080' },
        host: { type: 'string', default: '127.0.0.1' },
        client: { type: 'string', default: 'dist/web' },
      },
    });
    // `Number` makes NaN of a word such as `abc`, which the range check in `main` turns down.
    return { ...values, port: Number(values.port) };
  } catch (error) {
    return fail(error instanceof Error ? error.message : String(error));
  }
}

async function main() {
  const options = readOptions();
  // 0 is allowed, which for Node's `listen` means any free port; the `ready` line gives the
  // address.
  if (!Number.isInteger(options.port) || options.port < 0 || options.port > 65535) {
    fail('--port must be a number from 0 to 65535');
  }
  try {
    const standin = await startStandin(options);
    standin.backend.startVideo(startHoleVideo);
    // Not to the output, which tells the address and nothing else.
    standin.backend.sendMail = (address, text) => console.error(`To ${address}: ${text}`);
    const stop = () => void standin.stop().then(() => process.exit(0));
    process.on('SIGTERM', stop);
    process.on('SIGINT', stop);
    console.log(`ready ${standin.url}`);
  } catch (error) {
    const code = error instanceof Error && 'code' in error ? error.code : '';
    // `fail` ends the process, so the general message below isn't printed as well.
    if (code === 'EADDRINUSE') fail(`Port ${options.port} is already in use. Choose another with --port.`);
    fail(`The stand-in backend could not start: ${error instanceof Error ? error.message : error}`);
  }
}

// A test may patch the world into anything; a record that breaks one round must not end the backend.
process.on('uncaughtException', (error) => console.error(error));
void main();
