import {
  ChatGiftAnimationPositionLocal,
  ChatGiftAnimationTypeLocal,
  ChatMessageTypeLocal,
  UserCurrencyTypeLocal,
} from '@/domain/LocalEnums';
import { say } from '../hubs/chat';
import { record, text } from '../server/input';
import { found, Problem, type Routes } from '../server/router';
import { pay } from '../world/wallet';

export const chatRoutes: Routes = {
  'GET /chat-gifts/active': ({ backend }) => Object.values(backend.world.chatGifts),
  'POST /chat-gifts/purchase': ({ backend, body, userId }) => {
    const { chatGiftId, chatGroupName } = record(body);
    const gift = backend.world.chatGifts[text(chatGiftId)];
    if (!gift) throw new Problem(400, 'This gift is gone.', 'ChatGiftsController-E409');
    const { id, giftName, imgUrl, tokenCost } = gift;
    pay(backend.world, userId, UserCurrencyTypeLocal.Tokens, tokenCost ?? 0, 'ChatGiftsController-E402');
    say(backend, text(chatGroupName), userId, {
      messageType: ChatMessageTypeLocal.GiftMsg,
      chatGiftMessage: {
        id,
        giftName: giftName ?? '',
        imgUrl: imgUrl ?? '',
        animationType: ChatGiftAnimationTypeLocal.GenericA,
        animationUrl: '',
        animationPosition: ChatGiftAnimationPositionLocal.Random,
        stackCount: 1,
      },
    });
    return {};
  },
  'GET /predefined-chat-messages': ({ backend }) => Object.values(backend.world.predefinedChatMessages),
  'POST /user-chat-ban': ({ backend: { world }, body, userId }) => {
    const roles = world.users[userId]?.userRoles ?? [];
    if (!roles.includes('ChatModerator') && !roles.includes('Admin')) {
      throw new Problem(403, 'Only moderators may do this.');
    }
    const { userId: banned, banExpire } = record(body);
    found(world.users[text(banned)], 'user').chatBannedUntil = text(banExpire);
  },
};
