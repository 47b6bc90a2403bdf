/*
 * Checks that a button ignores a tap meant for what the dialog said a moment before. Each test
 * waits until the buttons take taps, changes a prop and presses at once; that press must do
 * nothing, and one after a new wait must count.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { takesTaps } from '../../test/takesTaps';
import { MatchmakingLeaveModal } from './MatchmakingLeaveModal';

const leave = jest.fn();
const keepPlaying = jest.fn();
beforeEach(() => void jest.clearAllMocks());
/**
 * Returns the element without rendering it, so rerender can give new props to the dialog that is
 * already mounted.
 */
const dialog = (more: Partial<ComponentProps<typeof MatchmakingLeaveModal>> = {}) => (
  <MatchmakingLeaveModal
    isVisible
    type="refundable"
    cancelledMatch={false}
    isCancelling={false}
    onClose={keepPlaying}
    onCancelMatchmaking={leave}
    {...more}
  />
);

test('whoever was promised a refund does not lose the fee by a tap that was on its way', async () => {
  const shown = await render(dialog());
  await takesTaps(screen.getByText('Cancel Round'));
  await shown.rerender(dialog({ type: 'non-refundable' }));
  fireEvent.press(screen.getByText('Cancel Round'));
  expect(leave).not.toHaveBeenCalled();
  fireEvent.press(await takesTaps(screen.getByText('Cancel Round')));
  expect(leave).toHaveBeenCalledTimes(1);
});

test('an error that moves the buttons is not closed by the next of several taps', async () => {
  const shown = await render(dialog());
  await takesTaps(screen.getByText('Cancel Round'));
  // The type stays the same here: the error alone must make the buttons wait.
  await shown.rerender(dialog({ error: 'Try again later.' }));
  fireEvent.press(screen.getByText('Keep Playing!'));
  expect(keepPlaying).not.toHaveBeenCalled();
  fireEvent.press(await takesTaps(screen.getByText('Keep Playing!')));
  expect(keepPlaying).toHaveBeenCalledTimes(1);
});
