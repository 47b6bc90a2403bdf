import { PuttResultTypeLocal } from '@/domain/LocalEnums';

/** As many as a match has; courses have fewer. */
export const MOST_HOLES = 4;

const PUTTS: Partial<Record<number, string>> = {
  [PuttResultTypeLocal.SwitchTriggered]: 'holed',
  [PuttResultTypeLocal.Miss]: 'missed',
  [PuttResultTypeLocal.OutOfBounds]: 'off-green',
};

/** The film of how it ended at the hole of that number. */
export const replayClip = (holeNumber: number, result: number | null | undefined) =>
  `clips/${PUTTS[result ?? PuttResultTypeLocal.Unknown] ?? 'no-putt'}-${holeNumber}.mp4`;
