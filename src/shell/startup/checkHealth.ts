import { CustomErrorCode, HealthCheckStatusEnum } from '@/domain/Theme';
import { HealthCheckAPI } from '@/services/HealthCheckAPI';
import { HttpError } from '@/services/rest';

type Health = { status: HealthCheckStatusEnum; message?: string };

/** Whether there is a backend to sign in to, and why not. */
export async function checkHealth(): Promise<Health> {
  try {
    const { data } = await HealthCheckAPI.get();
    return { status: data === 'Healthy' ? HealthCheckStatusEnum.Healthy : HealthCheckStatusEnum.NotHealthy };
  } catch (error) {
    const body = error instanceof HttpError ? error.body : {};
    if (body.errorCode !== CustomErrorCode.EC_COUNTRY_BLOCK)
      return { status: HealthCheckStatusEnum.NetworkError };
    return { status: HealthCheckStatusEnum.ForbiddenError, message: body.message ?? '' };
  }
}
