/*
 * Runs the profile modal against a live backend, and checks the pennant's colours as a plain
 * function. The backend is started once, so the modal tests share its world and pick players from
 * it by index; index 0 is the signed-in player.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { setUser } from '@/domain/atoms/player';
import { imageColors } from '@/platform/imageColors';
import { OtherPlayerProfileModal } from '@/profile/OtherPlayerProfileModal';
import { startLiveBackend } from '../../../test/liveBackend';
import { bannerColorsOf } from './LeaguePennant';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
beforeAll(async () => {
  live = await startLiveBackend();
  setUser({ id: live.userId });
  // No colours are read from pictures in these tests; every reading answers undefined.
  jest.spyOn(imageColors, 'read').mockResolvedValue(undefined);
});
afterAll(() => live.stop());

const patience = { timeout: 20_000 };
/**
 * An index beyond the world's users gives an empty id instead of throwing.
 */
const playerAt = (i: number) => Object.values(live.backend.world.users)[i] ?? { id: '' };
const modal = (playerId: string | undefined, props: { keyboardVisible?: boolean } = {}) => (
  <OtherPlayerProfileModal playerId={playerId} closeModal={() => {}} {...props} />
);

test('a followed player can be unfollowed, oneself cannot be followed', async () => {
  const { rerender } = render(modal(playerAt(1).id));
  await screen.findByRole('button', { name: 'Unfollow' }, patience);
  rerender(modal(live.userId));
  await screen.findByLabelText(playerAt(0).username ?? '', undefined, patience);
  expect(screen.queryByRole('button', { name: /follow/i })).toBeNull();
});

test('the modal makes way for the keyboard', async () => {
  const { rerender } = render(modal(playerAt(1).id, { keyboardVisible: true }));
  // Nothing at all is drawn while the keyboard is up, not even an empty frame.
  expect(screen.toJSON()).toBeNull();
  rerender(modal(playerAt(1).id, { keyboardVisible: false }));
  await screen.findByText(/Golfing Since/, undefined, patience);
});

test('a profile that could not be loaded can be asked for again', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  // Only the first request is refused, so the one sent by the retry button gets the normal answer.
  live.backend.rules.add({ method: 'GET', path: '/users/profile', times: 1, status: 500 });
  render(modal(playerAt(2).id));
  await screen.findByText('Profile could not be found', undefined, patience);
  fireEvent.press(screen.getByRole('button', { name: /try again/i }));
  await screen.findByText(/Golfing Since/, undefined, patience);
});

test('a pennant without a muted colour has the border of the average one', () => {
  const colors = { vibrant: '', lightVibrant: 'light', darkVibrant: 'dark', darkMuted: 'dark muted' };
  const border = (muted: string) =>
    bannerColorsOf({ platform: 'android', average: 'average', muted, ...colors })?.outerColor;
  // Black counts as having no muted colour, so the average is taken. With '#123456' the border is
  // darkMuted, not the muted colour itself.
  expect([border('#000000'), border('#123456')]).toEqual(['average', 'dark muted']);
});
