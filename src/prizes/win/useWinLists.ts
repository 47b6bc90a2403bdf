/*
 * Holds the data behind the Win tab: draws and tournaments with one list per filter, the player's
 * tickets, and a single error key that all fetches share. Turning to another page or filter runs
 * an effect that fetches the list if it is missing or its newest fetch failed; the returned
 * functions fetch on request. Tickets take their own path and are fetched on mount. Each fetch
 * clears the error key before it starts and sets its own key if it fails.
 */
import { useCallback, useEffect, useEffectEvent, useState } from 'react';
import type { PrizeDrawDisplayDTO, UserPrizeDrawTicket } from '@/domain/records/prize';
import type { Tournament } from '@/domain/records/tournament';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { PrizeDrawsAPI } from '@/services/PrizeDrawsAPI';
import { TournamentsAPI } from '@/services/TournamentsAPI';
import { useInventory } from '@/services/useInventory';
import { type Filter, Filters } from './Filters';
import { lastDays } from './lastDays';
import { useFilteredLists } from './useFilteredLists';

const log = new ZbqLogger('WinScreen');
const DRAW_DAYS = 7;

/** What the Win tab lists. A list is fetched when it is first shown, and again when the player asks for it. */
export function useWinLists(page: 'draws' | 'tournaments', filter: Filter) {
  const { inventory, getInventory } = useInventory();
  const draws = useFilteredLists<PrizeDrawDisplayDTO>();
  const tournaments = useFilteredLists<Tournament>();
  const [daysToShow, setDaysToShow] = useState(DRAW_DAYS);
  const [errorKey, setErrorKey] = useState<ServerTextKey>();
  // Set once and then kept: later fetches of draws do not replace it.
  const [firstDraws, setFirstDraws] = useState<readonly PrizeDrawDisplayDTO[]>();
  const [fetchedTickets, setFetchedTickets] = useState<readonly UserPrizeDrawTicket[]>();

  const fetchTickets = useCallback(async () => {
    setErrorKey(undefined);
    const answer = await getInventory({ onlyPrizeDrawTickets: true });
    // getInventory hands a failure back as an Error value, so this path checks the answer and does
    // not go through `guard`.
    const hasFailed = answer instanceof Error;
    if (hasFailed) setErrorKey(ServerTextKey.ERROR_FETCHING_INVENTORY);
    // Undefined means that no answer has come yet. A failure turns it into an empty list, so a
    // reader can stop waiting, but tickets from an earlier answer are kept.
    setFetchedTickets((before) => (hasFailed ? (before ?? []) : (answer.userPrizeDrawTickets ?? [])));
  }, [getInventory]);
  useEffect(() => void fetchTickets(), [fetchTickets]);

  // Turns a rejection into a log entry and an error key, which is why callers can drop the promise
  // with `void`. A fetch that a newer one has overtaken does not reject, so its failure sets no
  // key.
  const guard = async (fetch: () => Promise<void>, failure: ServerTextKey) => {
    setErrorKey(undefined);
    try {
      await fetch();
    } catch (error) {
      log.warn(errorRecord(error));
      setErrorKey(failure);
    }
  };
  const fetchPrizeDraws = () =>
    guard(async () => {
      const list = await draws.fetch(filter, () =>
        filter === Filters.ActiveNow
          ? PrizeDrawsAPI.getActive()
          : PrizeDrawsAPI.search({ completedOnly: true, ...lastDays(DRAW_DAYS) }),
      );
      // The list is undefined when a newer fetch took over; `firstDraws` then stays open for that
      // one to fill.
      setFirstDraws((first) => first ?? list);
    }, ServerTextKey.PRIZE_DRAWS_RETRIEVING_ERROR);
  const fetchTournaments = (days = daysToShow) =>
    guard(async () => {
      await tournaments.fetch(filter, () =>
        TournamentsAPI.search(
          filter === Filters.ActiveNow
            ? { activeOnly: true, includeLeader: true }
            : { completedOnly: true, includeLeader: true, ...lastDays(days) },
        ),
      );
    }, ServerTextKey.TOURNAMENTS_RETRIEVING_ERROR);

  const shown = page === 'draws' ? draws : tournaments;
  // A running fetch does not count as missing, so the effect starts no second one. A failed first
  // fetch leaves an empty list, which is not missing either; this keeps a failure from setting off
  // fetch after fetch.
  const isMissing = !shown.lists[filter] && !shown.isLoading(filter);
  const fetchWhatLacks = useEffectEvent(() => {
    // A list whose fetch failed is tried again when the player turns back to it.
    if (!isMissing && !shown.hasFailed(filter)) return;
    void (page === 'draws' ? fetchPrizeDraws() : fetchTournaments());
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each list that the player turns to may lack something
  useEffect(() => fetchWhatLacks(), [isMissing, page, filter]);

  return {
    draws,
    tournaments,
    /** The first list of draws that came, whatever its filter. */
    firstDraws,
    tickets: inventory?.userPrizeDrawTickets,
    /** As fetched since the screen opened; none after a failure. */
    fetchedTickets,
    daysToShow,
    errorKey,
    clearError: () => setErrorKey(undefined),
    fetchTickets,
    fetchPrizeDraws,
    fetchTournaments,
    // The days are passed on by hand because `daysToShow` still has its old value in this render's
    // fetchTournaments.
    showDays: (days: number) => {
      setDaysToShow(days);
      void fetchTournaments(days);
    },
  };
}
