import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import { appState } from '@/platform/appState';
import type { DeviceAppState } from '@/platform/deviceTypes';

type Callback = () => unknown;

function useTransitions(onForeground?: Callback, onBackground?: Callback) {
  const [state, setState] = useState(appState.current);
  const previous = useRef(state);

  const follow = useCallback(
    (next: DeviceAppState) => {
      const last = previous.current;
      previous.current = next;
      setState(next);
      if (next === 'active' && last !== 'active') onForeground?.();
      // Phones that pass through "inactive" on their way report twice.
      if (next === 'background' || (next === 'inactive' && last !== 'background')) onBackground?.();
    },
    [onForeground, onBackground],
  );
  return { state, follow };
}

/** Tells when the app comes and goes. Keep the callbacks' identity stable with useCallback. */
export function useAppState(onForeground?: Callback, onBackground?: Callback) {
  const { state, follow } = useTransitions(onForeground, onBackground);
  useEffect(() => appState.onChange(follow), [follow]);
  return state;
}

/** The same while the screen is focused. The callbacks of the first render stay; later ones are ignored. */
export function useFocusedAppState(onForeground?: Callback, onBackground?: Callback) {
  const [first] = useState({ onForeground, onBackground });
  const { state, follow } = useTransitions(first.onForeground, first.onBackground);
  useFocusEffect(useCallback(() => appState.onChange(follow), [follow]));
  return state;
}
