import type { SendVerificationCodeDTO, VerifyCodeDTO } from '@/domain/records/user';
import { final } from './final';
import { rest } from './rest';

/** An answer with a body means success. */
export const EmailVerificationAPI = {
  sendVerificationCode: (body: SendVerificationCodeDTO) =>
    rest.once.post<unknown>('/email-verification/send-code', body),
  verifyCode: (body: VerifyCodeDTO) => final.post<unknown>('/email-verification/verify-code', body),
};
