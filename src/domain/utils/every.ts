/** A `setInterval` that keeps time: a phone's comes up to a frame late, and counts the next from there. */
export function every(ms: number, then: () => void) {
  let due = performance.now() + ms;
  let timer = setTimeout(function tick() {
    const now = performance.now();
    due = Math.max(due + ms, now);
    timer = setTimeout(tick, due - now);
    then();
  }, ms);
  return () => clearTimeout(timer);
}
