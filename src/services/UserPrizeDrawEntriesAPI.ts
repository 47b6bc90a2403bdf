import type { RedeemTicketsDTO } from '@/domain/records/prize';
import { final } from './final';

export const UserPrizeDrawEntriesAPI = {
  redeemTickets: (body: RedeemTicketsDTO) =>
    final.post<unknown>('/user-prize-draw-entries/redeem-ticket', body),
};
