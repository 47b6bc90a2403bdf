import { Camera } from './Camera';
import type { FromStudio, ToStudio } from './StudioMessages';

/** The process that films all greens; it ends with the backend. */
const cameras = new Map<string, Camera>();

function cameraAt(channel: string) {
  const known = cameras.get(channel);
  if (known) return known;
  const camera = new Camera((relay) => {
    const message: FromStudio = { channel, relay };
    process.send?.(message);
  });
  cameras.set(channel, camera);
  return camera;
}

process.on('message', (message: ToStudio) => {
  const { channel } = message;
  if (message.kind === 'leave') {
    cameras.get(channel)?.close();
    cameras.delete(channel);
  } else if (message.kind === 'look') cameraAt(channel).picture = message.picture;
  else if (message.kind === 'stall') cameraAt(channel).isStalled = message.stall;
  else cameraAt(channel).hear(message.signal);
});

process.on('disconnect', () => process.kill(process.pid, 'SIGKILL'));
// Ctrl+C reaches the whole group; the backend decides when the picture ends.
for (const signal of ['SIGINT', 'SIGTERM'] as const) process.on(signal, () => {});
