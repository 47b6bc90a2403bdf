/*
 * Shows the parts of a modal both directly on the page and inside real modals. One state names the
 * open modal, buttons set it, and close clears it again. The same Question serves as the inline
 * card, the question dialog and the content of the busy one, so these can be compared.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { MyColors } from '@/domain/Theme';
import { BlueButton } from '@/ui/Buttons';
import { ErrorView } from '@/ui/ErrorView';
import {
  ErrorIconText,
  ModalButtonContainer,
  ModalSubtitle,
  ModalTitle,
  ModalViewContainer,
} from '@/ui/ModalParts';
import { MyModal } from '@/ui/MyModal';

const noop = () => {};

export function Dialogs() {
  // One value instead of three flags, so at most one of the modals is visible.
  const [open, setOpen] = useState<'question' | 'error' | 'busy'>();
  const close = () => setOpen(undefined);
  return (
    <View style={styles.column}>
      <BlueButton title="Question" onPress={() => setOpen('question')} />
      <BlueButton title="Error" onPress={() => setOpen('error')} />
      <BlueButton
        title="Busy for two seconds"
        onPress={() => {
          setOpen('busy');
          // The busy modal ends by this timer, without any press. Since close sets undefined
          // whatever is open, it does not depend on the state at the time it was scheduled.
          setTimeout(close, 2000);
        }}
      />
      <View style={styles.card}>
        <Question onDone={noop} />
      </View>

      <MyModal visible={open === 'question'}>
        <Question onDone={close} />
      </MyModal>
      <MyModal visible={open === 'error'} title="With a heading">
        <ErrorView title="Unable to start round" desc="Please try again later." onDismiss={close} />
      </MyModal>
      <MyModal visible={open === 'busy'} isLoading>
        <Question onDone={close} />
      </MyModal>
    </View>
  );
}

/**
 * Used above its declaration, which works because function declarations are hoisted. All three
 * buttons call onDone, so any answer closes the dialog, while the inline copy gets noop and stays.
 */
function Question({ onDone }: { onDone: () => void }) {
  return (
    <ModalViewContainer>
      <ModalTitle title="Leave this round and lose your place?" />
      <ModalSubtitle subtitle="Your place in the queue goes to the next player." />
      <ErrorIconText message="The hole starts in a minute." />
      <ModalButtonContainer
        buttonOneTitle="Leave"
        buttonOneSubtitle="No refund"
        buttonOneOnPress={onDone}
        buttonTwoTitle="Watch instead"
        buttonTwoOnPress={onDone}
        buttonThreeTitle="Stay"
        buttonThreeOnPress={onDone}
      />
    </ModalViewContainer>
  );
}

/**
 * Only the inline copy uses card; it supplies the background and rounded corners there, outside
 * any modal.
 */
const styles = StyleSheet.create({
  column: { gap: 10 },
  card: { borderRadius: 10, backgroundColor: MyColors.orange },
});
