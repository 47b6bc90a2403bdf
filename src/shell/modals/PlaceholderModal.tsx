import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { ModalKeys } from '@/domain/NavScreenKeys';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { ModalButtonContainer, ModalSubtitle, ModalTitle } from '@/ui/ModalParts';
import { closeModal } from '../modalStack';

/** Says which modal is open, in place of one that is still to come. */
export function PlaceholderModal({ modalKey: key, ...params }: { modalKey: ModalKeys }) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <View style={styles.card}>
      <ModalTitle title={key} />
      <ModalSubtitle subtitle={JSON.stringify(params)} />
      <ModalButtonContainer
        buttonOneTitle={texts[ServerTextKey.CLOSE]}
        buttonOneOnPress={() => closeModal(key)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { width: '90%', padding: 20, borderRadius: 10, backgroundColor: MyColors.orange },
});
