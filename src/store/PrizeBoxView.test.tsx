import { act, fireEvent, render, renderHook, screen } from '@testing-library/react-native';
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { UserPrizeBox } from '@/domain/records/prize';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { PrizeBoxView } from './PrizeBoxView';
import { useOpening } from './prizeBox/useOpening';

const aBox = (displayName: string, prizeType: PrizeTypeLocal = PrizeTypeLocal.Points): UserPrizeBox => ({
  id: displayName,
  prizeBox: { displayName },
  awardedPrizes: [{ name: `Prize of ${displayName}`, prizeType, amount: 1 }],
});
const ONE_BOX_MS = 780 + 1400 + 1400;

let requests: string[];
beforeEach(() => {
  jest.useFakeTimers();
  simulatedDevice.reset();
  requests = [];
  globalThis.fetch = (async (url: string) => {
    requests.push(new URL(url, 'http://backend').pathname);
    return new Response('[]');
  }) as typeof fetch;
});
afterEach(() => jest.useRealTimers());

// In steps: a timer may start only once what came before it was drawn.
const pass = async (ms: number) => {
  for (let step = 0; step < ms; step += 100) await act(() => jest.advanceTimersByTimeAsync(100));
};
const open = (boxes: UserPrizeBox[]) => {
  const onClose = jest.fn();
  render(<PrizeBoxView prizeBoxes={boxes} prizes={[]} onClose={onClose} />);
  return onClose;
};
const box = (name: string) => screen.queryByRole('button', { name });
const fanfares = () => simulatedDevice.calls('sound.play').length;

test('boxes open by themselves, one after another, and end on everything earned', async () => {
  const onClose = open([aBox('Red'), aBox('Blue', PrizeTypeLocal.Badge)]);
  await pass(ONE_BOX_MS - 200);
  expect(box('Red')).toBeTruthy();
  await pass(500);
  expect(box('Blue')).toBeTruthy();
  expect(fanfares()).toBe(1);
  await pass(ONE_BOX_MS + 300);
  expect(screen.getByText('Prize of Red, Prize of Blue')).toBeTruthy();
  expect(requests).toEqual(['/notifications/unread', '/notifications/unread']);
  expect(onClose).not.toHaveBeenCalled();
  fireEvent.press(screen.getByRole('button', { name: 'CONTINUE' }));
  expect(onClose).toHaveBeenCalledTimes(1);
});

test('the second tap on the last box does not close what it held', async () => {
  const onClose = open([aBox('Red')]);
  fireEvent.press(screen.getByRole('button'));
  fireEvent.press(screen.getByRole('button', { name: 'CONTINUE' }));
  expect(onClose).not.toHaveBeenCalled();
  await pass(500);
  fireEvent.press(screen.getByRole('button', { name: 'CONTINUE' }));
  expect(onClose).toHaveBeenCalledTimes(1);
});

test('a skipped box does not flash up its prizes before the next one is drawn', () => {
  const { result } = renderHook(() => useOpening(2, () => {}));
  const { leave, fade } = result.current;
  act(() => {
    leave(0);
    expect(fade.value).toBe(0);
  });
  expect(fade.value).toBe(1);
});

test('a tap skips one box silently, even when the box opens the next one at that moment', async () => {
  open([aBox('Red'), aBox('Blue'), aBox('Green')]);
  await pass(500);
  fireEvent.press(screen.getByRole('button'));
  expect(box('Blue')).toBeTruthy();
  expect(fanfares()).toBe(0);

  // The finger comes down on Blue and goes up when Green has taken its place.
  fireEvent(screen.getByRole('button'), 'pressIn');
  await pass(ONE_BOX_MS + 300);
  expect(box('Green')).toBeTruthy();
  fireEvent.press(screen.getByRole('button'));
  expect(box('Green')).toBeTruthy();
});
