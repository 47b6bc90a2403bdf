/*
 * Rewards players for inviting others, using notifications as the record of what is owed. Using a
 * code leaves an unread notification for the inviter, and claiming pays for each unread one and
 * marks it read.
 */
import { randomUUID } from 'node:crypto';
import { NotificationTypeLocal } from '@/domain/LocalEnums';
import { parseNotificationContent } from '@/domain/utils/records';
import { action, Problem, type Routes } from '../server/router';
import { unreadOf } from '../world/people';
import { addTokens } from '../world/wallet';

/**
 * Used both in the offer shown and in the notification, so the promised and the owed amounts
 * agree.
 */
const REFERRAL_REWARD = 25;

export const referralsRoutes: Routes = {
  'GET /user-referrals/get-user-referral-dto': ({ backend, userId }) => ({
    rewardType: 1,
    shareRewardAmount: REFERRAL_REWARD,
    shareUrl: `${backend.baseUrl}/?referralCode=${userId}`,
  }),
  'POST /user-referrals/process-referral-code/:code': ({ backend: { world }, params: { code = '' } }) => {
    // The code is simply the inviter's user id, as placed in the share address.
    if (!world.users[code]) throw new Problem(400, 'This code is not valid.');
    const id = randomUUID();
    const notificationType = NotificationTypeLocal.UserReferralNotification;
    const content = JSON.stringify({ RewardTokens: REFERRAL_REWARD });
    world.notifications[id] = { id, userId: code, notificationType, isRead: false, content };
  },
  'GET /user-referrals/claim-invite-referral-bonus': action(({ backend: { world }, userId }) => {
    const invitations = unreadOf(world, userId, NotificationTypeLocal.UserReferralNotification);
    if (invitations.length === 0) throw new Problem(400, 'There is no bonus to claim.');
    for (const invitation of invitations) {
      // Reading is what settles an invitation, so a second claim finds nothing unread and is
      // refused.
      invitation.isRead = true;
      const content = parseNotificationContent<{ rewardTokens?: unknown }>(invitation.content);
      // Content without a usable number adds 0 tokens instead of spoiling the balance with NaN.
      addTokens(world, userId, Number(content?.rewardTokens) || 0);
    }
    return {};
  }),
};
