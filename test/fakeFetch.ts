export type Reply = { status: number; body?: unknown } | 'lost' | 'held';

/**
 * A backend of prepared replies, for tests in which their order matters: by "METHOD /path", without the query. Other
 * reads find nothing, other requests succeed. A held reply never comes.
 */
export function fakeFetch(replies: Record<string, Reply>) {
  const sent: { call: string; body: unknown }[] = [];
  globalThis.fetch = ((url: string, { method, body }: RequestInit) => {
    const call = `${method} ${new URL(url, 'http://backend').pathname}`;
    sent.push({ call, body: body && JSON.parse(String(body)) });
    const reply = replies[call] ?? { status: method === 'GET' ? 404 : 200 };
    if (reply === 'held') return new Promise(() => {});
    if (reply === 'lost') return Promise.reject(new TypeError('cut off'));
    return Promise.resolve(new Response(JSON.stringify(reply.body ?? null), { status: reply.status }));
  }) as typeof fetch;
  return { sent, count: (call: string) => sent.filter((one) => one.call === call).length };
}
