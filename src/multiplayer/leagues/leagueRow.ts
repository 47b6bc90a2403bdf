const GAP = 1.5;
const HEIGHT = 44;

/** Each line of a league's list is as high as any other: the prize that sticks to the top covers one whole. */
export const leagueRow = { height: HEIGHT, marginVertical: GAP } as const;
export const LEAGUE_ROW_HEIGHT = HEIGHT + 2 * GAP;
