import { randomUUID } from 'node:crypto';
import { createRequire } from 'node:module';
import { framesPerSecond } from './framesPerSecond.mjs';

const MESSAGES_PER_SECOND = 20;
const GIFTS = 8;
const WARM_UP_MS = 5_000;

/** Frames a second on a lively green: its stream plays, gifts follow each other, and everybody talks at once. */
export async function benchCrowd(world) {
  const require = createRequire(import.meta.url);
  const { signedInAs } = require('../../test/browser/harness.ts');
  const { ChatMessageTypeLocal } = require('../../src/domain/LocalEnums.ts');
  // Whoever still plays a round would be led back to it.
  await world.control('reset', {});
  const { courses, chatGifts, users } = await world.control('state');
  const { id, watchCameras } = Object.values(courses).find(({ hasLiveHost }) => hasLiveHost);
  await world.control('robots', { robotId: watchCameras[0].robotId, auto: false });

  const page = await world.open(`/?screen=WatchLiveScreen&param=${id}`, signedInAs(await world.player()));
  await page.getByPlaceholder('Type Message...').waitFor();

  const [, ...others] = Object.values(users);
  let said = 0;
  const say = (content) => {
    const { id: userId, username, userDisplay } = others[said % others.length];
    said += 1;
    const message = { id: randomUUID(), userId, username, userDisplay, ...content };
    return world.control('push', {
      hub: 'connection',
      method: 'BroadcastChatMessagesV2',
      args: [[message], false],
    });
  };
  const gifts = Object.values(chatGifts);
  for (let gift = 0; gift < GIFTS; gift++) {
    const chatGiftMessage = { ...gifts[gift % gifts.length], stackCount: 1 };
    await say({ messageType: ChatMessageTypeLocal.GiftMsg, chatGiftMessage });
  }
  const talk = setInterval(
    () => void say({ messageType: ChatMessageTypeLocal.RawMsg, rawMessage: `Nice putt number ${said}!` }),
    1000 / MESSAGES_PER_SECOND,
  );
  try {
    // Until the chat is full, so that each message moves another one out.
    await page.waitForTimeout(WARM_UP_MS);
    return { framesPerSecond: await framesPerSecond(page, 10_000) };
  } finally {
    clearInterval(talk);
    await page.context().close();
  }
}
