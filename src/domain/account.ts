export const USERNAME_LENGTH_MIN = 2;
export const USERNAME_LENGTH_MAX = 20;
export const VERIFICATION_CODE_LENGTH = 6;
export const MAX_USERNAME_CHANGES = 2;

// Token amounts that the texts promise; the backend grants them.
export const REGISTER_USERNAME_REWARD = 50;
export const REGISTER_EMAIL_REWARD = 100;
