import { randomUUID } from 'node:crypto';
import type { Clock } from './Clock';
import { DAY } from './Clock';

/** The bearer tokens of all sessions. */
export class Tokens {
  private readonly sessions = new Map<string, { userId: string; expires: number }>();

  constructor(private readonly clock: Clock) {}

  issue(userId: string) {
    const bearerToken = randomUUID();
    this.sessions.set(bearerToken, { userId, expires: this.clock.now() + DAY });
    return { bearerToken, expires: this.clock.iso(DAY), expiresMilliseconds: DAY };
  }

  /** Whose token it is; nobody's when it is unknown or has run out. */
  userOf(authorization: string | undefined) {
    const session = this.sessions.get((authorization ?? '').replace(/^Bearer /i, ''));
    return session && session.expires > this.clock.now() ? session.userId : undefined;
  }

  /** Everybody who has signed in. */
  get holders() {
    return new Set([...this.sessions.values()].map(({ userId }) => userId));
  }

  /** Ends the sessions of all others. */
  keepFor(users: Record<string, unknown>) {
    for (const [token, { userId }] of this.sessions) if (!users[userId]) this.sessions.delete(token);
  }
}
