import BronzeTrophyIcon from '@/artwork/BronzeTrophyIcon';
import GoldTrophyIcon from '@/artwork/GoldTrophyIcon';
import SilverTrophyIcon from '@/artwork/SilverTrophyIcon';

/** What the first three ranks of a board get in place of their number. */
export const trophies = new Map([
  [1, GoldTrophyIcon],
  [2, SilverTrophyIcon],
  [3, BronzeTrophyIcon],
]);
