import { type ComponentType, lazy } from 'react';

/** A component whose file is loaded when it is first shown. */
export const lazyComponent = <Props,>(load: () => Promise<ComponentType<Props>>) =>
  lazy(async () => ({ default: await load() }));
