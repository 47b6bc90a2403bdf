import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { usernameLengthError } from '@/domain/account';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userIdAtom } from '@/domain/atoms/user';
import type { FoundUser } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { UsersAPI } from '@/services/UsersAPI';
import { useOneAtATime } from '@/ui/useOneAtATime';
import { useManageFriend } from './useManageFriend';

const log = new ZbqLogger('usePlayerSearch');

type Search =
  | { status: 'asking'; message: string }
  | { status: 'searching' }
  | { status: 'found'; player: FoundUser; hasFollowFailed?: boolean }
  | { status: 'following' | 'followed'; player: FoundUser };

const start: Search = { status: 'asking', message: '' };

type Options = {
  /** What players are told who look for themselves. */
  refuseOwn: ServerTextKey;
  /** Why another one is not to be found here. */
  refuseOther?: (player: FoundUser) => ServerTextKey | undefined;
  /** After a player was followed. */
  refreshList: () => void;
};

/** From a name to a player, and from there to following them. */
export function usePlayerSearch({ refuseOwn, refuseOther, refreshList }: Options) {
  const texts = useAtomValue(serverTextDictAtom);
  const userId = useAtomValue(userIdAtom);
  const [state, setState] = useState<Search>(start);
  const { addFriend, error: refusal, setError: setRefusal } = useManageFriend();
  const { run } = useOneAtATime();

  const refuse = (key: ServerTextKey): Search => ({ status: 'asking', message: texts[key] });

  const find = async (username: string): Promise<Search> => {
    try {
      const { data: player } = await inTime(UsersAPI.search(username));
      if (!player) return refuse(ServerTextKey.USER_NOT_FOUND);
      const reason = player.id === userId ? refuseOwn : refuseOther?.(player);
      return reason ? refuse(reason) : { status: 'found', player };
    } catch (error) {
      log.error('the search for a player failed', errorRecord(error));
      return refuse(ServerTextKey.USER_NOT_FOUND);
    }
  };

  const search = (username: string) =>
    run(async () => {
      setRefusal('');
      const message = usernameLengthError(username, texts);
      if (message) {
        setState({ status: 'asking', message });
        return;
      }
      setState({ status: 'searching' });
      setState(await find(username));
    });

  const follow = (player: FoundUser) =>
    run(async () => {
      if (!userId || !player.username) return;
      setRefusal('');
      setState({ status: 'following', player });
      const reply = await addFriend(player.id, userId, player.username);
      if (reply?.data) refreshList();
      setState(
        reply?.data ? { status: 'followed', player } : { status: 'found', player, hasFollowFailed: true },
      );
    });

  const reset = () => {
    setRefusal('');
    setState(start);
  };
  return { state, refusal, search, follow, reset };
}
