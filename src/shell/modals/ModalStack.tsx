import { useAtomValue, useSetAtom } from 'jotai';
import { type ComponentType, useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { interpolate, useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { MyColors } from '@/domain/Theme';
import { backButton } from '@/platform/backButton';
import { Arriving } from '@/ui/TapGuard';
import { Frame } from '../frame/Frame';
import { closeModal, type OpenModal, openModalsAtom } from '../modalStack';
import { modals } from '../modals';

const SPRING = { damping: 10, mass: 0.35, stiffness: 100, overshootClamping: true };

/** Shows the stacked modals over every screen. */
export function ModalStack() {
  const openModals = useAtomValue(openModalsAtom);
  const setOpenModals = useSetAtom(openModalsAtom);
  const isOpen = openModals.length > 0;

  // Modals close by their own buttons only; meanwhile the screen behind them must not go back.
  useEffect(() => (isOpen ? backButton.onPress(() => true) : undefined), [isOpen]);
  // What stood in front of the app when it was taken down must not come back with it.
  useEffect(() => () => setOpenModals([]), [setOpenModals]);

  return openModals.map((modal) => (
    <Layer
      key={modal.id}
      modal={modal}
      onGone={() => setOpenModals((open) => open.filter(({ id }) => id !== modal.id))}
    />
  ));
}

function Layer({ modal, onGone }: { modal: OpenModal; onGone: () => void }) {
  const { height } = useWindowDimensions();
  const offset = useSharedValue(height);
  const { Component, backdropOpacity } = modals[modal.key] as {
    Component: ComponentType<object>;
    backdropOpacity: number;
  };

  const { isClosing } = modal;
  const [hasArrived, setHasArrived] = useState(false);
  const rest = () => (isClosing ? onGone() : setHasArrived(true));
  // biome-ignore lint/correctness/useExhaustiveDependencies: moves when the modal opens and closes, not when drawn
  useEffect(() => {
    offset.value = withSpring(isClosing ? height : 0, SPRING, (finished) => {
      if (finished) scheduleOnRN(rest);
    });
  }, [isClosing]);

  const dim = useAnimatedStyle(() => ({
    opacity: interpolate(offset.value, [0, height], [backdropOpacity, 0]),
  }));
  const move = useAnimatedStyle(() => ({ transform: [{ translateY: offset.value }] }));
  return (
    <View accessibilityViewIsModal style={styles.layer} testID={`modal-${modal.key}`}>
      <Animated.View style={[styles.backdrop, dim]} />
      {/* Nor may a second tap on the button that closed it act again. */}
      <Arriving hasArrived={hasArrived && !isClosing} style={styles.whole}>
        <Animated.View style={[styles.content, move]}>
          <Frame name={modal.key} onLeave={() => closeModal(modal.key)}>
            <Component {...modal.params} />
          </Frame>
        </Animated.View>
      </Arriving>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 1500, elevation: 1500 },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: MyColors.black },
  content: { flex: 1, alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none' },
  whole: { flex: 1 },
});
