import { NotificationTypeLocal } from '@/domain/LocalEnums';
import type { Notification } from '@/domain/records/social';

/** Tells of a player who came by an invitation, which is still to be paid. */
export const isInvitation = ({ notificationType, isRead }: Notification) =>
  notificationType === NotificationTypeLocal.UserReferralNotification && !isRead;
