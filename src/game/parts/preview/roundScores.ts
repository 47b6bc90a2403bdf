import { RoundTypeLocal } from '@/domain/LocalEnums';
import type { HolePreviewV3Props } from '../../round/viewTypes';

type Results = Pick<
  HolePreviewV3Props,
  'holeViewModelList' | 'singlePlayerHoleResults' | 'multiplayerHoleResults' | 'roundType'
>;

/** The player's score on each hole of the round in order; none for a hole still to be played. */
export function roundScores(
  { holeViewModelList, singlePlayerHoleResults, multiplayerHoleResults, roundType }: Results,
  userId: string | undefined,
) {
  return holeViewModelList.map(({ id }) => {
    if (roundType === RoundTypeLocal.Multiplayer) {
      const result = multiplayerHoleResults.find((one) => one.holeId === id && one.userId === userId);
      return result && (result.score ?? 0);
    }
    const result = singlePlayerHoleResults.find(({ holeId }) => holeId === id);
    return result && (result.points ?? 0) + (result.timeBonus ?? 0);
  });
}
