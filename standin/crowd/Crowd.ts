/*
 * Keeps at most one Audience per chat group and forwards putts to it. Only gather creates one, so
 * putts in a group without an audience are silently ignored.
 */
import type { Backend } from '../Backend';
import { courseOfCamera } from '../world/World';
import { Audience } from './Audience';

/** Brings greens to life that somebody watches. */
export class Crowd {
  private readonly audiences = new Map<string, Audience>();

  constructor(private readonly backend: Backend) {}

  /** Somebody with a phone has joined a chat. */
  gather(group: string) {
    // The prefix is dropped for the lookup only, so 'WatchCam:7' looks up '7' while the map keeps
    // the full group name.
    const course = courseOfCamera(this.backend.world, group.replace(/^WatchCam:/, ''));
    if (!course || this.audiences.has(group)) return;
    if (!this.backend.world.courseCrowds[course.id]?.watching) return;
    // The callback removes the entry, after which the same group can gather again.
    const audience = new Audience(this.backend, group, course.id, () => this.audiences.delete(group));
    this.audiences.set(group, audience);
  }

  /** Somebody is about to putt. */
  awaitPutt(group: string) {
    this.audiences.get(group)?.predict();
  }

  seePutt(group: string, playerId: string, isHoled: boolean) {
    this.audiences.get(group)?.comment(playerId, isHoled);
  }

  reset() {
    // A Map iterator tolerates entries being deleted during the loop, should leaving run the
    // callback above.
    for (const audience of this.audiences.values()) audience.leave();
    this.audiences.clear();
  }
}
