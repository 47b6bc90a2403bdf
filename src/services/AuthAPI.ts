import type {
  AuthRequestDTO,
  AuthResponseDTO,
  SendLoginCodeDTO,
  VerifyLoginCodeDTO,
} from '@/domain/records/user';
import { rest } from './rest';

export const AuthAPI = {
  auth: (request: AuthRequestDTO) => rest.post<AuthResponseDTO>('/auth/v2', request, { open: true }),
  sendLoginVerificationCode: (request: SendLoginCodeDTO) =>
    rest.post<unknown>('/auth/send-code', request, { open: true }),
  verifyLoginVerificationCode: (request: VerifyLoginCodeDTO) =>
    rest.post<AuthResponseDTO>('/auth/verify-code', request, { open: true }),
};
