import { useCallback, useEffect, useRef, useState } from 'react';
import { disableHeaderAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import type { PrizeDrawDisplayDTO, UserPrizeDrawTicket } from '@/domain/records/prize';
import { serverNow } from '@/domain/serverClock';
import { backButton } from '@/platform/backButton';
import { useBars } from '@/shell/bars';

const SHORTEST_DRAW_MS = 5 * 60_000;
const LONGEST_SETUP_MS = 5000;

type Tutorial =
  | { status: 'settingUp' }
  | { status: 'running'; prizeDraw: PrizeDrawDisplayDTO; showPlural: boolean }
  | { status: 'over' };

/** The screen that opened last: one that it replaced leaves the header alone. */
let owner: object | undefined;

type Setting = {
  /** The kind of ticket just won. */
  ticketId: string | null | undefined;
  /** The list of active draws, once it was fetched. */
  activeDraws: readonly PrizeDrawDisplayDTO[] | undefined;
  /** The player's tickets as fetched since the screen opened; none after a failure. */
  tickets: readonly UserPrizeDrawTicket[] | undefined;
  /** The player looks at the active draws. */
  isInPlace: boolean;
  onStart: (prizeDraw: PrizeDrawDisplayDTO) => void;
};

/**
 * Leads the player with a first ticket to a draw that takes it. Header and tab bar are out of use meanwhile, and only
 * then, however it ends.
 */
export function useFirstTicketTutorial({ ticketId, activeDraws, tickets, isInPlace, onStart }: Setting) {
  const [tutorial, setTutorial] = useState<Tutorial>({ status: ticketId ? 'settingUp' : 'over' });
  const end = useCallback(() => setTutorial({ status: 'over' }), []);
  const { status } = tutorial;

  const self = useRef({});
  useEffect(() => {
    const me = self.current;
    owner = me;
    return () => {
      if (owner === me) owner = undefined;
    };
  }, []);
  const isOver = status === 'over';
  useEffect(() => {
    const me = self.current;
    if (owner === me) appStore.set(disableHeaderAtom, !isOver);
    return () => {
      // A screen that goes has just given up its place, unless another had taken it.
      if (!owner || owner === me) appStore.set(disableHeaderAtom, false);
    };
  }, [isOver]);
  useBars({ tabBar: status === 'running' ? false : undefined });

  useEffect(() => {
    if (!isInPlace) end();
  }, [isInPlace, end]);
  useEffect(() => {
    if (status !== 'settingUp' || !activeDraws) return;
    if (!tickets) {
      const timer = setTimeout(end, LONGEST_SETUP_MS);
      return () => clearTimeout(timer);
    }
    const quantity = tickets.find((ticket) => ticket.prizeDrawTicketId === ticketId)?.quantity ?? 0;
    const prizeDraw = activeDraws.find(
      ({ eligibleTickets, endDate }) =>
        eligibleTickets?.includes(ticketId ?? '') &&
        Date.parse(endDate ?? '') > serverNow() + SHORTEST_DRAW_MS,
    );
    if (!prizeDraw || quantity === 0) return end();
    onStart(prizeDraw);
    setTutorial({ status: 'running', prizeDraw, showPlural: quantity > 1 });
  }, [status, ticketId, activeDraws, tickets, onStart, end]);

  useEffect(() => (status === 'running' ? backButton.onPress(() => true) : undefined), [status]);

  return { tutorial, end };
}
