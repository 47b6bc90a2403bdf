import type { forgetCanvas as Forget } from './forgetCanvas';

type Views = Record<string, unknown>;

/** In the browser the canvas library keeps every view that it has ever drawn, with its last picture. */
export const forgetCanvas: typeof Forget = (canvas = -1) => {
  const { SkiaViewApi } = globalThis as { SkiaViewApi?: { views: Views; deferedPictures: Views } };
  delete SkiaViewApi?.views[canvas];
  delete SkiaViewApi?.deferedPictures[canvas];
};
