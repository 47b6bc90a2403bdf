/*
 * Renders the dialog with a set of default props and checks the text of the price, the two buttons
 * and the text shown while cancelling.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { RoundTypeLocal } from '@/domain/LocalEnums';
import { GameMenuModal } from './GameMenuModal';

const onClose = jest.fn();
const onCancelRound = jest.fn();
/**
 * The spread comes last, so a test names just the props in which it differs.
 */
const show = (more: Partial<ComponentProps<typeof GameMenuModal>>) =>
  render(
    <GameMenuModal
      isVisible
      type="non-refundable"
      isCancelling={false}
      onClose={onClose}
      onCancelRound={onCancelRound}
      {...more}
    />,
  );

// The round type changes the text for a non-refundable round, hence two rows of that type.
test.each([
  ['preround', undefined, /position in the queue.*fast lane will not be/],
  ['refundable', RoundTypeLocal.Multiplayer, /You will be refunded/],
  ['non-refundable', RoundTypeLocal.Solo, /lose your entry fee and rewards if/],
  ['non-refundable', RoundTypeLocal.Multiplayer, /placed in cooldown/],
] as const)('before a player leaves it tells the price: %s, round type %s', (type, roundType, price) => {
  show({ type, roundType });
  expect(screen.getByText(price)).toBeTruthy();
});

test('staying and leaving are two buttons, and leaving says that it takes a moment', () => {
  show({});
  fireEvent.press(screen.getByText('Keep Playing!'));
  // Both counts are compared as a pair, so a press that reaches the wrong callback fails too.
  expect([onClose, onCancelRound].map((one) => one.mock.calls.length)).toEqual([1, 0]);
  fireEvent.press(screen.getByText('Cancel Round'));
  expect([onClose, onCancelRound].map((one) => one.mock.calls.length)).toEqual([1, 1]);
  show({ isCancelling: true });
  expect(screen.getByText('Cancelling...')).toBeTruthy();
});
