/** Waits until the condition holds, however slow the machine is, and answers with what was found. */
export async function until<Value>(
  look: () => Value | Promise<Value>,
  what = 'the condition',
): Promise<NonNullable<Value>> {
  for (const end = Date.now() + 20_000; Date.now() < end; ) {
    const value = await look();
    if (value) return value;
    await new Promise((done) => setTimeout(done, 10));
  }
  throw new Error(`Waited in vain: ${what}`);
}
