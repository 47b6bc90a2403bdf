import { act, renderHook, waitFor } from '@testing-library/react-native';
import { useLoad } from './useLoad';
import { useOneAtATime } from './useOneAtATime';

function deferred<T>() {
  let resolve: (value: T) => void = () => {};
  let reject: (error: Error) => void = () => {};
  const promise = new Promise<T>((yes, no) => {
    resolve = yes;
    reject = no;
  });
  return { promise, resolve, reject };
}

test('only the answer to the latest question counts', async () => {
  const [ann, bob] = [deferred<string>(), deferred<string>()];
  const loads = { ann: () => ann.promise, bob: () => bob.promise };
  const { result, rerender } = renderHook((name: keyof typeof loads) => useLoad(loads[name]), {
    initialProps: 'ann',
  });
  rerender('bob');
  await act(async () => ann.resolve('Ann'));
  expect(result.current.status).toBe('loading');
  await act(async () => bob.resolve('Bob'));
  expect(result.current).toMatchObject({ status: 'ready', value: 'Bob' });
});

test('a failed load can be tried again', async () => {
  const load = jest.fn().mockRejectedValueOnce(new Error('down')).mockResolvedValue(7);
  const { result } = renderHook(() => useLoad<number>(load));
  await waitFor(() => expect(result.current.status).toBe('failed'));
  act(() => result.current.reload());
  expect(result.current.status).toBe('loading');
  await waitFor(() => expect(result.current).toMatchObject({ status: 'ready', value: 7 }));
});

test('an answer that never comes counts as a failure', async () => {
  jest.useFakeTimers();
  const never = () => new Promise<never>(() => {});
  const { result } = renderHook(() => useLoad(never));
  await act(async () => jest.advanceTimersByTime(30_000));
  expect(result.current.status).toBe('failed');
  jest.useRealTimers();
});

test('a second press pays nothing; after a failure the next one does', async () => {
  const payment = deferred<string>();
  const pay = jest.fn(() => payment.promise);
  const { result } = renderHook(() => useOneAtATime());
  let first: Promise<unknown> = Promise.resolve();
  act(() => {
    first = result.current.run(pay);
  });
  await act(async () => expect(await result.current.run(pay)).toBeUndefined());
  expect(result.current.isRunning).toBe(true);
  payment.reject(new Error('refused'));
  await act(async () => expect(first).rejects.toThrow('refused'));
  expect(pay).toHaveBeenCalledTimes(1);
  await act(async () => expect(await result.current.run(async () => 'paid')).toBe('paid'));
});
