import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { PlayButton } from './PlayButton';
import { WatchButton } from './WatchButton';

const HOUR = 3_600_000;
const onPress = jest.fn();
type Props = Partial<ComponentProps<typeof PlayButton>>;

const show = (props: Props) =>
  render(
    <PlayButton
      coursePricing="5 Tokens"
      levelRequired={7}
      userLevelRequirementMet
      hasReachedTournamentPlayLimit={false}
      playLimit={3}
      playLimitText=""
      playButtonLoading={false}
      playButtonDisabled={false}
      onFinish={() => {}}
      onPress={onPress}
      {...props}
    />,
  );

beforeEach(() => {
  jest.useFakeTimers({ now: Date.UTC(2030, 0, 1) });
  onPress.mockClear();
});
afterEach(() => jest.useRealTimers());

const inHours = (hours: number) => Date.UTC(2030, 0, 1) + hours * HOUR;
test.each<[string, () => Props, string[]]>([
  ['open', () => ({}), ['PLAY', '5 Tokens']],
  ['open for some more plays', () => ({ playLimitText: '2 Plays left' }), ['PLAY', '2 Plays left']],
  ['played to the limit', () => ({ hasReachedTournamentPlayLimit: true }), ['PLAY', 'Reached', '(3 plays)']],
  ['opening within 100 hours', () => ({ until: inHours(99.5) }), ['Unlocks In:', '99:30:00']],
  ['opening later', () => ({ until: inHours(100) }), ['Next Event', 'Coming Soon']],
  [
    'opening, with plays left',
    () => ({ until: inHours(2), playLimitText: '2 Plays left' }),
    ['Unlocks In:', '2 Plays left'],
  ],
  ['above the level', () => ({ userLevelRequirementMet: false }), ['Unlocks At', 'Level 7']],
  [
    'above the level, and played to the limit',
    () => ({ userLevelRequirementMet: false, hasReachedTournamentPlayLimit: true }),
    ['Unlocks At', 'Reached', '(3 plays)'],
  ],
])('a course that is %s', (_what, props, texts) => {
  show(props());
  for (const text of texts) screen.getByText(text);
});

test('a locked course only shakes its padlock, except for staff', () => {
  const button = show({ until: inHours(2), playButtonDisabled: true });
  fireEvent.press(screen.getByRole('button'));
  expect(onPress).not.toHaveBeenCalled();
  button.unmount();
  show({ until: inHours(2) });
  fireEvent.press(screen.getByRole('button'));
  expect(onPress).toHaveBeenCalledTimes(1);
});

test.each([
  [{ liveViewerCount: 0 }, '1 Viewer'],
  [{ liveViewerCount: 2 }, '2 Viewers'],
  [{ liveViewerCount: 2, loading: true }, 'Loading...'],
  [{ liveViewerCount: 2, disabled: true }, 'Currently Unavailable'],
])('the live view with %j reads %s', (props, text) => {
  render(<WatchButton watchLiveEnabled loading={false} {...props} />);
  screen.getByText(text);
});
