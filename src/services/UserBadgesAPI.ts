import type { UserBadge } from '@/domain/records/user';
import { rest } from './rest';

export const UserBadgesAPI = { getUserBadges: () => rest.get<UserBadge[] | null>('/user-badges/user') };
