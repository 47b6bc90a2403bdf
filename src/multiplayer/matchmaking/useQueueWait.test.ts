import { act, renderHook } from '@testing-library/react-native';
import { useQueueWait } from './useQueueWait';

afterEach(() => jest.useRealTimers());

test('the wait is counted down though its estimate comes again every second', async () => {
  jest.useFakeTimers();
  const shown = await renderHook(
    ({ estimate }: { estimate: number }) => useQueueWait(true, { seconds: 60, estimate }),
    {
      initialProps: { estimate: 1 },
    },
  );
  for (const estimate of [2, 3]) {
    await act(() => jest.advanceTimersByTimeAsync(900));
    await shown.rerender({ estimate });
  }
  expect(shown.result.current).toBeUndefined();
  await act(() => jest.advanceTimersByTimeAsync(200));
  expect(shown.result.current).toEqual({ seconds: 58, estimate: 3 });
  await shown.rerender({ estimate: 4 });
  expect(shown.result.current).toEqual({ seconds: 60, estimate: 4 });
});
