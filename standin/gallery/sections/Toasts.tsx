import { useState } from 'react';
import { View } from 'react-native';
import { MyColors } from '@/domain/Theme';
import { BlueButton, GreenButton, RedButton } from '@/ui/Buttons';
import { ModalTitle, ModalViewContainer } from '@/ui/ModalParts';
import { MyModal } from '@/ui/MyModal';
import { showToastModal } from '@/ui/showToastModal';

const succeed = () =>
  showToastModal({
    iconType: 'success',
    message: "Queue joined successfully, you're up shortly!",
    color: MyColors.green,
    timeoutInMs: 10_000,
  });
const fail = () =>
  showToastModal({
    iconType: 'error',
    message: 'The purchase could not be completed. '.repeat(6),
    color: MyColors.red,
    timeoutInMs: 6000,
  });
const inform = () =>
  showToastModal({ iconType: 'info', message: 'Good to know', color: MyColors.gray, timeoutInMs: 2000 });

export function Toasts() {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <View style={{ gap: 10 }}>
      <GreenButton title="Success" onPress={succeed} />
      <RedButton title="Error, long text" onPress={fail} />
      <BlueButton title="Info" onPress={inform} />
      <BlueButton title="Above a dialog" onPress={() => setIsOpen(true)} />
      <MyModal visible={isOpen}>
        <ModalViewContainer>
          <ModalTitle title="A dialog" />
          <GreenButton title="Raise a toast" onPress={succeed} />
          <BlueButton title="Close" onPress={() => setIsOpen(false)} />
        </ModalViewContainer>
      </MyModal>
    </View>
  );
}
