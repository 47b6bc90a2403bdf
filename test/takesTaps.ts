import { waitFor } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import type { ReactTestInstance } from 'react-test-renderer';

/** A dialog that has just appeared leaves taps unheard for a moment. */
export async function takesTaps(button: ReactTestInstance) {
  await waitFor(
    () => {
      for (let node: ReactTestInstance | null = button; node; node = node.parent) {
        const { pointerEvents } = StyleSheet.flatten(node.props.style) ?? {};
        if (pointerEvents === 'none') throw new Error('The dialog takes no taps');
      }
    },
    { timeout: 20_000 },
  );
  return button;
}
