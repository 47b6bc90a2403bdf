import { AppState as NativeAppState } from 'react-native';
import type { DeviceAppState } from './deviceTypes';

export type AppState = {
  current(): DeviceAppState;
  /** Returns its end. */
  onChange(listener: (state: DeviceAppState) => void): () => void;
};

// The toolkit also knows "unknown" (before the first report) and "extension" (never for an app).
const readState = (state: string | null): DeviceAppState =>
  state === 'background' || state === 'inactive' ? state : 'active';

export const appState: AppState = {
  current: () => readState(NativeAppState.currentState),
  onChange(listener) {
    const subscription = NativeAppState.addEventListener('change', (state) => listener(readState(state)));
    return () => subscription.remove();
  },
};
