/** @jest-environment ./standin/test/nodeEnvironment.js */
import { startStandin } from '../startStandin';
import { ask, connect, signIn, upToDate } from './client';

/**
 * Signs one user in on a fresh standin of its own and returns closures over it. `told` asks over
 * REST with the user's token, while `truth` reads the world directly, so any gap between the two
 * is the delay. The caller has to stop the standin.
 */
async function startWith100Tokens(pace: number) {
  const standin = await startStandin({ pace });
  const { userId, token } = await signIn(standin);
  const { world } = standin.backend;
  const setTokens = (currentTotal: number) =>
    ask(standin, 'PATCH', '/_standin/state', {
      dataStates: { [userId]: { userCurrency: { currentTotal } } },
    });
  await setTokens(100);
  // With a gift that costs 20, the 100 tokens last for exactly five payments.
  const gift = Object.values(world.chatGifts).find(({ tokenCost }) => tokenCost === 20);
  return {
    standin,
    setTokens,
    told: async () =>
      (await ask(standin, 'GET', `/user-data-states/${userId}`, undefined, token)).body.userCurrency
        .currentTotal,
    truth: () => world.dataStates[userId]?.userCurrency?.currentTotal,
    pay20: async () =>
      (await ask(standin, 'POST', '/chat-gifts/purchase', { chatGiftId: gift?.id }, token)).status,
  };
}

test('a payment is told late, though the next one depends on it; what a test changes is told at once', async () => {
  // So slow that nothing catches up meanwhile.
  const { standin, setTokens, told, truth, pay20 } = await startWith100Tokens(10_000);
  // After the first payment the truth is 80 while the answer still says 100; after the fifth it is
  // 0 against 100. The sixth then gets 400, which shows that payments are checked against the
  // truth.
  for (const left of [80, 60, 40, 20, 0]) {
    expect(await pay20()).toBe(200);
    expect([truth(), await told()]).toEqual([left, 100]);
  }
  expect(await pay20()).toBe(400);
  await setTokens(30);
  expect(await told()).toBe(30);
  await standin.stop();
});

test('what is told catches up', async () => {
  const { standin, told, pay20 } = await startWith100Tokens(0.05);
  await pay20();
  await upToDate(standin);
  expect(await told()).toBe(80);
  await standin.stop();
});

test('the ping that measures the line is answered at once, unlike questions and a match’s pings', async () => {
  const standin = await startStandin();
  const { token } = await signIn(standin);
  /** Whether the answer is there by the time the call is through; a late one is sent behind that. */
  async function isPrompt(hubName: string, method: string, answer: string) {
    const hub = connect(standin, hubName, token);
    await hub.start();
    const heard: string[] = [];
    // The push waits one microtask. If the end of the call and the answer arrive together, the
    // order of arrival decides; an immediate push would put a late answer first.
    hub.on(answer, () => void Promise.resolve().then(() => heard.push(answer)));
    await hub.invoke(method).then(() => heard.push(method));
    await hub.stop();
    // An answer that never came before the stop also counts as not prompt.
    return heard[0] === answer;
  }
  const prompt = await Promise.all([
    isPrompt('connection', 'ClientPing', 'BroadcastPing'),
    isPrompt('connection', 'ClientGetProducts', 'BroadcastSuccessfulGetProducts'),
    isPrompt('multiplayer', 'ClientPing', 'BroadcastPing'),
  ]);
  await standin.stop();
  expect(prompt).toEqual([true, false, false]);
});
