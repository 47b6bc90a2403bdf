import type { InventoryDTO, InventoryOptions } from '@/domain/records/prize';
import { encodeURIString } from '@/domain/utils/text';
import { rest } from './rest';

export const InventoryAPI = {
  get: (userId: string, options: InventoryOptions) => {
    const query = [
      `excludeUserPrizeDrawTickets=${options.excludeUserPrizeDrawTickets}`,
      `excludeCourseTickets=${options.excludeCourseTickets}`,
      `excludePrizeBoxes=${options.excludePrizeBoxes}`,
      `excludeBadges=${options.excludeBadges}`,
      `excludeBoosts=${options.excludeBoosts}`,
    ];
    return rest.get<InventoryDTO | null>(`/inventory/${encodeURIString(userId)}?${query.join('&')}`);
  },
};
