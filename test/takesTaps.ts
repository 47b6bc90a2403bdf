import { waitFor } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import type { ReactTestInstance } from 'react-test-renderer';

/** What has just appeared leaves taps unheard for a moment. Give a search for what may be drawn anew meanwhile. */
export async function takesTaps(wanted: ReactTestInstance | (() => ReactTestInstance)) {
  return waitFor(
    () => {
      const button = typeof wanted === 'function' ? wanted() : wanted;
      for (let node: ReactTestInstance | null = button; node; node = node.parent) {
        const { pointerEvents } = StyleSheet.flatten(node.props.style) ?? {};
        if (pointerEvents === 'none') throw new Error('The dialog takes no taps');
      }
      return button;
    },
    { timeout: 20_000 },
  );
}
