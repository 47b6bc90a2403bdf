import type { UserReferralDTO } from '@/domain/records/social';
import { final } from './final';
import { rest } from './rest';

export const UserReferralsAPI = {
  getUserReferralDTO: () => rest.get<UserReferralDTO | null>('/user-referrals/get-user-referral-dto'),
  processUserReferralCode: (code: string) =>
    rest.repeatable.post<unknown>(`/user-referrals/process-referral-code/${encodeURIComponent(code)}`),
  /** Claims the bonus, although it is a GET. */
  claimInviteReferralBonus: () =>
    final.get('/user-referrals/claim-invite-referral-bonus', { isRefusedOnceDone: true }),
};
