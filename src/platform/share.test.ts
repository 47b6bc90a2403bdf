import { Share } from 'react-native';

const { share } = jest.requireActual<typeof import('./share')>('./share.ts');

test("a double tap opens one of Android's sheets, which answers before it is there", async () => {
  jest.useFakeTimers();
  const open = jest.spyOn(Share, 'share').mockResolvedValue({ action: 'sharedAction' });
  const invite = () => share.open({ title: 'Play', message: 'Play with me' });
  await invite();
  await invite();
  expect(open).toHaveBeenCalledTimes(1);
  jest.advanceTimersByTime(2000);
  await invite();
  expect(open).toHaveBeenCalledTimes(2);
});
