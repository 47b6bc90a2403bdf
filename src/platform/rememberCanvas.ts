import type { CanvasRef } from '@shopify/react-native-skia';
import { appState } from './appState';

/**
 * For the effect of what shows a canvas: gives what to do once it has gone. After a look at another app Android has lost
 * the pictures in an open dialog.
 */
export const rememberCanvas = (canvas: CanvasRef | null): (() => void) | undefined =>
  appState.onChange((state) => {
    if (state === 'active') canvas?.redraw?.();
  });
