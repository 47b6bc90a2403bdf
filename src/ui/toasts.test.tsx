import { act, render, screen, within } from '@testing-library/react-native';
import { Modal, View } from 'react-native';
import { DialogLayer } from './DialogLayer';
import { showToastModal } from './showToastModal';
import { ToastHost } from './ToastHost';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a toast raised from anywhere is drawn once, in front of the newest dialog, and goes by itself', async () => {
  const app = (hasDialogs: boolean) => (
    <>
      <View testID="app">
        <ToastHost />
      </View>
      {hasDialogs && (
        <DialogLayer>
          <DialogLayer />
        </DialogLayer>
      )}
    </>
  );
  const { rerender } = render(app(true));
  await act(async () =>
    showToastModal({ iconType: 'success', message: 'Done', color: 'green', timeoutInMs: 2000 }),
  );
  const [, inner = fail('there is one dialog only')] = screen.UNSAFE_getAllByType(Modal);
  expect(within(inner).getByText('Done')).toBeTruthy();
  expect(screen.getAllByText('Done')).toHaveLength(1);

  rerender(app(false));
  expect(within(screen.getByTestId('app')).getByText('Done')).toBeTruthy();
  act(() => jest.advanceTimersByTime(4900));
  expect(screen.getByText('Done')).toBeTruthy();
  act(() => jest.advanceTimersByTime(200));
  expect(screen.queryByText('Done')).toBeNull();
});
