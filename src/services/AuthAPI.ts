import type {
  AuthRequestDTO,
  AuthResponseDTO,
  SendLoginCodeDTO,
  VerifyLoginCodeDTO,
} from '@/domain/records/user';
import { type RestResponse, rest } from './rest';

/** An answer that names no player is none: what is stored stays. */
async function session(asked: Promise<RestResponse<AuthResponseDTO>>) {
  const response = await asked;
  if (!response.data?.user?.id) throw new Error('The sign-in was answered without a player');
  return response;
}

export const AuthAPI = {
  auth: (request: AuthRequestDTO) =>
    session(rest.repeatable.post<AuthResponseDTO>('/auth/v2', request, { open: true })),
  sendLoginVerificationCode: (request: SendLoginCodeDTO) =>
    rest.once.post<unknown>('/auth/send-code', request, { open: true }),
  verifyLoginVerificationCode: (request: VerifyLoginCodeDTO) =>
    session(rest.once.post<AuthResponseDTO>('/auth/verify-code', request, { open: true })),
};
