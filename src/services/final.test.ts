import { final, finalRequest } from './final';
import { HttpError, setTokenSource } from './rest';
import { StorageHelper } from './storage';

const lost = () => new HttpError('network', 'POST', '/pay');
const answered = (status: number) => new HttpError('status', 'POST', '/pay', status);

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockImplementation(() => {}); // looks that fail are logged
  StorageHelper.setUser({ id: 'ann' });
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

/** What comes of it, however long it takes. */
async function outcome(work: Promise<unknown>) {
  const end = work.catch((error) => error);
  await jest.advanceTimersByTimeAsync(300_000);
  return end;
}

test.each<[string, unknown, boolean | undefined, unknown, number]>([
  ['an answer', undefined, undefined, 'paid', 0],
  ['a refusal', answered(400), true, answered(400), 0],
  ['a gateway that heard nothing, of something done', answered(502), true, true, 1],
  ['no answer, of something done', lost(), true, true, 1],
  ['no answer, of something not done for as long as it may take', lost(), false, lost(), 8],
  ['no answer, when nobody can tell', lost(), undefined, lost(), 11],
  ['no answer in time, of something done', 'never', true, true, 1],
])('%s', async (_case, failure, isDone, expected, looks) => {
  const lookUp = jest.fn(async () => {
    if (isDone === undefined) throw lost();
    return isDone;
  });
  const send = async () => {
    if (failure === 'never') await new Promise(() => {});
    if (failure) throw failure;
    return 'paid';
  };
  expect(await outcome(finalRequest(send).settle(lookUp))).toEqual(expected);
  expect(lookUp).toHaveBeenCalledTimes(looks);
});

test('what came of it is found out once the connection is back', async () => {
  const back = Date.now() + 12_000;
  const lookUp = async () => {
    if (Date.now() < back) throw lost();
    return true;
  };
  expect(await outcome(finalRequest(() => Promise.reject(lost())).settle(lookUp))).toBe(true);
});

test('time asleep does not count as looking', async () => {
  const lookUp = jest.fn(async () => {
    // The phone sleeps for minutes; its connection takes a moment to come back.
    if (lookUp.mock.calls.length === 1) jest.setSystemTime(Date.now() + 300_000);
    if (lookUp.mock.calls.length < 5) throw lost();
    return true;
  });
  expect(await outcome(finalRequest(() => Promise.reject(lost())).settle(lookUp))).toBe(true);
});

test('a clock that is set back by an hour keeps nobody waiting for it', async () => {
  const lookUp = jest.fn(async () => {
    if (lookUp.mock.calls.length === 1) jest.setSystemTime(Date.now() - 3_600_000);
    throw lost();
  });
  const failed = jest.fn();
  finalRequest(() => Promise.reject(lost()))
    .settle(lookUp)
    .catch(failed);
  await jest.advanceTimersByTimeAsync(30_000);
  expect(failed).toHaveBeenCalled();
});

test('what the backend finishes after a gateway has given up is no failure', async () => {
  const lookUp = jest.fn(async () => true).mockResolvedValueOnce(false);
  expect(await outcome(finalRequest(() => Promise.reject(answered(504))).settle(lookUp))).toBe(true);
});

test('a refusal of what can be done only once is looked up, too', async () => {
  const send = () => Promise.reject(answered(400));
  const request = finalRequest(send, { isRefusedOnceDone: true });
  expect(await outcome(request.settle(async () => true))).toBe(true);
});

test('the refusal of a repeat may come from what the first one did, which shows some seconds later', async () => {
  const send = jest.fn(() => Promise.reject(answered(400))).mockRejectedValueOnce(lost());
  const lookUp = jest.fn(async () => true).mockResolvedValueOnce(false);
  expect(await outcome(finalRequest(send).settle(lookUp, { mayRepeat: () => true }))).toBe(true);
});

test('only what may be repeated goes out again, and only unanswered', async () => {
  const send = jest.fn(() => Promise.reject(lost()));
  await outcome(finalRequest(send).settle(async () => false));
  expect(send).toHaveBeenCalledTimes(1);
  await outcome(finalRequest(send).settle(async () => false, { mayRepeat: () => true }));
  expect(send).toHaveBeenCalledTimes(3);
});

test('nothing is looked up with the account of the next player', async () => {
  const lookUp = jest.fn(async () => true);
  const send = async () => {
    StorageHelper.setUser({ id: 'ben' });
    throw lost();
  };
  expect(await outcome(finalRequest(send).settle(lookUp))).toEqual(lost());
  expect(lookUp).not.toHaveBeenCalled();
});

test('nothing is repeated for the next player', async () => {
  const send = jest.fn(() => Promise.reject(lost()));
  const mayRepeat = async () => {
    StorageHelper.setUser({ id: 'ben' });
    return true;
  };
  expect(await outcome(finalRequest(send).settle(async () => true, { mayRepeat }))).toEqual(lost());
  expect(send).toHaveBeenCalledTimes(1);
});

test('a request that was given up does not go out later', async () => {
  const fetchMock = jest.spyOn(globalThis, 'fetch').mockImplementation(() => new Promise(() => {}));
  const token = new Promise<string>((resolve) => setTimeout(() => resolve('late'), 60_000));
  setTokenSource({ getToken: () => token });
  expect(await outcome(final.post('/pay').settle(async () => false))).toBeInstanceOf(Error);
  expect(fetchMock).not.toHaveBeenCalled();
});
