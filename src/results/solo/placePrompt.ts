import type { ServerTextDict } from '@/domain/defaultServerText';
import type { PrizeBand } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { getNumberWithOrdinal } from '@/domain/utils/numbers';
import { capitalizeEachWord } from '@/domain/utils/text';
import type { NotificationPrompt } from '@/shell/NotificationsPermissionModal';

const startOf = ({ startLeaderboardRank }: PrizeBand) => startLeaderboardRank ?? 0;
const widthOf = (band: PrizeBand) => (band.endLeaderboardRank || -1) - startOf(band);

/** What a place wins now: of several prizes the one that the fewest players share. */
export const prizeBandOf = (place: number, bands: readonly PrizeBand[]) =>
  bands
    .filter((band) => startOf(band) <= place && place <= (band.endLeaderboardRank ?? -1))
    .sort((one, other) => widthOf(one) - widthOf(other) || startOf(one) - startOf(other))[0];

export function notificationPromptOf(place: number, band: PrizeBand, texts: ServerTextDict) {
  const ordinal = getNumberWithOrdinal(place);
  const text = fillText(texts[ServerTextKey.NOTIF_DESC_RANK_PRIZE], ordinal, band.prize?.name ?? '');
  return {
    title: capitalizeEachWord(fillText(texts[ServerTextKey.WOW_X_PLACE], ordinal)),
    text: [text],
    confirmText: texts[ServerTextKey.LET_ME_KNOW],
    denyText: texts[ServerTextKey.DECLINE_NOTIF_TEXT],
  } satisfies NotificationPrompt;
}
