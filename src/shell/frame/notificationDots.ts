/*
 * Turns the list of notifications into one flag per kind of news, which falls when no unread one
 * of that kind is left.
 */
import { atom } from 'jotai';
import { unreadNotificationsAtom } from '@/domain/atoms/user';
import { NotificationTypeLocal } from '@/domain/LocalEnums';

/**
 * One unread match of any given type is enough. Each call makes a new atom, so it belongs outside
 * of components.
 */
const waitingFor = (...types: NotificationTypeLocal[]) =>
  atom((get) =>
    get(unreadNotificationsAtom).some(
      ({ notificationType, isRead }) => !isRead && types.some((type) => type === notificationType),
    ),
  );

export const hasNewCosmeticsAtom = waitingFor(
  NotificationTypeLocal.NewBadge,
  NotificationTypeLocal.NewCosmetic,
);
export const hasLeagueEndedAtom = waitingFor(NotificationTypeLocal.LeagueEnd);
export const hasReferralRewardAtom = waitingFor(NotificationTypeLocal.UserReferralNotification);
