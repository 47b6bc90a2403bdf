/*
 * Dresses up points as a prize, so that they can be listed and captioned like those from the
 * backend.
 */
import type { ServerTextDict } from '@/domain/defaultServerText';
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { Prize } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { buildSettings } from '@/platform/buildSettings';

/** Points shown among the prizes. */
export type PointsRow = { points: number; bonusBall: boolean };

/**
 * The captions tell these rows from other prizes by the two ids, so each must stay distinct from
 * the other and from the backend's ids.
 */
export const POINTS_PRIZE = 'client-points-display';
export const BALL_BONUS_PRIZE = 'client-ball-bonus-display';

/** A prize's card for points that nobody has to claim. */
export const pointsPrize = (
  texts: ServerTextDict,
  { points, bonusBall }: PointsRow,
): { prizeAwarded: Prize } => ({
  prizeAwarded: {
    id: bonusBall ? BALL_BONUS_PRIZE : POINTS_PRIZE,
    name: `${points} ${texts[points === 1 ? ServerTextKey.SINGULAR_POINT : ServerTextKey.POINTS]}`,
    prizeType: PrizeTypeLocal.Points,
    imageUrl: `${buildSettings.assets}/prize_images/points.png`,
  },
});
