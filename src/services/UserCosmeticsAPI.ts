import type { CosmeticType } from '@/domain/BackendEnums';
import type { UserCosmetic } from '@/domain/records/user';
import { encodeURIString } from '@/domain/utils/text';
import { rest } from './rest';

export const UserCosmeticsAPI = {
  getUserCosmeticsByUserAndTypes: (userId: string, types: CosmeticType[] = []) =>
    rest.list<UserCosmetic>(
      `/user-cosmetics/user/${encodeURIString(userId)}?${types.map((type) => `types=${type}`).join('&')}`,
    ),
};
