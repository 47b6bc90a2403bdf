import { fireEvent, render, screen } from '@testing-library/react-native';
import { takesTaps } from '../../test/takesTaps';
import { MatchmakingLeaveModal } from './MatchmakingLeaveModal';

test('whoever was promised a refund does not lose the fee by a tap that was on its way', async () => {
  const leave = jest.fn();
  const dialog = (type: 'refundable' | 'non-refundable') => (
    <MatchmakingLeaveModal
      isVisible
      type={type}
      cancelledMatch={false}
      isCancelling={false}
      onClose={jest.fn()}
      onCancelMatchmaking={leave}
    />
  );
  const shown = await render(dialog('refundable'));
  await takesTaps(screen.getByText('Cancel Round'));
  await shown.rerender(dialog('non-refundable'));
  fireEvent.press(screen.getByText('Cancel Round'));
  expect(leave).not.toHaveBeenCalled();
  fireEvent.press(await takesTaps(screen.getByText('Cancel Round')));
  expect(leave).toHaveBeenCalledTimes(1);
});
