/*
 * Brings a user in by one of three ways: as a new guest, by a stored user token, or by a code sent
 * by mail. Each way first settles who the user is and then ends in signIn, which refuses banned or
 * deleted accounts and hands out the tokens. What goes back about the user passes through
 * publicUser.
 */
import { randomUUID } from 'node:crypto';
import type { Backend } from '../Backend';
import { record, text } from '../server/input';
import { found, open, Problem, type Routes } from '../server/router';
import { countSignIn } from '../world/careers';
import { addGuest } from '../world/players';
import type { StoredUser } from '../world/World';
import { dataStateOf } from '../world/wallet';

export const LOGIN_CODE = '123456';

export const sendCode = (backend: Backend, address: string) =>
  backend.sendMail(address, `Your code is ${LOGIN_CODE}.`);

/** The user as others may see it: without what signs the user in. */
export function publicUser({
  userToken: _userToken,
  isBanned: _isBanned,
  isDeleted: _isDeleted,
  chatBannedUntil: _chatBannedUntil,
  ...user
}: StoredUser) {
  // A field added to StoredUser goes out to others unless it is also taken away above.
  return user;
}

function signIn(backend: Backend, user: StoredUser, isFirstOpen: boolean) {
  // Both refusals come first, so a refused sign-in gets no token and isn't counted.
  if (user.isBanned) throw new Problem(400, 'This account may not sign in.', 'bad-auth-13');
  if (user.isDeleted) throw new Problem(400, 'This account was deleted.', 'bad-auth-16');
  // A user token once given is kept, so signing in on a second device doesn't make the first one's
  // token unknown.
  user.userToken ||= randomUUID();
  countSignIn(backend.world, backend.clock, user.id);
  const auth = { ...backend.tokens.issue(user.id), userToken: user.userToken };
  return { user: publicUser(user), auth, isFirstOpen };
}

function userByEmail(backend: Backend, body: unknown) {
  const address = text(record(body).emailAddress).trim().toLowerCase();
  const user = Object.values(backend.world.users).find(
    (one) => address && one.email?.toLowerCase() === address,
  );
  if (!user) throw new Problem(400, 'There is no account with this e-mail address.');
  return user;
}

export const sessionRoutes: Routes = {
  'POST /auth/v2': open(({ backend, body }) => {
    const { device, userId, userToken } = record(body);
    const { world } = backend;
    if (!userId && !userToken) {
      return signIn(backend, addGuest(world, backend, randomUUID(), record(device)), true);
    }
    if (!userId) throw new Problem(400, 'The user id is missing.', 'bad-auth-02');
    // Without the check on userToken, an undefined token would match the first user who has none
    // yet.
    const owner = Object.values(world.users).find((user) => userToken && user.userToken === userToken);
    if (!owner) throw new Problem(400, 'The user token is unknown.', 'bad-auth-04');
    // Searching by token first lets an unknown token be told apart from one that belongs to
    // somebody else.
    if (owner.id !== userId) throw new Problem(400, 'The user token belongs to another user.', 'bad-auth-05');
    return signIn(backend, owner, false);
  }),
  'POST /auth/send-code': open(({ backend, body }) => {
    sendCode(backend, userByEmail(backend, body).email ?? '');
    return {};
  }),
  'POST /auth/verify-code': open(({ backend, body }) => {
    const user = userByEmail(backend, body);
    if (record(body).token !== LOGIN_CODE) throw new Problem(400, 'This code is not valid.');
    return signIn(backend, user, false);
  }),
  'POST /devices': () => ({}),
  'GET /user-data-states/:userId': ({ backend, params: { userId = '' } }) => {
    const user = found(backend.world.users[userId], 'user');
    return { ...dataStateOf(backend.world, userId), user: publicUser(user) };
  },
};
