import { act, render, screen, within } from '@testing-library/react-native';
import { View } from 'react-native';
import { showToastModal } from './showToastModal';
import { ToastHost } from './ToastHost';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a toast raised from anywhere is drawn once, in front of the newest dialog, and goes by itself', async () => {
  const app = (hasDialog: boolean) => (
    <>
      <View testID="app">
        <ToastHost />
      </View>
      {hasDialog && (
        <View testID="dialog">
          <ToastHost />
        </View>
      )}
    </>
  );
  const { rerender } = render(app(true));
  await act(async () =>
    showToastModal({ iconType: 'success', message: 'Done', color: 'green', timeoutInMs: 2000 }),
  );
  expect(within(screen.getByTestId('dialog')).getByText('Done')).toBeTruthy();
  expect(screen.getAllByText('Done')).toHaveLength(1);

  rerender(app(false));
  expect(within(screen.getByTestId('app')).getByText('Done')).toBeTruthy();
  act(() => jest.advanceTimersByTime(4900));
  expect(screen.getByText('Done')).toBeTruthy();
  act(() => jest.advanceTimersByTime(200));
  expect(screen.queryByText('Done')).toBeNull();
});
