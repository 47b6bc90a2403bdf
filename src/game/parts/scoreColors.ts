/** Wherever two scores stand side by side. */
export const PLAYER_BLUE = 'rgba(62, 176, 247, 0.8)';
export const OPPONENT_RED = 'rgba(234, 28, 13, 0.8)';
