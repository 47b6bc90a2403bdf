import type { PrizeDrawDisplayDTO } from '@/domain/records/prize';

/** By rank: an object lists keys that are whole numbers in ascending order. */
export const winnersOf = ({ winningRanksAndUsersDict }: PrizeDrawDisplayDTO) =>
  Object.values(winningRanksAndUsersDict ?? {});
