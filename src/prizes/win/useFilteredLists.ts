import { useCallback, useRef, useState } from 'react';
import { inTime } from '@/services/inTime';
import type { Filter } from './Filters';

type Lists<Item> = Partial<Record<Filter, readonly Item[]>>;

/** One page's list for each filter, kept while the screen lives. Of several fetches of a list only the newest counts. */
export function useFilteredLists<Item>() {
  const [lists, setLists] = useState<Lists<Item>>({});
  const [running, setRunning] = useState<Partial<Record<Filter, object>>>({});
  const newest = useRef<Partial<Record<Filter, object>>>({});
  const failed = useRef(new Set<Filter>());

  /** Gives the list that is now shown; undefined when a newer fetch has taken over. Rejects when the fetch failed. */
  const fetch = useCallback(async (filter: Filter, load: () => Promise<{ data: Item[] | null }>) => {
    const current = {};
    const isNewest = () => newest.current[filter] === current;
    newest.current[filter] = current;
    setRunning((fetches) => ({ ...fetches, [filter]: current }));
    try {
      const list = (await inTime(load())).data ?? [];
      if (!isNewest()) return undefined;
      failed.current.delete(filter);
      setLists((all) => ({ ...all, [filter]: list }));
      return list;
    } catch (error) {
      if (!isNewest()) return undefined;
      // The player sees an empty page and pulls it to try again, or comes back to it.
      failed.current.add(filter);
      setLists((all) => ({ ...all, [filter]: all[filter] ?? [] }));
      throw error;
    } finally {
      if (isNewest()) setRunning((fetches) => ({ ...fetches, [filter]: undefined }));
    }
  }, []);

  const putFirst = useCallback((filter: Filter, item: Item) => {
    setLists((all) => ({
      ...all,
      [filter]: [item, ...(all[filter] ?? []).filter((other) => other !== item)],
    }));
  }, []);

  return {
    lists,
    isLoading: (filter: Filter) => !!running[filter],
    /** The newest fetch came to nothing: what is shown may be older, or no list at all. */
    hasFailed: (filter: Filter) => failed.current.has(filter),
    fetch,
    putFirst,
  };
}
