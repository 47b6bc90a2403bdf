/*
 * Checks that the share button vanishes once the referral data forbids inviting, and that bold
 * tags turn into italic spans without leaving a trace in the text.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { appStore } from '@/domain/atoms/appStore';
import { userReferralDataAtom } from '@/domain/atoms/user';
import { replaceBoldTagsWithComponents } from './replaceBoldTagsWithComponents';
import { ShareButton } from './ShareButton';

test('players who may not invite have no button for it', () => {
  render(<ShareButton onPress={() => {}} />);
  screen.getByText('Get FREE Tokens!');
  // Set after the first render, so this also proves that a mounted button reacts to the atom.
  act(() => appStore.set(userReferralDataAtom, { userReferralDTO: { rewardType: 3 } }));
  expect(screen.toJSON()).toBeNull();
});

test.each([
  ['plain', []],
  ['<<BOLD>>One<</BOLD>> and <<BOLD>>two<</BOLD>>!', ['One', 'two']],
])('%s', (text, bold) => {
  render(<Text testID="all">{replaceBoldTagsWithComponents(text)}</Text>);
  expect(screen.getByTestId('all')).toHaveTextContent(text.replace(/<<\/?BOLD>>/g, ''));
  // Without tags both lists are empty.
  expect(bold.map((span) => screen.getByText(span).props.style.fontStyle)).toEqual(bold.map(() => 'italic'));
});
