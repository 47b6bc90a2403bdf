import type { ServerTextDict } from './defaultServerText';
import { ServerTextKey } from './ServerTextKey';
import { fillText } from './serverText';

export const USERNAME_LENGTH_MIN = 2;
export const USERNAME_LENGTH_MAX = 20;
export const VERIFICATION_CODE_LENGTH = 6;
export const MAX_USERNAME_CHANGES = 2;

// Token amounts that the texts promise; the backend grants them.
export const REGISTER_USERNAME_REWARD = 50;
export const REGISTER_EMAIL_REWARD = 100;

/** What is wrong with a name's length; empty for a good one. */
export function usernameLengthError({ length }: string, texts: ServerTextDict) {
  if (length >= USERNAME_LENGTH_MIN && length <= USERNAME_LENGTH_MAX) return '';
  return fillText(texts[ServerTextKey.USERNAME_LENGTH_ERROR], USERNAME_LENGTH_MIN, USERNAME_LENGTH_MAX);
}
