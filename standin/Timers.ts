import type { Backend } from './Backend';

/** Delays that end together. At a pace below 1 they hurry, for tests. */
export class Timers {
  private readonly running = new Set<NodeJS.Timeout>();

  constructor(private readonly backend: Backend) {}

  after(ms: number, run: () => void) {
    const timer = setTimeout(() => {
      this.running.delete(timer);
      this.backend.figures.change(run);
    }, ms * this.backend.pace);
    this.running.add(timer);
  }

  clear() {
    for (const timer of this.running) clearTimeout(timer);
    this.running.clear();
  }
}
