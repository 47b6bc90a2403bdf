/** Delays that end together. At a pace below 1 they hurry, for tests. */
export class Timers {
  private readonly running = new Set<NodeJS.Timeout>();

  constructor(private readonly pace: number) {}

  after(ms: number, run: () => void) {
    const timer = setTimeout(() => {
      this.running.delete(timer);
      run();
    }, ms * this.pace);
    this.running.add(timer);
  }

  clear() {
    for (const timer of this.running) clearTimeout(timer);
    this.running.clear();
  }
}
