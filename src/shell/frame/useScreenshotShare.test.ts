import { renderHook } from '@testing-library/react-native';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { until } from '../../../test/until';
import { useScreenshotShare } from './useScreenshotShare';

test('what the phone cannot picture is shared in words', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  simulatedDevice.fail('screenshot.capture');
  const { result } = renderHook(useScreenshotShare);
  result.current({ message: 'I am second!', delay: 0 });
  const [shared] = await until(() => simulatedDevice.calls('share.open')[0]?.args);
  expect(shared).toMatchObject({ message: 'I am second!', imageUri: undefined });
});
