/** How many frames a second the page draws meanwhile. */
export async function framesPerSecond(page, watchMs = 5_000) {
  const frames = await page.evaluate(
    (duration) =>
      new Promise((done) => {
        const end = performance.now() + duration;
        let count = 0;
        const next = (now) => {
          if (now > end) return done(count);
          count += 1;
          requestAnimationFrame(next);
        };
        requestAnimationFrame(next);
      }),
    watchMs,
  );
  return frames / (watchMs / 1000);
}
