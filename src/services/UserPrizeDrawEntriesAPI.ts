import type { RedeemTicketsDTO } from '@/domain/records/prize';
import { rest } from './rest';

export const UserPrizeDrawEntriesAPI = {
  redeemTickets: (body: RedeemTicketsDTO) =>
    rest.post<unknown>('/user-prize-draw-entries/redeem-ticket', body),
};
