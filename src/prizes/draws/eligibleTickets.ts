import type { PrizeDrawUserViewAggregate, UserPrizeDrawTicket } from '@/domain/records/prize';

/** The player's tickets that the draw takes, in the order that it prefers. */
export function eligibleTickets(
  tickets: readonly UserPrizeDrawTicket[] | null | undefined,
  draw: PrizeDrawUserViewAggregate | undefined,
) {
  const order = ({ prizeDrawTicketId }: UserPrizeDrawTicket) =>
    draw?.entriesPerTicket?.[prizeDrawTicketId ?? ''] ?? 0;
  return (tickets ?? [])
    .filter(
      ({ prizeDrawTicketId, quantity }) =>
        (quantity ?? 0) > 0 && !!prizeDrawTicketId && draw?.eligibleTickets?.includes(prizeDrawTicketId),
    )
    .sort((a, b) => order(a) - order(b));
}
