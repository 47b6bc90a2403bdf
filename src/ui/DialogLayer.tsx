import { NavigationContext, NavigationRouteContext } from '@react-navigation/native';
import { atom, useAtomValue, useSetAtom } from 'jotai';
import {
  Component,
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useId,
  useLayoutEffect,
  useState,
} from 'react';
import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { appStore } from '@/domain/atoms/appStore';
import { device } from '@/platform/device';
import { type DialogLook, PhoneDialog } from '@/platform/PhoneDialog';
import { askForDialog, closeDialog, dialogsAtom } from './dialogTurns';
import { InFront } from './PagerPage';
import { noteChange } from './strayTap';
import { Arriving, TapGuard } from './TapGuard';
import { ToastHost } from './ToastHost';
import { useScreenFocused } from './useScreenFocused';

type Props = DialogLook & { visible?: boolean; children?: ReactNode };

/**
 * The phone's own layer above all screens, also above those that open over the dialog's own: so it shows only while its
 * screen is in front. One that opens by itself waits until no other dialog is open; then its taps count only when the
 * player has seen it.
 */
export function DialogLayer({
  isUncalled = false,
  visible = true,
  ...layer
}: Props & { isUncalled?: boolean }) {
  const isShown = useScreenFocused() && visible;
  return isUncalled ? <UncalledLayer visible={isShown} {...layer} /> : <Layer visible={isShown} {...layer} />;
}

/** Open dialogs, then those that wait until there is none. */
const queueAtom = atom<readonly string[]>([]);
appStore.sub(queueAtom, noteChange);

/** For what opens by itself without being a dialog of the phone's. */
export const isDialogOpenAtom = atom((get) => get(queueAtom).length > 0);

function useQueue(isQueued: boolean, place: 'first' | 'last') {
  const id = useId();
  const setQueue = useSetAtom(queueAtom);
  useEffect(() => {
    if (!isQueued) return;
    setQueue((queue) => (place === 'first' ? [id, ...queue] : [...queue, id]));
    return () => setQueue((queue) => queue.filter((other) => other !== id));
  }, [isQueued, place, id, setQueue]);
  return id;
}

type LayerProps = Props & { visible: boolean };

function UncalledLayer({ visible, children, ...look }: LayerProps) {
  const [isOpen, setIsOpen] = useState(false);
  const id = useQueue(visible, 'last');
  const isNext = useAtomValue(queueAtom)[0] === id;
  const opens = visible && (isOpen || isNext);
  if (opens !== isOpen) setIsOpen(opens);
  return (
    <Layer {...look} visible={isOpen}>
      <TapGuard isUncalled style={styles.whole}>
        {children}
      </TapGuard>
    </Layer>
  );
}

function Layer({ children, ...layer }: LayerProps) {
  useQueue(layer.visible, 'first');
  const PhoneLayer = device.os === 'ios' ? LayerInTurn : OwnLayer;
  return (
    <PhoneLayer {...layer}>
      {/* Before the children: of two dialogs that open at once the inner one is the newer. */}
      <ToastHost />
      {children}
    </PhoneLayer>
  );
}

/** Android shows any number of dialogs, and its gestures end at the border of each. */
function OwnLayer({ visible, children, ...look }: LayerProps) {
  const [hasArrived, setHasArrived] = useState(false);
  if (hasArrived && !visible) setHasArrived(false);
  return (
    <PhoneDialog visible={visible} onArrive={() => setHasArrived(true)} {...look}>
      <GestureHandlerRootView style={styles.whole}>
        <Arriving hasArrived={hasArrived} style={styles.whole}>
          {children}
        </Arriving>
      </GestureHandlerRootView>
    </PhoneDialog>
  );
}

const OuterId = createContext<string | undefined>(undefined);

/**
 * iPhones show dialogs in turns, and a dialog must outlive whoever opened it until it has slid away: so the host draws
 * it, with what its content knows of the place that it was opened from.
 */
function LayerInTurn({ visible, children, ...look }: LayerProps) {
  const id = useId();
  const outerId = useContext(OuterId);
  const navigation = useContext(NavigationContext);
  const route = useContext(NavigationRouteContext);
  const isInFront = useContext(InFront);
  const setDialogs = useSetAtom(dialogsAtom);
  const [, setFailure] = useState(false);

  useLayoutEffect(() => {
    const fail = (error: Error) =>
      setFailure(() => {
        throw error;
      });
    const content = (
      <Content onError={fail}>
        <OuterId value={id}>
          <NavigationContext value={navigation}>
            <NavigationRouteContext value={route}>
              <InFront value={isInFront}>{children}</InFront>
            </NavigationRouteContext>
          </NavigationContext>
        </OuterId>
      </Content>
    );
    setDialogs(askForDialog({ ...look, id, outerId, isOpen: visible, content }));
  });
  useLayoutEffect(() => () => setDialogs(closeDialog(id)), [id, setDialogs]);
  return null;
}

type ContentProps = { onError: (error: Error) => void; children: ReactNode };

/** What breaks in a dialog is told to the screen that opened it. */
class Content extends Component<ContentProps, { isBroken: boolean }> {
  override state = { isBroken: false };
  static getDerivedStateFromError = () => ({ isBroken: true });
  override componentDidCatch(error: Error) {
    this.props.onError(error);
  }
  override render() {
    return !this.state.isBroken && this.props.children;
  }
}

const styles = StyleSheet.create({ whole: { flex: 1 } });
