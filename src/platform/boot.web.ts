import { LoadSkiaWeb } from '@shopify/react-native-skia/lib/module/web';
import type { boot as Boot } from './boot';
import './simulatedDevice';

type Surface = { delete?: () => void; dispose(): void };
type CanvasKit = {
  MakeWebGLCanvasSurface(canvas: HTMLCanvasElement): Surface;
  MakeSWCanvasSurface(canvas: HTMLCanvasElement): Surface;
};

/** The page has had the library compiled in another thread; null when that failed. */
const { compiledCanvas } = globalThis as { compiledCanvas?: Promise<WebAssembly.Module | null> };

async function loadCanvas() {
  const compiled = await compiledCanvas;
  if (!compiled) return LoadSkiaWeb({ locateFile: (file) => `/${file}` });
  // The library takes no compiled module: it is handed over where it would compile its own file, here an empty one.
  const { instantiateStreaming } = WebAssembly;
  WebAssembly.instantiateStreaming = async (_file, imports) => ({
    module: compiled,
    instance: await WebAssembly.instantiate(compiled, imports),
  });
  try {
    await LoadSkiaWeb({ locateFile: () => 'data:,' });
  } finally {
    WebAssembly.instantiateStreaming = instantiateStreaming;
  }
}

/** Loads the canvas library; its drawings are made at import, so screens must come later. */
export const boot: typeof Boot = async () => {
  await loadCanvas();
  const { CanvasKit } = globalThis as unknown as { CanvasKit: CanvasKit };
  const surfaces = new WeakMap<HTMLCanvasElement, Surface>();
  // Browsers allow some 16 WebGL contexts, and a list of buttons needs more: draw in software.
  CanvasKit.MakeWebGLCanvasSurface = (canvas) => {
    canvas.getContext('2d');
    // A hidden canvas has no size, and without a surface its view would throw.
    canvas.width ||= 1;
    canvas.height ||= 1;
    // A view that changes its size forgets the surface it had.
    surfaces.get(canvas)?.delete?.();

    const surface = CanvasKit.MakeSWCanvasSurface(canvas);
    // Views only delete their surface, which would leave its pixels in memory; `dispose` frees both.
    surface.delete = () => {
      surfaces.delete(canvas);
      delete surface.delete;
      surface.dispose();
    };
    surfaces.set(canvas, surface);
    return surface;
  };
};
