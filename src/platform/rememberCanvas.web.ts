import type { rememberCanvas as Remember } from './rememberCanvas';

type ById = Record<number, unknown>;

/** In the browser the canvas library keeps every view that it has ever drawn, with its last picture. */
export const rememberCanvas: typeof Remember = (canvas) => {
  const id = canvas?.getNativeId();
  if (id === undefined) return undefined;
  return () => {
    const { SkiaViewApi } = globalThis as unknown as { SkiaViewApi: { views: ById; deferedPictures: ById } };
    delete SkiaViewApi.views[id];
    delete SkiaViewApi.deferedPictures[id];
  };
};
