import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { startLiveBackend } from '../../test/liveBackend';
import { PromotionModal } from './PromotionModal';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
beforeAll(async () => {
  live = await startLiveBackend();
});
afterAll(() => live.stop());
beforeEach(() => simulatedDevice.reset());

const opened = () => simulatedDevice.calls('links.open').map(({ args }) => args[0]);

test('addresses in the text open, and one that nothing can open leaves the dialog as it is', async () => {
  const description = 'At https://a.test/x. or http://b.test HTTPS://c.test';
  render(<PromotionModal eventPromo={{ id: 'p', title: 'News', description }} />);
  const links = screen.getAllByRole('link');
  simulatedDevice.fail('links.open');
  for (const link of links) fireEvent.press(link);
  await waitFor(() => expect(opened()).toEqual(['https://a.test/x.', 'http://b.test']));
  screen.getByText('News');
});

test.each([
  ['android', 'https://instagram.example.com/travikgolf'],
  ['ios', 'instagram://user?username=travikgolf'],
] as const)('on %s the channels of the promotion about them open', async (os, address) => {
  simulatedDevice.set({ os });
  render(<PromotionModal eventPromo={{ id: 'p', title: 'FOLLOW us for sweet bonus prizes!' }} />);
  fireEvent.press(screen.getByRole('button', { name: 'Instagram' }));
  await waitFor(() => expect(opened()).toEqual([address]));
});
