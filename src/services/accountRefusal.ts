import { isPlainRefusal } from './rest';

/** Sign-ins fail with these by the server's own trouble, which says nothing about the account. */
export const SERVER_TROUBLE = ['bad-auth-03', 'bad-auth-08', 'bad-auth-10', 'bad-auth-14'];

/** The server turned this account down, and would do so again. Without a code it could not read the request. */
export const isAccountRefusal = (error: unknown) =>
  isPlainRefusal(error) && !!error.body.errorCode && !SERVER_TROUBLE.includes(error.body.errorCode);
