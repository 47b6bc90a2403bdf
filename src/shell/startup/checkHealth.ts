import { HealthCheckAPI } from '@/services/HealthCheckAPI';
import { askTwice, HttpError } from '@/services/rest';

/** The backend's answer where the player's country is blocked. */
const CustomErrorCode = { EC_COUNTRY_BLOCK: 'WAF-CB-1' } as const;

export const HealthCheckStatusEnum = {
  Healthy: 'Healthy',
  NotHealthy: 'NotHealthy',
  NetworkError: 'NetworkError',
  ForbiddenError: 'ForbiddenError',
} as const;
export type HealthCheckStatusEnum = keyof typeof HealthCheckStatusEnum;

type Health = { status: HealthCheckStatusEnum; message?: string };

/** Whether there is a backend to sign in to, and why not. */
export async function checkHealth(): Promise<Health> {
  try {
    const { data } = await askTwice(HealthCheckAPI.get);
    return { status: data === 'Healthy' ? HealthCheckStatusEnum.Healthy : HealthCheckStatusEnum.NotHealthy };
  } catch (error) {
    const body = error instanceof HttpError ? error.body : {};
    if (body.errorCode !== CustomErrorCode.EC_COUNTRY_BLOCK)
      return { status: HealthCheckStatusEnum.NetworkError };
    return { status: HealthCheckStatusEnum.ForbiddenError, message: body.message ?? '' };
  }
}
