import { act, render, screen } from '@testing-library/react-native';
import { MultiplayerTypeLocal } from '@/domain/LocalEnums';
import { PlayBar } from './PlayBar';

afterEach(() => jest.useRealTimers());

test('a cooldown that ended before its price was there keeps nobody from playing', () => {
  jest.useFakeTimers();
  const multiplayerCooldown = { expiryDate: new Date(Date.now() + 1000).toISOString() };
  const bar = {
    hasPriceError: false,
    isPriceLoading: false,
    isStarting: false,
    multiplayerType: MultiplayerTypeLocal.PvP,
    hasOpponent: false,
    onPlay() {},
    onCooldownEnd() {},
  };
  render(<PlayBar {...bar} />);
  act(() => jest.advanceTimersByTime(2000));
  screen.rerender(<PlayBar {...bar} pricing={{ playCostDisplayText: '5 Tokens', multiplayerCooldown }} />);
  expect(screen.getByRole('button', { name: /5 Tokens/ })).toBeTruthy();
});
