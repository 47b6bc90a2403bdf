import { LoadSkiaWeb } from '@shopify/react-native-skia/lib/module/web';
import type { boot as Boot } from './boot';
import './simulatedDevice';

type CanvasKit = {
  MakeWebGLCanvasSurface(canvas: HTMLCanvasElement): unknown;
  MakeSWCanvasSurface(canvas: HTMLCanvasElement): unknown;
};

/** Loads the canvas library; its drawings are made at import, so screens must come later. */
export const boot: typeof Boot = async () => {
  await LoadSkiaWeb({ locateFile: (file) => `/${file}` });
  const { CanvasKit } = globalThis as unknown as { CanvasKit: CanvasKit };
  // Browsers allow some 16 WebGL contexts, and a list of buttons needs more: draw in software.
  CanvasKit.MakeWebGLCanvasSurface = (canvas) => {
    canvas.getContext('2d');
    return CanvasKit.MakeSWCanvasSurface(canvas);
  };
};
