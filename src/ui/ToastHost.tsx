import { atom, useAtomValue, useSetAtom } from 'jotai';
import { useEffect, useId } from 'react';
import { StyleSheet, View } from 'react-native';
import { toastsAtom } from './showToastModal';
import { ToastModal } from './ToastModal';

const hostsAtom = atom<readonly string[]>([]);

/**
 * Draws the toasts above what it stands beside. Phones put dialogs into windows of their own, so each of those
 * has a host too; the newest one draws.
 */
export function ToastHost() {
  const id = useId();
  const setHosts = useSetAtom(hostsAtom);
  const isOnTop = useAtomValue(hostsAtom).at(-1) === id;
  useEffect(() => {
    setHosts((hosts) => [...hosts, id]);
    return () => setHosts((hosts) => hosts.filter((host) => host !== id));
  }, [id, setHosts]);

  return isOnTop && <Toasts />;
}

function Toasts() {
  const toasts = useAtomValue(toastsAtom);
  return (
    toasts.length > 0 && (
      <View style={styles.layer}>
        {toasts.map(({ id, ...toast }) => (
          <ToastModal key={id} {...toast} />
        ))}
      </View>
    )
  );
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    zIndex: 3000,
    elevation: 3000,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
});
