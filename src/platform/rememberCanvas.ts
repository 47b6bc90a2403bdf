import type { CanvasRef } from '@shopify/react-native-skia';

/** For the effect of what shows a canvas: gives what to do once it has gone. Phones need nothing of the kind. */
export const rememberCanvas: (canvas: CanvasRef | null) => (() => void) | undefined = () => undefined;
