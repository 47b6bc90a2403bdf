import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { Pager } from '@/platform/Pager';
import { ContinuePager } from './ContinuePager';
import { TabView } from './TabView';

const page = (routeName: string) => ({
  routeName,
  title: routeName,
  component: <Text>{`page ${routeName}`}</Text>,
});
const pages = ['A', 'B', 'C'].map(page);

/** Once the page rests: a double tap presses nothing on it. */
async function press(title: string) {
  await waitFor(() => expect(screen.getByRole('button', { name: title })).toBeEnabled());
  fireEvent.press(screen.getByRole('button', { name: title }));
}

test('the opening page and each press of a header are reported once', () => {
  const changed = jest.fn();
  render(<TabView routes={pages} onChangeScreen={changed} />);
  fireEvent.press(screen.getByRole('tab', { name: 'B' }));
  fireEvent.press(screen.getByRole('tab', { name: 'B' }));
  expect(changed.mock.calls.map(([{ routeName }]) => routeName)).toEqual(['A', 'B']);
  expect(screen.getByRole('tab', { name: 'B' })).toBeSelected();
});

test.each(['tabs', 'pager'] as const)('%s: a list of pages that empties, fills and shrinks', async (kind) => {
  const changed = jest.fn();
  const shown = (routes: typeof pages) =>
    kind === 'tabs' ? (
      <TabView routes={routes} onChangeScreen={changed} />
    ) : (
      <ContinuePager pages={routes} showContinue onChangeScreen={changed} />
    );
  const { rerender } = render(shown([]));
  rerender(shown(pages));
  for (let step = 0; step < 2; step++) {
    if (kind === 'tabs') fireEvent.press(screen.getAllByRole('tab')[step + 1] ?? screen.root);
    else await press('Continue');
  }
  rerender(shown(pages.slice(0, 2)));
  rerender(shown([]));
  expect(changed.mock.calls.map(([{ routeName }]) => routeName)).toEqual(['A', 'B', 'C', 'B']);
});

function LockedBehindFirst() {
  const [index, setIndex] = useState(0);
  return (
    <ContinuePager
      pages={pages}
      swipeEnabled={index === 0}
      onChangeScreen={(screen) => setIndex(screen.index)}
    />
  );
}

test('a page is not locked under a finger that has caught it', () => {
  render(<LockedBehindFirst />);
  const pager = () => screen.UNSAFE_getByType(Pager).props;
  const isUnlocked = (['dragging', 'settling', 'dragging', 'settling', 'idle'] as const).map((state) => {
    act(() => pager().onScrollStateChanged?.(state));
    if (state === 'settling') act(() => pager().onPageSelected?.(1));
    return pager().scrollEnabled;
  });
  expect(isUnlocked).toEqual([true, false, true, false, false]);
});

test('the main button steps to the last page and completes there, and a double tap is one step', async () => {
  const complete = jest.fn();
  render(<ContinuePager pages={pages} initialPageIndex={1} showContinue onComplete={complete} />);
  await press('Continue');
  fireEvent.press(screen.getByRole('button', { name: 'Continue' }));
  expect(complete).not.toHaveBeenCalled();
  await press('Continue');
  expect(complete).toHaveBeenCalledTimes(1);
});

test('with an action of its own for the main button, the second one steps and completes', async () => {
  const [claim, complete] = [jest.fn(), jest.fn()];
  render(
    <ContinuePager
      pages={pages.slice(0, 2)}
      showContinue
      buttonText="Claim"
      onOptional={claim}
      optionalText="Later"
      onComplete={complete}
    />,
  );
  await press('Claim');
  await press('Later');
  expect(complete).not.toHaveBeenCalled();
  await press('Later');
  expect([claim, complete].map((action) => action.mock.calls.length)).toEqual([1, 1]);
});
