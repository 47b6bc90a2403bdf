/*
 * Answers for chat gifts, ready-made messages and bans. A purchase looks up the gift, charges the
 * caller and only then sends it to the group; a ban checks the caller's roles before it touches
 * the other user.
 */
import { UserCurrencyTypeLocal } from '@/domain/LocalEnums';
import { sendGift } from '../crowd/sendGift';
import { record, text } from '../server/input';
import { found, Problem, type Routes } from '../server/router';
import { pay } from '../world/wallet';

export const chatRoutes: Routes = {
  'GET /chat-gifts/active': ({ backend }) =>
    Object.values(backend.world.chatGifts).map(
      ({ animationType: _type, animationUrl: _url, animationPosition: _position, ...gift }) => gift,
    ),
  'POST /chat-gifts/purchase': ({ backend, body, userId }) => {
    const { chatGiftId, chatGroupName } = record(body);
    const gift = backend.world.chatGifts[text(chatGiftId)];
    if (!gift) throw new Problem(400, 'This gift is gone.', 'ChatGiftsController-E409');
    const errorCode = 'ChatGiftsController-E402';
    // A gift without a cost is charged as 0. If this throws, sendGift below is not reached.
    pay(backend.world, userId, UserCurrencyTypeLocal.Tokens, gift.tokenCost ?? 0, errorCode);
    sendGift(backend, text(chatGroupName), userId, gift);
    return {};
  },
  'GET /predefined-chat-messages': ({ backend }) => Object.values(backend.world.predefinedChatMessages),
  'POST /user-chat-ban': ({ backend: { world }, body, userId }) => {
    // An unknown caller counts as having no roles and gets the 403.
    const roles = world.users[userId]?.userRoles ?? [];
    if (!roles.includes('ChatModerator') && !roles.includes('Admin')) {
      throw new Problem(403, 'Only moderators may do this.');
    }
    const { userId: banned, banExpire } = record(body);
    found(world.users[text(banned)], 'user').chatBannedUntil = text(banExpire);
  },
};
