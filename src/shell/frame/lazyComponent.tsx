import { type ComponentType, useEffect, useState } from 'react';

/**
 * A component whose file is loaded when it is first shown. React's own lazy components keep the player waiting for
 * 300 ms whenever several of them appear in a row. A file that fails to load is thrown to the frame around the
 * component, which offers another try.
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
    const [error, setError] = useState<unknown>();
    useEffect(() => {
      if (Component) return;
      loading?.then(
        (component) => {
          loaded = component;
          setComponent(() => component);
        },
        (failure) => {
          loading = undefined;
          setError(failure ?? new Error('A screen could not be loaded'));
        },
      );
    }, [Component]);
    if (error) throw error;
    return Component ? <Component {...props} /> : null;
  };
}
