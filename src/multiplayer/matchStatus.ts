/*
 * Sorts matches by their status alone. A status on none of these lists is neither over nor
 * searching.
 */
import { MultiplayerMatchStatusLocal } from '@/domain/LocalEnums';
import type { MultiplayerMatchDTO } from '@/domain/records/multiplayer';

const { Unknown, FindingOpponents, Completed, MatchedOnly, PlayedOnly } = MultiplayerMatchStatusLocal;
type Match = Pick<MultiplayerMatchDTO, 'status'>;

export const isFinished = ({ status }: Match) => status === Completed || status === PlayedOnly;
/** Finished, or off before it began. */
export const isOver = (match: Match) => isFinished(match) || match.status === MatchedOnly;
/**
 * The loose == null takes in undefined as well, so a match without a status counts as searching.
 */
export const isLookingForOpponent = ({ status }: Match) =>
  status == null || status === Unknown || status === FindingOpponents;
