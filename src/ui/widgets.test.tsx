/*
 * Renders small interface parts one at a time and checks what a player or a screen reader gets
 * from them: shown text, accessible names and states, and the callbacks that a tap sets off. Most
 * cases find an element by role, label or text, act on it and look again. Where a part has to
 * remember something between two states, the test uses rerender on the same instance. The
 * simulated device keeps a log of platform calls, so tests compare its length before and after a
 * step.
 */
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react-native';
import { PixelRatio, StyleSheet, View } from 'react-native';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { GreenButton, MultiLineTitleButton } from './Buttons';
import { ErrorView } from './ErrorView';
import { GameButton } from './GameButton';
import { LevelView } from './LevelView';
import { ErrorIconText, ModalButtonContainer } from './ModalParts';
import { MyModal } from './MyModal';
import { MyText } from './MyText';
import { RankRow } from './RankRow';
import { SelectDropDown } from './SelectDropDown';
import { ToggleSwitch } from './ToggleSwitch';
import { useScreenFocused } from './useScreenFocused';

describe("the device's text size", () => {
  const text = { fontSize: 20 };
  // The columns are the device's scale, the style, the bounds, the expected size and whether the
  // phone scales the text itself. A size of 20 at scale 2 would be 40, but it stops at 29, which
  // is a bound of 1.45 when no maxScale is given. With minScale 1.1 a device scale of 0.9 still
  // yields 22. At 0.85 the style stays 20 and the phone does the shrinking, as doing both would
  // shrink the text twice.
  test.each([
    ['enlarges up to a bound', 2, text, {}, 29, false],
    ["up to the text's own bound", 2, text, { maxScale: 1.2 }, 24, false],
    ['leaves lists of styles alone', 2, [text], {}, 20, false],
    ['is bounded from below', 0.9, text, { minScale: 1.1 }, 22, false],
    ['shrinks once, by the phone', 0.85, text, {}, 20, true],
  ])('%s', (_case, deviceScale, style, bounds, fontSize, byPhone) => {
    // The scale must be replaced before the text renders, because the size is worked out from it
    // then.
    jest.spyOn(PixelRatio, 'getFontScale').mockReturnValue(deviceScale);
    render(
      <MyText style={style} {...bounds}>
        Tee
      </MyText>,
    );
    const { props } = screen.getByText('Tee');
    expect(StyleSheet.flatten(props.style).fontSize).toBeCloseTo(fontSize);
    expect(props.allowFontScaling).toBe(byPhone);
    jest.restoreAllMocks();
  });
});

test('a game button acts when pressed; disabled it is dead', () => {
  const onPress = jest.fn();
  const { rerender } = render(
    <GameButton accessibilityLabel="Play" onPress={onPress}>
      {null}
    </GameButton>,
  );
  fireEvent.press(screen.getByRole('button', { name: 'Play' }));
  expect(onPress).toHaveBeenCalledTimes(1);
  rerender(
    <GameButton accessibilityLabel="Play" onPress={onPress} disabled>
      {null}
    </GameButton>,
  );
  fireEvent.press(screen.getByRole('button', { name: 'Play' }));
  // Still the one call from before the rerender, so the second press added nothing.
  expect(onPress).toHaveBeenCalledTimes(1);
});

test.each([
  ['GreenButton', GreenButton],
  ['MultiLineTitleButton', MultiLineTitleButton],
])('%s keeps its name while it loads, or Android would call it "busy" for good', (_case, Button) => {
  render(<Button title="Claim" subTitle="2 Prizes" loading />);
  expect(screen.getByRole('button', { name: 'Claim 2 Prizes', busy: true })).toBeTruthy();
});

test.each([
  ['chosen from', 'Canada'],
  ['closed', 'Country'],
])('a list that is %s gives up the cursor, which Android would hand to another field', (_case, label) => {
  const data = [{ label: 'Canada', value: 'CA' }];
  render(<SelectDropDown data={data} labelText="Country" placeHolderText="Search" onChange={() => {}} />);
  fireEvent.press(screen.getByText('Country'));
  // The log may already hold dismissals, for instance from opening the list, so only the one added
  // from here on counts.
  const before = simulatedDevice.calls('keyboard.dismiss').length;
  fireEvent.changeText(screen.getByLabelText('Search'), 'ca');
  // Pressing the option chooses it, and pressing the label a second time closes the list without a
  // choice. Both ways must remove the search field and dismiss the keyboard exactly once.
  fireEvent.press(screen.getByText(label));
  expect(screen.queryByLabelText('Search')).toBeNull();
  expect(simulatedDevice.calls('keyboard.dismiss')).toHaveLength(before + 1);
});

describe('a row of a leaderboard', () => {
  const row = {
    rank: 4,
    userId: 'bea',
    username: 'Bea',
    hasSelectedUsername: true,
    isCurrentPlayer: false,
    points: 1_234_567,
    singularRowSuffixSingular: 'point',
    singularRowSuffixPlural: 'points',
    onPress: () => {},
  };

  // Each case overrides a few fields of the row above. A plural suffix that is missing is not
  // replaced by the singular one, so 2 points read "2 " with nothing after the space. Rank -1
  // drops the number but keeps the suffix.
  test.each([
    ['many points', {}, '1,234,567 points'],
    ['one point', { points: 1 }, '1 point'],
    ['half a suffix is none', { points: 2, singularRowSuffixPlural: undefined }, '2 '],
    ['no place, no points', { rank: -1 }, ' points'],
  ])('%s', (_case, change, text) => {
    render(<RankRow {...row} {...change} />);
    // The default normalizer trims the shown text, and then "2 " and " points" could not be found
    // with their spaces.
    expect(screen.getByText(text, { normalizer: (shown) => shown })).toBeTruthy();
  });

  test('names the player to screen readers, and to its owner when tapped', () => {
    const onPress = jest.fn();
    render(<RankRow {...row} isCurrentPlayer hasSelectedUsername={false} onPress={onPress} />);
    // The name Bea is in the row's data, but a current player who has not selected a username is
    // announced as Guest.
    expect(screen.getByLabelText('Guest')).toBeTruthy();
    fireEvent.press(screen.getByRole('button'));
    expect(onPress).toHaveBeenCalledWith('bea');
  });
});

test('a level that is on its way leaves the one before', () => {
  const hexagon = { width: 60, height: 52, borderWidth: 6, topColor: 'red', bottomColor: 'blue' };
  const { rerender } = render(<LevelView {...hexagon} levelValue={9} hasLVLText />);
  // An undefined level means that the value is not known yet. The same instance must go on showing
  // 9, which a freshly mounted view could not know.
  rerender(<LevelView {...hexagon} levelValue={undefined} hasLVLText />);
  expect(screen.getByLabelText('LVL 9')).toBeTruthy();
  rerender(<LevelView {...hexagon} levelValue={10} hasLVLText />);
  expect(screen.getByLabelText('LVL 10')).toBeTruthy();
});

test('a switch reports taps, also on the active option, and tells numbers from texts', () => {
  const setActiveId = jest.fn();
  render(
    <ToggleSwitch<string | number> activeId={1} setActiveId={setActiveId}>
      <ToggleSwitch.Button id={1} label="One" />
      <ToggleSwitch.Button id="1" label="Other" />
    </ToggleSwitch>,
  );
  // The ids 1 and "1" differ only in type. A loose comparison would select both tabs, and
  // getByRole throws when it finds more than one.
  expect(screen.getByRole('tab', { selected: true })).toHaveTextContent('One');
  fireEvent.press(screen.getByText('One'));
  fireEvent.press(screen.getByText('Other'));
  expect(setActiveId.mock.calls).toEqual([[1], ['1']]);
});

test('dialogs leave out what they were not given', () => {
  render(
    <MyModal visible isLoading>
      <ErrorView title="Sorry" />
      <ErrorIconText />
      <ModalButtonContainer buttonOneTitle="No action" buttonTwoTitle="Both" buttonTwoOnPress={() => {}} />
    </MyModal>,
  );
  expect(screen.getByText('Loading...')).toBeTruthy();
  // The first button has a title but no handler and is left out, so only "Both" remains.
  expect(screen.getAllByRole('button')).toHaveLength(1);
});

/**
 * Gets one entry per render of Names, so the last entry is what the hook said most recently.
 */
const seen: boolean[] = [];
function Names() {
  seen.push(useScreenFocused());
  return null;
}

test('moving names rest while their screen is covered, and move in dialogs outside of any screen', () => {
  const Stack = createStackNavigator();
  const navigation = createNavigationContainerRef<Record<string, undefined>>();
  render(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator>
        <Stack.Screen name="Names" component={Names} />
        <Stack.Screen name="Cover" component={View} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  expect(seen.at(-1)).toBe(true);
  act(() => navigation.navigate('Cover'));
  // The stack keeps Names mounted beneath Cover, so it renders again with the new answer instead
  // of going away.
  expect(seen.at(-1)).toBe(false);
  act(() => navigation.goBack());
  expect(seen.at(-1)).toBe(true);
  // Here the hook runs without a navigator around it, and must count as focused instead of
  // throwing.
  expect(renderHook(useScreenFocused).result.current).toBe(true);
});
