/*
 * Words the line that stands above a prize's name: one function for a round's results, one for the
 * list of unclaimed prizes. Both go through their cases in order and return at the first that
 * fits, so moving a case changes the text of prizes that fit several. Fields of a prize may be
 * absent, and a prize that fits no special case still gets a general caption.
 */
import type { ServerTextDict } from '@/domain/defaultServerText';
import { PrizeTypeLocal, UserPrizeSourceLocal } from '@/domain/LocalEnums';
import type { UserPrize } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { formatDate } from '@/domain/utils/dates';
import { getNumberWithOrdinal } from '@/domain/utils/numbers';
import { capitalizeEachWord } from '@/domain/utils/text';
import { BALL_BONUS_PRIZE, POINTS_PRIZE } from './pointsPrizes';

/** A prize of the backend's, or points that the client lists beside them. */
export type ShownPrize = Partial<UserPrize>;

const { TournamentPrize, InstantWinPrize, PrizeDrawPrize, LeaderboardPrize } = UserPrizeSourceLocal;

/** Won with a ball whose colour multiplies. */
export function isBonusBall({ source, sourceData, prizeAwarded }: ShownPrize) {
  // A missing multiplier counts as 0. For an instant win, 2 makes a bonus ball while 0 and 1 do
  // not. The client's own points row has no source, so it is known by its id.
  const multiplier = sourceData?.ballColorBonusMultiplier ?? 0;
  return (
    prizeAwarded?.id === BALL_BONUS_PRIZE ||
    (source === InstantWinPrize && multiplier > 0 && multiplier !== 1)
  );
}

/** On a round's results: how the prize was won. */
export function resultCaption(texts: ServerTextDict, prize: ShownPrize, totalHoles: number) {
  const { prizeAwarded, source, sourceData } = prize;
  // Tested before the bonus ball, so a ticket is called a ticket even if the ball multiplied.
  if (prizeAwarded?.prizeType === PrizeTypeLocal.PrizeDrawTicket)
    return capitalizeEachWord(texts[ServerTextKey.PRIZE_DRAW_TICKET]);
  if (isBonusBall(prize)) return capitalizeEachWord(texts[ServerTextKey.BONUS_BALL]);
  // With a single hole its number would tell nothing, so hole 1 of 1 falls through to the instant
  // win text.
  if (totalHoles > 1 && source === InstantWinPrize && sourceData?.holeNumber)
    return `${texts[ServerTextKey.HOLE]} ${sourceData.holeNumber}`;
  if (prizeAwarded?.id === POINTS_PRIZE) return texts[ServerTextKey.EARNED];
  return capitalizeEachWord(texts[ServerTextKey.INSTANT_WIN]);
}

/**
 * Tournament prizes carry the day the tournament started, with no fallback to the day the prize
 * was created.
 */
const dateOf = ({ source, sourceData, createdDate }: ShownPrize) =>
  source === TournamentPrize ? sourceData?.tournamentStartDate : createdDate;

/** In the list of all unclaimed prizes: where and when it was won. */
export function originCaption(texts: ServerTextDict, prize: ShownPrize, languageCode = 'en') {
  const { source, sourceData } = prize;
  const date = formatDate(dateOf(prize), 'MMMM DD, YYYY', languageCode);
  // The word also names a switch's position, which only English says the same way.
  const on = languageCode === 'en' ? texts[ServerTextKey.ON] : '-';
  const course = sourceData?.courseName ?? '';
  const place = (position: number) =>
    `${getNumberWithOrdinal(position)} ${texts[ServerTextKey.PLACE]} - ${course}`;

  // Without a hole number an instant win ends up with the bare date, as does a tournament prize
  // without a position below.
  if (source === InstantWinPrize && sourceData?.holeNumber)
    return `${texts[ServerTextKey.HOLE]} ${sourceData.holeNumber} - ${course} \n ${date}`;
  if (source === TournamentPrize && sourceData?.leaderboardPosition) {
    // Missing points are shown as 0.
    const score = `${texts[ServerTextKey.SCORE]} - ${sourceData.pointsScored ?? 0}`;
    return `${place(sourceData.leaderboardPosition)} \n ${score} ${on} ${date}`;
  }
  if (source === PrizeDrawPrize) return `${capitalizeEachWord(texts[ServerTextKey.PRIZE_DRAW])} - ${date}`;
  // Unlike the tournament case, a missing position does not fall through here; it is worded as
  // place 0.
  if (source === LeaderboardPrize) return `${place(sourceData?.userLeaderboardPosition ?? 0)} ${on} ${date}`;
  return date;
}
