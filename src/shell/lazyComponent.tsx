import { type ComponentType, useEffect, useState } from 'react';
import { ZbqLogger } from '@/domain/ZbqLogger';

const log = new ZbqLogger('lazyComponent');

/**
 * A component whose file is loaded when it is first shown. React's own lazy components keep the player waiting for
 * 300 ms whenever several of them appear in a row.
 */
export function lazyComponent<Props extends object>(load: () => Promise<ComponentType<Props>>) {
  let loading: Promise<ComponentType<Props>> | undefined;
  let loaded: ComponentType<Props> | undefined;
  // The file travels while the screens around it are still being drawn.
  const begin = () => {
    loading ??= load();
    return loaded;
  };

  // biome-ignore lint/correctness/noComponentHookFactories: called once per file, in the tables of screens and modals
  return function LazyComponent(props: Props) {
    const [Component, setComponent] = useState<ComponentType<Props> | undefined>(() => begin());
    useEffect(() => {
      if (Component) return;
      loading?.then(
        (component) => {
          loaded = component;
          setComponent(() => component);
        },
        (error) => {
          loading = undefined;
          log.error('a screen could not be loaded', error);
        },
      );
    }, [Component]);
    return Component ? <Component {...props} /> : null;
  };
}
