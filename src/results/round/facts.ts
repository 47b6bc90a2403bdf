import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { UserDTO } from '@/domain/records/user';
import type { RoundResults } from './FinishedRound';

export type Player = UserDTO | null | undefined;

export const isGuest = (player: Player) => !player?.hasSelectedUsername;

export const ticketsOf = ({ prizes }: RoundResults) =>
  (prizes ?? []).filter(({ prizeAwarded }) => prizeAwarded?.prizeType === PrizeTypeLocal.PrizeDrawTicket);
