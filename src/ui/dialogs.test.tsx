/*
 * Mounts small test screens with a dialog host on a simulated phone, and checks which dialogs come
 * up, in which order, and that none stay behind. A test opens and closes them by changing the
 * state of its screen, often without waiting, so that requests fall into a running slide. The list
 * of dialogs lives in a store that outlasts a single test, so each test closes what it opened and
 * waits for the list to empty. Console warnings are recorded, and most tests expect none.
 */
import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { type ContextType, type ReactNode, useState } from 'react';
import { Text } from 'react-native';
import { appStore } from '@/domain/atoms/appStore';
import { share } from '@/platform/share';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { Frame } from '@/shell/frame/Frame';
import { gone } from '../../test/gone';
import { takesTaps } from '../../test/takesTaps';
import { DialogHost } from './DialogHost';
import { DialogLayer } from './DialogLayer';
import { dialogsAtom } from './dialogTurns';
import { openShareSheet } from './openShareSheet';

// Longer than the 20 seconds of a single wait, since a test waits several times in a row.
jest.setTimeout(60_000);

/** What an iPhone would have lost, or left lying over the app. */
let warnings: jest.SpyInstance;
// An iPhone unless a test sets another system itself. The spy only records; warnings are still
// printed.
beforeEach(() => {
  simulatedDevice.set({ os: 'ios' });
  warnings = jest.spyOn(console, 'warn');
});
afterEach(() => {
  simulatedDevice.reset();
  warnings.mockRestore();
});

const patience = { timeout: 20_000 };
const isUp = (name: string) => takesTaps(() => screen.getByText(name));
/**
 * The list drops a dialog only when it is neither asked for nor on the screen, so an empty list
 * also means that the last slide has ended.
 */
const allGone = () => waitFor(() => expect(appStore.get(dialogsAtom)).toHaveLength(0), patience);

type Open = Record<string, boolean>;
/**
 * Set whenever `Screen` renders, so it can be used only after `render`, and always belongs to the
 * latest screen.
 */
let change: (news: Open) => void;

/** The content of a test sees what is open, and changes it as screens do, several at once. */
function Screen({ start, children }: { start: Open; children: (open: Open) => ReactNode }) {
  const [open, setOpen] = useState(start);
  // Merges into what was open before: names not mentioned stay as they are, and several can change
  // in one update.
  change = (news) => act(() => setOpen((before) => ({ ...before, ...news })));
  return (
    <>
      {children(open)}
      <DialogHost />
    </>
  );
}

/**
 * `inner` is drawn inside the layer, which makes it a dialog within a dialog, not a neighbour.
 */
const dialog = (name: string, inner?: ReactNode) => (
  <DialogLayer animationType="slide">
    <Text>{name}</Text>
    {inner}
  </DialogLayer>
);

/** Two places of a screen that know nothing of each other. */
const showTwo = (start: Open) =>
  render(
    <Screen start={start}>
      {({ first, second }) => (
        <>
          {first && dialog('First')}
          {second && dialog('Second')}
        </>
      )}
    </Screen>,
  );

// Each row gives what is open at the start, the changes that follow, and what must be left on the
// screen.
test.each<[string, Open, Open[], string[]]>([
  ['two open at once', { first: true, second: true }, [], ['First', 'Second']],
  ['one follows another', { first: true }, [{ first: false, second: true }], ['Second']],
  ['one opens and closes at once', {}, [{ first: true }, { first: false }, { second: true }], ['Second']],
  ['one comes back while it slides away', { first: true }, [{ first: false }, { first: true }], ['First']],
  ['the lower one closes first', { first: true }, [{ second: true }, { first: false }], ['Second']],
  ['both close at once', { first: true, second: true }, [{ first: false, second: false }], []],
])('an iPhone shows what is open: %s', async (_case, start, steps, shown) => {
  showTwo(start);
  if (start.first) await isUp('First');
  // No waiting between the steps: in the third row First is asked for and withdrawn before Second,
  // and in the fourth it returns right after it was closed.
  for (const step of steps) change(step);
  for (const name of ['First', 'Second']) {
    if (shown.includes(name)) await isUp(name);
    else await gone(() => screen.queryByText(name));
  }

  // Nothing is left that would take the touches, or keep the next one from coming.
  change({ first: false, second: false });
  await allGone();
  change({ first: true });
  await isUp('First');
  change({ first: false });
  await allGone();
  expect(warnings).not.toHaveBeenCalled();
});

test('a screen takes its dialog and what lies in that along, and leaves nothing behind', async () => {
  render(
    <Screen start={{ outer: true }}>
      {({ outer, next }) => (
        <>
          {outer && dialog('Outer', dialog('Inner'))}
          {next && dialog('Next')}
        </>
      )}
    </Screen>,
  );
  await isUp('Inner');
  // Both changes come in one update. Closing Outer makes Inner unwanted too, and by `takeTurns`
  // the topmost leaves first: Inner, then Outer, and only then can Next arrive.
  change({ outer: false, next: true });
  await isUp('Next');
  await gone(() => screen.queryByText(/Outer|Inner/));
  change({ next: false });
  await allGone();
  expect(warnings).not.toHaveBeenCalled();
});

/**
 * Throws while rendering, which is what an error boundary catches.
 */
function Broken(): ReactNode {
  throw new Error('broken');
}

test('what breaks in a dialog reaches the screen that opened it', async () => {
  // React reports a caught error on the console; this keeps it out of the test's output.
  jest.spyOn(console, 'error').mockImplementation();
  render(
    <Screen start={{}}>
      {({ first }) => (
        <Frame name="Test">
          <Text>Screen</Text>
          {first && dialog('First', <Broken />)}
        </Frame>
      )}
    </Screen>,
  );
  change({ first: true });
  // The frame stands inside the screen and the host outside it, so the error must travel to where
  // the dialog was opened. `first` stays true: the dialog goes because the frame no longer draws
  // its content.
  await gone(() => screen.queryByText('Screen'));
  await allGone();
});

/** The screen that a dialog belongs to. */
function aScreen(isFocused: boolean) {
  const listeners = new Set<() => void>();
  return {
    navigation: {
      // Reads the parameter anew at each call, and `focus` overwrites it.
      isFocused: () => isFocused,
      // Ignores the event's name: every listener is called on each change of focus.
      addListener: (_event: string, changed: () => void) => {
        listeners.add(changed);
        return () => listeners.delete(changed);
      },
    } as unknown as ContextType<typeof NavigationContext>,
    focus(isNow: boolean) {
      // Changed before the listeners run, since they may ask `isFocused` at once.
      isFocused = isNow;
      act(() => {
        for (const changed of listeners) changed();
      });
    },
  };
}

test.each(['android', 'ios'] as const)(
  'on %s no dialog lies over another screen than its own',
  async (os) => {
    simulatedDevice.set({ os });
    const { navigation, focus } = aScreen(true);
    render(
      <Screen start={{ slopes: true }}>
        {({ slopes }) => (
          <NavigationContext value={navigation}>{slopes && dialog('Slopes')}</NavigationContext>
        )}
      </Screen>,
    );
    await isUp('Slopes');
    // The screen still asks for the dialog throughout; only the focus changes, and that alone must
    // hide it and bring it back.
    focus(false);
    await gone(() => screen.queryByText('Slopes'));
    focus(true);
    await isUp('Slopes');
    change({ slopes: false });
    await allGone();
  },
);

test.each(['android', 'ios'] as const)(
  'on %s what opens by itself waits for its screen, and for other dialogs, one by one',
  async (os) => {
    simulatedDevice.set({ os });
    // Prompt belongs to a screen without focus, while Report has no screen around it that could
    // hold it back.
    const { navigation, focus } = aScreen(false);
    const uncalled = (name: string) => (
      <DialogLayer isUncalled>
        <Text>{name}</Text>
      </DialogLayer>
    );
    render(
      <Screen start={{ prompt: true, report: true, called: true }}>
        {({ prompt, report, called }) => (
          <>
            <NavigationContext value={navigation}>{prompt && uncalled('Prompt')}</NavigationContext>
            {report && uncalled('Report')}
            {called && dialog('Called')}
          </>
        )}
      </Screen>,
    );
    // Called comes last in the tree and still goes first, because the other two open by
    // themselves.
    await isUp('Called');
    expect(screen.queryByText(/Prompt|Report/)).toBeNull();
    change({ called: false });
    await isUp('Report');
    // The screen now has focus, but Report is still up, so Prompt must wait for that as well.
    focus(true);
    expect(screen.queryByText('Prompt')).toBeNull();
    change({ report: false });
    await isUp('Prompt');
    change({ prompt: false });
    await allGone();
    expect(warnings).not.toHaveBeenCalled();
  },
);

test('no dialog moves under the share sheet, until it has closed or the player touches the app again', async () => {
  showTwo({ first: true });
  await isUp('First');
  let close = () => {};
  // A share sheet that stays open until the test calls `close`.
  const closing = () =>
    new Promise<void>((done) => {
      close = done;
    });
  jest.spyOn(share, 'open').mockImplementation(closing);
  change({ second: true });
  // Asked for while Second has yet to slide in, so the sheet must not open at once, only after the
  // slide.
  const sharing = openShareSheet({ title: '', message: '' });
  expect(share.open).not.toHaveBeenCalled();
  await waitFor(() => expect(share.open).toHaveBeenCalled(), patience);
  change({ second: false, first: false });
  // Neither dialog is wanted any more, but the sheet is still open, so Second has to be there;
  // `getByText` throws if it is not.
  screen.getByText('Second');
  close();
  await act(() => sharing);
  await allGone();

  change({ first: true });
  await isUp('First');
  // From here on the simulated phone's own sheet is used. The mocked call above never reached it,
  // so one recorded call is expected below.
  jest.mocked(share.open).mockRestore();
  simulatedDevice.share.next('abandoned');
  const ended = jest.fn();
  // The clock stands still, so the touch below comes no time at all after the sheet was opened.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now());
  const abandoned = openShareSheet({ title: '', message: '' }).then(ended);
  await waitFor(() => expect(simulatedDevice.calls('share.open')).toHaveLength(1), patience);
  // The second half of a double tap has not seen the sheet.
  fireEvent(screen.getByText('First'), 'touchStart');
  // Lets waiting promises run, so that a wrong ending would show in the next line.
  await act(async () => {});
  expect(ended).not.toHaveBeenCalled();
  clock.mockRestore();
  change({ first: false });
  // Touches again at each try until enough time has passed for a touch to count. First may slide
  // away in the meantime, hence the query that allows for its absence.
  await waitFor(() => {
    const first = screen.queryByText('First');
    if (first) fireEvent(first, 'touchStart');
    expect(ended).toHaveBeenCalled();
  }, patience);
  await abandoned;
  await allGone();
  expect(warnings).not.toHaveBeenCalled();
});
