import type { Readable } from 'node:stream';
import { liveStream } from './liveStream';

/** The watch cameras' streams that run now. */
export class WatchStreams {
  private readonly running = new Map<Readable, string>();

  open(camera: string) {
    const stream = liveStream();
    this.running.set(stream, camera);
    stream.once('close', () => this.running.delete(stream));
    return stream;
  }

  /** Breaks off those of a camera, or all; answers how many. */
  drop(camera = '') {
    const dropped = [...this.running].filter(([, one]) => !camera || one === camera);
    for (const [stream] of dropped) stream.destroy();
    return dropped.length;
  }
}
