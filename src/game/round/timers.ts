/** How long each of the round's timers runs. */
const LENGTH_MS = {
  initFallback: 2000,
  watchedResult: 3000,
  prepText: 1700,
  askAgain: 1500,
  lostResult: 1000,
  news: 5000,
  resuming: 8000,
  menu: 15_000,
  roundCompleted: 3000,
  opponentResigned: 3000,
  channelLock: 3000,
  puttSound: 350,
  resultSound: 400,
};
type TimerName = keyof typeof LENGTH_MS;

/** At most one timer of each kind. */
export function createTimers() {
  let isOver = false;
  const running = new Map<TimerName, ReturnType<typeof setTimeout>>();

  const clear = (...names: TimerName[]) => {
    for (const name of names) {
      clearTimeout(running.get(name));
      running.delete(name);
    }
  };
  return {
    /** In place of a running one of its kind. */
    start(name: TimerName, onEnd: () => void, lengthMs = LENGTH_MS[name]) {
      clear(name);
      if (isOver) return;
      const timer = setTimeout(() => {
        running.delete(name);
        onEnd();
      }, lengthMs);
      running.set(name, timer);
    },
    clear,
    /** For good: an answer that comes after the screen has gone starts nothing. */
    end() {
      isOver = true;
      clear(...running.keys());
    },
    isRunning: (name: TimerName) => running.has(name),
  };
}
