import { LeagueLeaderboardResetTypeLocal, PrizeTypeLocal } from '@/domain/LocalEnums';
import type { LeagueEndNotificationContent } from '@/domain/records/reward';
import type { Notification } from '@/domain/records/social';
import { parseNotificationContent } from '@/domain/utils/records';
import { prizeNameOf } from '../prizeWords';

const { Promoted, StayedTheSame, Demoted } = LeagueLeaderboardResetTypeLocal;

/** A, B & C. */
const enumerate = (names: readonly string[]) =>
  [names.slice(0, -1).join(', '), ...names.slice(-1)].filter(Boolean).join(' & ');

/** What a notification tells of a season. One that cannot be read tells nothing, and still is a report. */
export function seasonReport({ content }: Notification) {
  const told = parseNotificationContent<LeagueEndNotificationContent>(content) ?? {};
  const { leagueMovement: movement, previousScore } = told;
  const prizes = (told.prizesWon ?? []).flatMap(({ prize }) => prize ?? []);
  const isListed = prizes.length > 1 || prizes.some(({ prizeType }) => prizeType === PrizeTypeLocal.PrizeBox);
  const isSkip = told.isLeagueSkip === true;
  return {
    ...told,
    isSkip,
    isPromoted: movement === Promoted,
    isMaintained: movement === StayedTheSame,
    isDemoted: movement === Demoted,
    isAtTop: movement === StayedTheSame && !!told.isFinalLeague,
    /** Placed in a league without having played for it. */
    isChampion: isSkip && typeof previousScore !== 'number',
    /** Set where one picture can't show what was won. */
    prizeNames: isListed ? enumerate(prizes.map((prize) => prizeNameOf(prize) ?? '')) : undefined,
  };
}
export type SeasonReport = ReturnType<typeof seasonReport>;
