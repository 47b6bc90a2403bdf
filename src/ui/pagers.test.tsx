import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { ContinuePager } from './ContinuePager';
import { TabView } from './TabView';

const page = (routeName: string) => ({
  routeName,
  title: routeName,
  component: <Text>{`page ${routeName}`}</Text>,
});
const pages = ['A', 'B', 'C'].map(page);

test('the opening page and each press of a header are reported once', () => {
  const changed = jest.fn();
  render(<TabView routes={pages} onChangeScreen={changed} />);
  fireEvent.press(screen.getByRole('tab', { name: 'B' }));
  fireEvent.press(screen.getByRole('tab', { name: 'B' }));
  expect(changed.mock.calls.map(([{ routeName }]) => routeName)).toEqual(['A', 'B']);
  expect(screen.getByRole('tab', { name: 'B' })).toBeSelected();
});

test.each(['tabs', 'pager'] as const)('%s: a list of pages that empties, fills and shrinks', (kind) => {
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
    else fireEvent.press(screen.getByText('Continue'));
  }
  rerender(shown(pages.slice(0, 2)));
  rerender(shown([]));
  expect(changed.mock.calls.map(([{ routeName }]) => routeName)).toEqual(['A', 'B', 'C', 'B']);
});

test('the main button steps to the last page and completes there', () => {
  const complete = jest.fn();
  render(<ContinuePager pages={pages} initialPageIndex={1} showContinue onComplete={complete} />);
  const press = () => act(() => fireEvent.press(screen.getByText('Continue')));
  press();
  expect(complete).not.toHaveBeenCalled();
  press();
  expect(complete).toHaveBeenCalledTimes(1);
});

test('with an action of its own for the main button, the second one steps and completes', () => {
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
  fireEvent.press(screen.getByText('Claim'));
  fireEvent.press(screen.getByText('Later'));
  expect(complete).not.toHaveBeenCalled();
  fireEvent.press(screen.getByText('Later'));
  expect([claim, complete].map((action) => action.mock.calls.length)).toEqual([1, 1]);
});
