import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ModalKeys } from '@/domain/NavScreenKeys';
import { closeModal, type ModalParams } from '@/shell/modalStack';
import { PrizeBoxView } from './PrizeBoxView';

export function PrizeBoxModal({ prizeBoxes, prizes }: ModalParams['PrizeBoxModal']) {
  const { top, bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.window, { paddingTop: top, paddingBottom: bottom }]}>
      <PrizeBoxView
        prizeBoxes={prizeBoxes ?? []}
        prizes={prizes ?? []}
        onClose={() => closeModal(ModalKeys.PrizeBoxModal)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1, width: '100%', alignItems: 'center' },
});
