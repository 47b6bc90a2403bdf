import { Camera } from './Camera';
import type { FromStudio, ToStudio } from './StudioMessages';

/** The process that films all greens; it ends with the backend. */
const cameras = new Map<string, Camera>();

function cameraOf(id: string) {
  const known = cameras.get(id);
  if (known) return known;
  const camera = new Camera((relay) => {
    const message: FromStudio = { camera: id, relay };
    process.send?.(message);
  });
  cameras.set(id, camera);
  return camera;
}

process.on('message', (message: ToStudio) => {
  const { camera: id } = message;
  if (message.kind === 'leave') {
    cameras.get(id)?.close();
    cameras.delete(id);
  } else if (message.kind === 'look') cameraOf(id).picture = message.picture;
  else if (message.kind === 'settings') cameraOf(id).settings = message;
  else cameraOf(id).hear(message.signal);
});

process.on('disconnect', () => process.kill(process.pid, 'SIGKILL'));
// Ctrl+C reaches the whole group; the backend decides when the picture ends.
for (const signal of ['SIGINT', 'SIGTERM'] as const) process.on(signal, () => {});
