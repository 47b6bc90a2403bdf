/*
 * Checks the wording of prizes against the default English texts: the summary after a claim, the
 * caption on a round's results and the caption among all prizes. Each table names a case, the
 * prize and the expected text, and small builders at the top supply prizes that have just the
 * fields a case needs. Several rows fit more than one rule on purpose, to pin down which rule goes
 * first.
 */
import { defaultServerText as texts } from '@/domain/defaultServerText';
import { PrizeFulfillmentTypeLocal, PrizeTypeLocal, UserPrizeSourceLocal } from '@/domain/LocalEnums';
import type { Prize, UserPrizeSourceData } from '@/domain/records/prize';
import { originCaption, resultCaption } from './captions';
import { claimedSummary } from './claimedSummary';
import { pointsPrize } from './pointsPrizes';

const { InstantWinPrize, TournamentPrize, PrizeDrawPrize, LeaderboardPrize } = UserPrizeSourceLocal;
const prize = (prizeAwarded: Prize) => ({ prizeAwarded });
const ticket = prize({ name: '1 Ticket', prizeType: PrizeTypeLocal.PrizeDrawTicket });
const mailed = prize({ name: 'Cap', fulfillmentType: PrizeFulfillmentTypeLocal.Mail });
const badge = prize({ prizeType: PrizeTypeLocal.Badge });
/**
 * One point, so the row is built with the singular word.
 */
const points = pointsPrize(texts, { points: 1, bonusBall: false });

// The patterns are tied to the start of the message, except for the badge, whose sentence comes
// after another. The mailed cap beside points shows that a single delivery decides the message for
// all.
test.each([
  ['one in the mail', [mailed], 'Prize Claimed!', /^Congrats on winning your Cap\./],
  ['one in the mail without a name', [prize({ fulfillmentType: 1 })], 'Prize Claimed!', /^Your prize has/],
  [
    'one of them in the mail',
    [mailed, points],
    'Prizes Claimed!',
    /^Congrats on winning your prizes, our team/,
  ],
  ['tickets only', [ticket, ticket], 'Tickets Earned!', /^Congrats on winning your prize draw tickets/],
  ['tickets and points', [ticket, points], 'Prizes Claimed!', /^Your prizes have been/],
  ['a badge', [badge], 'Prize Claimed!', /enjoy! Go to the Badges screen/],
])('the summary of %s', (_case, prizes, title, message) => {
  expect(claimedSummary(texts, prizes)).toEqual({ title, message: expect.stringMatching(message) });
});

/**
 * Built on the cap, which is neither a ticket nor a points row, so the source and its data alone
 * decide the caption.
 */
const instantWin = (sourceData: UserPrizeSourceData) => ({ ...mailed, source: InstantWinPrize, sourceData });
// Hole 3 appears twice: with multiplier 1 the hole is named, with 2 the bonus ball wins.
test.each([
  ['a ticket', ticket, 5, 'Prize Draw Ticket'],
  ['a hole of several', instantWin({ holeNumber: 3, ballColorBonusMultiplier: 1 }), 5, 'Hole 3'],
  ['the only hole', instantWin({ holeNumber: 1 }), 1, 'Instant Win'],
  ['a ball that multiplies', instantWin({ holeNumber: 3, ballColorBonusMultiplier: 2 }), 5, 'Bonus Ball'],
  ["the round's points", points, 5, 'Earned'],
  ['points of a ball', pointsPrize(texts, { points: 9, bonusBall: true }), 5, 'Bonus Ball'],
])('on the results, the caption of %s', (_case, won, holes, caption) => {
  expect(resultCaption(texts, won, holes)).toBe(caption);
});

/**
 * Noon in UTC, so the calendar day stays the same in time zones less than twelve hours away.
 */
const createdDate = '2024-03-05T12:00:00Z';
// The tournament's start differs from the creation date, which shows which of the two is used. Its
// row also leaves out the points, hence the score of 0, and the last row has no source and keeps
// only the date.
test.each([
  [InstantWinPrize, { holeNumber: 2, courseName: 'Cove' }, 'Hole 2 - Cove \n March 05, 2024'],
  [
    TournamentPrize,
    { leaderboardPosition: 2, courseName: 'Cove', tournamentStartDate: '2024-01-09T12:00:00Z' },
    '2nd Place - Cove \n Score - 0 On January 09, 2024',
  ],
  [PrizeDrawPrize, {}, 'Prize Draw - March 05, 2024'],
  [
    LeaderboardPrize,
    { userLeaderboardPosition: 3, courseName: 'Cove' },
    '3rd Place - Cove On March 05, 2024',
  ],
  [undefined, {}, 'March 05, 2024'],
])('among all prizes, the caption of source %s', (source, sourceData, caption) => {
  // No language is passed, so the English default applies and the word "On" appears instead of a
  // dash.
  expect(originCaption(texts, { ...mailed, source, sourceData, createdDate })).toBe(caption);
});

test('a prize without a date claims none', () => expect(originCaption(texts, mailed)).toBe(''));
