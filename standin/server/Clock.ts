export class Clock {
  offsetMs = 0;
  private lastStamp = 0;

  now() {
    return Date.now() + this.offsetMs;
  }

  /** The time a while from now, as the wire carries dates. */
  iso(fromNowMs = 0) {
    return new Date(this.now() + fromNowMs).toISOString();
  }

  /** The day as text, which changes at midnight UTC. */
  day(fromNowMs = 0) {
    return this.iso(fromNowMs).slice(0, 10);
  }

  /** The time as ISO text, always later than the stamp before: clients keep the record with the later date. */
  stamp() {
    this.lastStamp = Math.max(this.now(), this.lastStamp + 1);
    return new Date(this.lastStamp).toISOString();
  }

  reset() {
    this.offsetMs = 0;
    this.lastStamp = 0;
  }
}

export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;
