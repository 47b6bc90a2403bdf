import type { UserBadge } from '@/domain/records/user';
import { rest } from './rest';

export const UserBadgesAPI = { getUserBadges: () => rest.list<UserBadge>('/user-badges/user') };
