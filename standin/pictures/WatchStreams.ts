import type { Readable } from 'node:stream';
import type { GreenPicture } from '../hole/HoleView';
import { isHoled } from '../hole/rollingBall';
import { liveStream } from './liveStream';

/** The watch cameras' streams that run now. */
export class WatchStreams {
  private readonly running = new Map<Readable, string>();

  /** Shows each putt on its green that is struck from now on. */
  open(camera: string, look: () => GreenPicture | undefined) {
    let shown = look()?.putt;
    const stream = liveStream(() => {
      const green = look();
      if (!green?.putt || green.putt === shown) return 'aiming';
      shown = green.putt;
      return isHoled(green) ? 'holed' : 'missed';
    });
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
