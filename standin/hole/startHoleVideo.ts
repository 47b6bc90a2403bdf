import { type ChildProcess, fork } from 'node:child_process';
import { join } from 'node:path';
import type { HoleVideo, SignallingSeat, StartHoleVideo } from './HoleView';
import type { FilmSettings, FromStudio, ToStudio } from './StudioMessages';

const LOOK_EVERY_MS = 33;
/** A process that ends sooner can't run on this machine at all. */
const USUAL_LIFE_MS = 5_000;

type Camera = { seat: SignallingSeat; lastLook: string; settings: FilmSettings };

/**
 * Seats a computer at each green's channel that somebody watches. Drawing, encoding and the peer connections live in
 * a process of their own, so that neither their load nor a crash of the native stack reaches the hubs.
 */
export const startHoleVideo: StartHoleVideo = (host): HoleVideo => {
  const cameras = new Map<string, Camera>();
  const phonesAt = new Map<string, number>();
  let isStopped = false;
  let studio = openStudio();

  function openStudio(): ChildProcess {
    const openedAt = Date.now();
    const child = fork(join(__dirname, 'studio.ts'), { stdio: ['ignore', 'ignore', 'inherit', 'ipc'] });
    child.on('message', ({ camera, relay }: FromStudio) => {
      const seat = [...cameras.values()].find((one) => one.seat.peerId === camera)?.seat;
      if (relay.kind === 'description') seat?.relaySessionDescription(relay.message);
      else seat?.relayIceCandidate(relay.message);
    });
    child.on('exit', () => {
      if (isStopped) return;
      const channels = [...cameras.keys()];
      channels.forEach(leave);
      if (Date.now() - openedAt < USUAL_LIFE_MS) {
        isStopped = true;
        return console.error('The greens have no live video.');
      }
      studio = openStudio();
      channels.forEach(arrange);
    });
    return child;
  }

  function tell(message: ToStudio) {
    if (studio.connected) studio.send(message);
  }

  function look(channel: string, camera: Camera) {
    const picture = host.look(channel);
    if (!picture) return;
    const now = JSON.stringify(picture);
    if (now === camera.lastLook) return;
    camera.lastLook = now;
    tell({ kind: 'look', camera: camera.seat.peerId, picture });
  }

  function leave(channel: string) {
    const seat = cameras.get(channel)?.seat;
    if (!seat) return;
    seat.close();
    cameras.delete(channel);
    tell({ kind: 'leave', camera: seat.peerId });
  }

  function arrive(channel: string) {
    const seat = host.sit((signal) => tell({ kind: 'signal', camera: seat.peerId, signal }));
    const camera: Camera = { seat, lastLook: '', settings: { stall: false, timeCode: false } };
    cameras.set(channel, camera);
    look(channel, camera);
    seat.join(channel);
    return camera;
  }

  /** A computer sits where somebody watches a green, and stays for those who come back. */
  function arrange(channel: string) {
    if (isStopped) return;
    const phones = phonesAt.get(channel) ?? 0;
    const { simulated, stall, timeCode } = host.settings(channel);
    if (!simulated) return leave(channel);
    const camera = cameras.get(channel) ?? (phones && host.look(channel) ? arrive(channel) : undefined);
    if (!camera) return;
    const { settings } = camera;
    if (settings.stall !== stall || settings.timeCode !== timeCode)
      tell({ kind: 'settings', camera: camera.seat.peerId, stall, timeCode });
    camera.settings = { stall, timeCode };
  }

  const looking = setInterval(() => {
    for (const [channel, camera] of cameras) if (phonesAt.get(channel)) look(channel, camera);
  }, LOOK_EVERY_MS);

  return {
    viewersChanged(channel, phones) {
      if (phonesAt.get(channel) === phones) return;
      phonesAt.set(channel, phones);
      arrange(channel);
    },
    replacePeer(channel) {
      leave(channel);
      arrange(channel);
    },
    settingsChanged: arrange,
    stop() {
      isStopped = true;
      clearInterval(looking);
      for (const channel of [...cameras.keys()]) leave(channel);
      // The native stack does not survive an orderly exit.
      studio.kill('SIGKILL');
    },
  };
};
