import { useAtomValue } from 'jotai';
import { useMemo } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { capitalizeEachWord } from '@/domain/utils/text';

/** Others move the player in the league while the app is closed. Asked on the league's page only. */
export function useLeaguePrompt(isOnLeague: boolean) {
  const texts = useAtomValue(serverTextDictAtom);
  return useMemo(
    () =>
      isOnLeague
        ? {
            title: capitalizeEachWord(texts[ServerTextKey.ALLOW_NOTIFICATIONS]),
            text: [texts[ServerTextKey.ENABLE_NOTIFICATIONS_LEAGUE]],
            confirmText: texts[ServerTextKey.LET_ME_KNOW],
            denyText: texts[ServerTextKey.DECLINE_NOTIF_TEXT],
          }
        : undefined,
    [isOnLeague, texts],
  );
}
