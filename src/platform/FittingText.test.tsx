import { render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { FittingText } from './FittingText';

test('the letters of a text that shrinks have the room that phones take it to have', () => {
  const score = '100';
  render(
    <FittingText adjustsFontSizeToFit style={[{ lineHeight: 44 }, { paddingHorizontal: 3 }]}>
      {score}
    </FittingText>,
  );
  const {
    paddingHorizontal = 0,
    marginHorizontal,
    lineHeight,
  } = StyleSheet.flatten(screen.getByText(score).props.style);
  // Android fits the letters into the whole box, and draws them into what the padding leaves of it.
  expect(paddingHorizontal).toBe(0);
  expect(marginHorizontal).toBe(3);
  // As high as an iPhone makes the box of such a line.
  expect(lineHeight).toBeLessThanOrEqual(43.99998);
});
