import type { AppState } from './appState';
import { simulated } from './simulatedDevice';

const page = globalThis.document;

export const appState: AppState = {
  current: () => simulated.appState() ?? (page?.hidden ? 'background' : 'active'),
  onChange(listener) {
    // Once the page has scripted a state, hiding the tab no longer counts.
    const tell = () => simulated.appState() === undefined && listener(appState.current());
    const stopSimulated = simulated.on('appState', listener);
    page?.addEventListener?.('visibilitychange', tell);
    return () => {
      stopSimulated();
      page?.removeEventListener?.('visibilitychange', tell);
    };
  },
};
