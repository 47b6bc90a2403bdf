import { useAtomValue } from 'jotai';
import { useCallback, useEffect, useRef, useState } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { UserFriend } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';

const log = new ZbqLogger('useRelations');

/** With one collator: phones would build one for every `localeCompare`. */
function sortByName(players: UserFriend[]) {
  const { compare } = new Intl.Collator();
  return [...players].sort((a, b) => compare(a.friendUsername ?? '', b.friendUsername ?? ''));
}

type Fetch = (userId: string) => Promise<{ data: UserFriend[] | null }>;

export function useRelations(fetch: Fetch, userId: string | undefined) {
  const texts = useAtomValue(serverTextDictAtom);
  const [list, setList] = useState<UserFriend[]>([]);
  const [status, setStatus] = useState<'loading' | 'ready' | 'failed'>('loading');
  const newest = useRef(0);

  // A follow reloads while an earlier load may still be under way; only the newest one counts.
  const load = useCallback(
    async (id: string | undefined) => {
      if (!id) return;
      newest.current += 1;
      const mine = newest.current;
      setStatus('loading');
      try {
        const { data } = await inTime(fetch(id));
        if (mine !== newest.current) return;
        setList(sortByName(data ?? []));
        setStatus('ready');
      } catch (error) {
        log.error('a list of players could not be loaded', errorRecord(error));
        if (mine === newest.current) setStatus('failed');
      }
    },
    [fetch],
  );
  useEffect(() => {
    void load(userId);
  }, [load, userId]);

  return {
    list,
    load,
    isLoading: status === 'loading',
    error: status === 'failed' ? texts[ServerTextKey.SOMETHING_WENT_WRONG] : '',
  };
}
