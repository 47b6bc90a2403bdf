/*
 * Opens the token recharge modal for a request of 100 tokens, inside the signed-in wrapper and the
 * purchase context. When the modal closes, the reason it gives appears as the button's subtitle.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { IAPContext } from '@/store/IAPContext';
import { RechargeTokensModal } from '@/store/RechargeTokensModal';
import { BlueButton } from '@/ui/Buttons';
import { SignedIn } from '../SignedIn';

/** Press a pack: the simulated shop sells it at once. */
export function Recharge() {
  const [isOpen, setIsOpen] = useState(false);
  const [reason, setReason] = useState('');
  return (
    <SignedIn>
      <IAPContext>
        <View>
          <BlueButton title="Recharge tokens" subTitle={reason} onPress={() => setIsOpen(true)} />
        </View>
        <RechargeTokensModal
          visible={isOpen}
          tokensRequested={100}
          getBackDrop
          onClose={(why) => {
            // The modal may close without a reason, and "dismissed" is shown then. The nullish
            // check replaces only null or undefined, so any other reason is shown unchanged.
            setReason(why ?? 'dismissed');
            setIsOpen(false);
          }}
        />
      </IAPContext>
    </SignedIn>
  );
}
