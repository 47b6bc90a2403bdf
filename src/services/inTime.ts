/** Phones set no limit of their own to how long an answer may take. */
export const LONGEST_WAIT_MS = 30_000;

/** Fails when the answer takes too long, so that the player gets the screen back. */
export async function inTime<T>(work: Promise<T>, limitMs = LONGEST_WAIT_MS): Promise<T> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const late = new Promise<never>((_resolve, reject) => {
    timer = setTimeout(() => reject(new Error('No answer came in time')), limitMs);
  });
  try {
    return await Promise.race([work, late]);
  } finally {
    clearTimeout(timer);
  }
}
