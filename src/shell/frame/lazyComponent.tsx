import { type ComponentType, useEffect, useState } from 'react';

/**
 * A component whose file is loaded when it is first shown, or before by `fetch`: then it is drawn at once. React's own
 * lazy components keep the player waiting for 300 ms whenever several of them appear in a row. A file that fails to
 * load is thrown to the frame around the component, which offers another try.
 */
export function lazyComponent<Props extends object>(load: () => Promise<ComponentType<Props>>) {
  let loading: Promise<void> | undefined;
  let loaded: ComponentType<Props> | undefined;
  const fetch = () => {
    loading ??= load().then(
      (component) => {
        loaded = component;
      },
      (failure) => {
        loading = undefined;
        throw failure ?? new Error('A screen could not be loaded');
      },
    );
    return loading;
  };

  // biome-ignore lint/correctness/noComponentHookFactories: called once per file, in the tables of screens and modals
  function LazyComponent(props: Props) {
    const [Component, setComponent] = useState<ComponentType<Props> | undefined>(() => {
      // The file travels while the screens around it are still being drawn.
      void fetch();
      return loaded;
    });
    const [error, setError] = useState<unknown>();
    useEffect(() => {
      if (!Component) fetch().then(() => setComponent(() => loaded), setError);
    }, [Component]);
    if (error) throw error;
    return Component ? <Component {...props} /> : null;
  }
  return Object.assign(LazyComponent, { fetch });
}
