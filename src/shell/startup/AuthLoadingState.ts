import { type CodeOf, named } from '@/domain/named';

/** What the start-up screen shows. */
export const AuthLoadingState = named({
  LOADING: 0,
  MAINTENANCE: 1,
  OFFLINE: 2,
  FORBIDDEN: 3,
  ROBOT_CONSENT_WARNING: 4,
  BAN_DELETE_SUPPORT: 5,
  ERROR: 6,
  PREVIOUSLY_DELETED: 7,
});
export type AuthLoadingState = CodeOf<typeof AuthLoadingState>;
