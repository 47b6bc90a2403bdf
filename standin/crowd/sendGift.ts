import { ChatMessageTypeLocal } from '@/domain/LocalEnums';
import type { Backend } from '../Backend';
import { say } from '../hubs/chat';
import type { StoredGift } from '../world/community';

/** Shows a gift in the chat, and over the picture of everybody who watches. */
export function sendGift(backend: Backend, group: string, userId: string, gift: StoredGift | undefined) {
  if (!gift) return;
  const { id, giftName, imgUrl, animationType, animationUrl, animationPosition } = gift;
  say(backend, group, userId, {
    messageType: ChatMessageTypeLocal.GiftMsg,
    chatGiftMessage: {
      id,
      giftName: giftName ?? '',
      imgUrl: imgUrl ?? '',
      animationType,
      animationUrl,
      animationPosition,
      stackCount: 1,
    },
  });
}
