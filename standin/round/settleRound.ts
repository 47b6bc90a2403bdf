import { randomUUID } from 'node:crypto';
import {
  ConsecutiveDayRewardRewardTypeEnum,
  NotificationTypeLocal,
  PrizeTypeLocal,
  PuttResultTypeLocal,
  RoundTypeLocal,
  UserPrizeSourceLocal,
} from '@/domain/LocalEnums';
import type { CoursePricingDTO } from '@/domain/records/course';
import type { UserPrizeBox } from '@/domain/records/prize';
import type { Backend } from '../Backend';
import { replayClip } from '../pictures/replayClip';
import { DAY } from '../server/Clock';
import { giveBadges } from '../world/badges';
import { countRound } from '../world/careers';
import { fillBox, prizeBoxOf } from '../world/prizeBoxes';
import { prizeId } from '../world/prizes';
import type { StoredRound } from '../world/World';
import { addTokens, award, notify } from '../world/wallet';

const OFFER_MS = 60_000;
const STREAK_TOKENS = 5;

/** For the day's first round, which makes the streak of days played longer. */
function rewardStreak({ world, clock }: Backend, round: StoredRound, userId: string) {
  addTokens(world, userId, STREAK_TOKENS);
  notify(world, userId, NotificationTypeLocal.DailyPlayStreakIncreased, {
    RoundId: round.id,
    SecondsUntilNextRollover: Math.ceil((DAY - (clock.now() % DAY)) / 1000),
    Reward: { RewardType: ConsecutiveDayRewardRewardTypeEnum.Tokens, AmountToAward: STREAK_TOKENS },
  });
}

const levelBox = (backend: Backend, userId: string): UserPrizeBox => {
  const prizeBox = prizeBoxOf(backend.world.prizes[prizeId('Golden Prize Box')], backend);
  return fillBox({ id: randomUUID(), prizeBox }, userId, backend);
};

type Price = Pick<
  CoursePricingDTO,
  'currencyTypeToBeConsumed' | 'currencyAmountToBeConsumed' | 'playCostDisplayText'
>;

/** Turns a finished round into its results, prizes, replays and the offer to play on. */
export function settleRound(
  backend: Backend,
  round: StoredRound,
  userId: string,
  price: Price | null | undefined = backend.world.courses[round.round?.courseId ?? '']?.coursePricingDTO,
) {
  const { world, clock, baseUrl } = backend;
  const courseNameOf = (holeId: string | null | undefined) =>
    world.courses[world.holes[holeId ?? '']?.courseId ?? '']?.displayName;
  const results = round.results ?? [];
  const points = results.reduce((sum, result) => sum + (result.points ?? 0) + (result.timeBonus ?? 0), 0);
  const makes = results.filter((result) => result.resultType === PuttResultTypeLocal.SwitchTriggered);
  const putts = results.filter((result) => result.resultType !== PuttResultTypeLocal.TimedOut).length;
  const {
    isFirstToday,
    before,
    result: progressionResult,
  } = countRound(world, clock, userId, { putts, holesInOne: makes.length, points });
  if (isFirstToday) rewardStreak(backend, round, userId);
  giveBadges(world, userId);

  for (const { holeId, holeNumber, points: pointsScored } of makes) {
    for (const win of Object.values(world.instantWins)) {
      const isOutOfReach = Date.parse(win.wonUntil?.[userId] ?? '') > clock.now();
      if (win.holeId !== holeId || !win.isAvailable || !win.prizeToAward || isOutOfReach) continue;
      // Tickets can be won in every round, other prizes once a day.
      if (win.prizeToAward.prizeType !== PrizeTypeLocal.PrizeDrawTicket)
        win.wonUntil = { ...win.wonUntil, [userId]: clock.iso(DAY) };
      const sourceData = { courseName: courseNameOf(holeId), holeNumber, pointsScored };
      const prize = award(
        world,
        clock,
        userId,
        win.prizeToAward,
        UserPrizeSourceLocal.InstantWinPrize,
        sourceData,
      );
      prize.roundId = round.id;
    }
  }

  for (const { holeId, holeNumber, resultType } of results) {
    const id = randomUUID();
    const holed = resultType === PuttResultTypeLocal.SwitchTriggered;
    world.replays[id] = {
      id,
      userId,
      roundId: round.id,
      holeId,
      holeNumber,
      name: `${courseNameOf(holeId)} ${holeNumber}`,
      description: holed ? 'Hole in one' : 'Missed putt',
      replayUrl: `${baseUrl}/${replayClip(holeNumber ?? 1, resultType)}`,
      createdDate: clock.iso(),
      isSaved: false,
      hasBeenShared: false,
    };
  }

  world.roundResults[round.id] = {
    roundType: round.round?.roundType ?? RoundTypeLocal.Solo,
    points,
    hasAwardedFirstRoundBonus: false,
    amountAwarded: 0,
    timeToPlaySeconds: Math.round((clock.now() - Date.parse(round.startedDate ?? clock.iso())) / 1000),
    results: results.map((result) => ({
      holeId: result.holeId,
      holeNumber: result.holeNumber,
      scoreValue: result.points,
      timeBonus: result.timeBonus,
      totalScore: (result.points ?? 0) + (result.timeBonus ?? 0),
      ballColorBonus: 0,
    })),
    progressionResult,
    userProgressionAtStart: before,
    prizeBoxesEarned: progressionResult.hasAdvancedLevel ? [levelBox(backend, userId)] : [],
  };

  const regular = price?.currencyAmountToBeConsumed ?? 0;
  const amount = Math.ceil(regular * 0.8);
  const isSale = amount < regular;
  world.continueOffers[round.id] = {
    continueOffer: {
      expiryDate: clock.iso(OFFER_MS),
      isMegaOffer: false,
      includesPriorityQueue: false,
      extendsQueue: true,
      offerPricingDTO: {
        currencyTypeToBeConsumed: price?.currencyTypeToBeConsumed,
        currencyAmountToBeConsumed: amount,
        pricingDisplayText: isSale ? String(amount) : price?.playCostDisplayText,
        nonSalePricingDisplayText: isSale ? String(regular) : '',
      },
    },
    defaultDisplayTime: 20,
  };
}
