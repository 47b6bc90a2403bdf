import { appStore } from '@/domain/atoms/appStore';
import { userReferralDataAtom } from '@/domain/atoms/user';
import { links } from '@/platform/links';
import { StorageHelper } from '@/services/storage';
import { fakeFetch } from '../../../test/fakeFetch';
import { handleUserReferralFlow } from './handleUserReferralFlow';

test('who installed the app by an invitation is known from the shop, at the first start only', async () => {
  jest.spyOn(links, 'installReferrer').mockResolvedValue('?utm_source=friend&referralCode=SHOP');
  const { count } = fakeFetch({ 'GET /user-referrals/get-user-referral-dto': { status: 200, body: {} } });
  await handleUserReferralFlow(false);
  expect(count('POST /user-referrals/process-referral-code/SHOP')).toBe(0);
  await handleUserReferralFlow(true);
  expect(count('POST /user-referrals/process-referral-code/SHOP')).toBe(1);
});

test('an invitation counts for the player who opened it, not for who signs in later', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {}); // reads that find nothing are logged
  jest.spyOn(links, 'initialUrl').mockResolvedValue('https://golf.example/?referralCode=FRIEND');
  const { sent, count } = fakeFetch({
    'GET /user-referrals/get-user-referral-dto': { status: 200, body: {} },
  });
  // The app may know nobody yet: an answer that came too late leaves its account to the next sign-in.
  const open = async (id: string) => {
    StorageHelper.setUser({ id });
    await handleUserReferralFlow(true);
    return appStore.get(userReferralDataAtom)?.referralCode;
  };
  expect(await open('ann')).toBe('FRIEND');
  expect(count('POST /user-referrals/process-referral-code/FRIEND')).toBe(1);
  expect(await open('ben')).toBe('');
  expect(sent.filter(({ call }) => call.startsWith('POST'))).toHaveLength(1);
});
