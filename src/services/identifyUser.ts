import type { UserDTO } from '@/domain/records/user';
import { analytics } from '@/platform/analytics';
import { engagement } from '@/platform/engagement';

const MAX_USER_PROPERTIES = 25;

/** The player's properties, by the names that the analysts know. */
export const describeUser = (user?: UserDTO | null) => ({
  account_type: user?.userRoles?.includes('Internal') ? 'internal' : 'regular',
  username: user?.username ?? '',
  country_code: user?.countryCode ?? '',
  verified: user?.verified ? 1 : 0,
  date_created: user?.dateCreated ?? '',
});

async function describeToAnalytics(properties: Record<string, string | number>) {
  for (const [name, value] of Object.entries(properties).slice(0, MAX_USER_PROPERTIES)) {
    await analytics.setUserProperty(name, String(value));
  }
}

/** Tells the outside services who plays. They are no reason to stop a sign-in, so it never rejects. */
export async function identifyUser(userId: string, properties: Record<string, string | number>) {
  const { email, ...shared } = properties;
  await analytics.setUserId(userId).catch(() => {});
  await describeToAnalytics(shared).catch(() => {});

  const { username, ...profile } = shared;
  try {
    engagement.login({ ...profile, Name: username, Identity: userId, Email: email, 'MSG-email': false });
  } catch {}
}

/** Goes along with every later event. Never rejects. */
export const setDefaultEventParameters = (parameters: Record<string, unknown>) =>
  analytics.setDefaultParameters(parameters).catch(() => {});
