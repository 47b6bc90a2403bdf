import { render, screen, waitFor } from '@testing-library/react-native';
import { appStore } from '@/domain/atoms/appStore';
import { unreadNotificationsAtom, userAtom } from '@/domain/atoms/user';
import { NotificationTypeLocal } from '@/domain/LocalEnums';
import { fetchUnreadNotifications } from '@/services/useGetUnreadNotif';
import { startLiveBackend } from '../../test/liveBackend';
import { AchievementEarnedModal } from './AchievementEarnedModal';

const patience = { timeout: 20_000 };
let live: Awaited<ReturnType<typeof startLiveBackend>>;
beforeEach(async () => {
  live = await startLiveBackend();
  appStore.set(userAtom, { id: live.userId });
  const add = (
    id: string,
    content: string,
    notificationType: NotificationTypeLocal = NotificationTypeLocal.Achievement,
  ) => {
    live.backend.world.notifications[id] = {
      id,
      userId: live.userId,
      notificationType,
      isRead: false,
      content,
    };
  };
  live.backend.world.notifications = {};
  add('ace', JSON.stringify({ Badge: { DisplayName: 'Ace' }, UserAchievement: { MilestonesPassed: 3 } }));
  add('bird', JSON.stringify({ Badge: { DisplayName: 'Early Bird' } }));
  add('broken', '{');
  add('other', '{}', NotificationTypeLocal.UserReferralNotification);
  await fetchUnreadNotifications();
});
afterEach(() => live.stop());

const SENTENCE = "You've earned Ace level 3, Early Bird level 0!";
const unread = () =>
  Object.values(live.backend.world.notifications).flatMap(({ id, isRead }) => (isRead ? [] : id));

test('achievements are marked read at once, and stay on the screen', async () => {
  const onError = jest.fn();
  render(<AchievementEarnedModal onAchievementsMarkReadError={onError} />);
  await waitFor(
    () => expect(appStore.get(unreadNotificationsAtom)?.map(({ id }) => id)).toEqual(['other']),
    patience,
  );
  expect(unread()).toEqual(['other']);
  screen.getByText(SENTENCE);
  expect(onError).not.toHaveBeenCalled();
});

test('a failure to mark them read is reported to the opener only', async () => {
  live.backend.rules.add({ method: 'POST', path: '/notifications/mark-read', status: 500 });
  const onError = jest.fn();
  render(<AchievementEarnedModal onAchievementsMarkReadError={onError} />);
  await waitFor(() => expect(onError).toHaveBeenCalledTimes(1), patience);
  screen.getByText(SENTENCE);
});
