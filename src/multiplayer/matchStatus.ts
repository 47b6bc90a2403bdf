import { MultiplayerMatchStatusLocal } from '@/domain/LocalEnums';
import type { MultiplayerMatchDTO } from '@/domain/records/multiplayer';

const { Unknown, FindingOpponents, Completed, PlayedOnly } = MultiplayerMatchStatusLocal;
type Match = Pick<MultiplayerMatchDTO, 'status'>;

export const isFinished = ({ status }: Match) => status === Completed || status === PlayedOnly;
export const isLookingForOpponent = ({ status }: Match) => status === Unknown || status === FindingOpponents;
