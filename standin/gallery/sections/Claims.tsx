/*
 * Lets the prize claim and the username dialog be run by hand for a signed-in player. One state
 * says which dialog is open and another keeps the last outcome, shown as the subtitle of the first
 * button. SignedIn holds everything back until there is a user id.
 */
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { userDataStateAtom } from '@/domain/atoms/user';
import type { UserPrize } from '@/domain/records/prize';
import { PrizeVerificationBottomModal } from '@/prizes/PrizeVerificationBottomModal';
import { ChangeUsernameModal } from '@/shell/ChangeUsernameModal';
import { BlueButton } from '@/ui/Buttons';
import { SignedIn } from '../SignedIn';

const prizes: UserPrize[] = [{ id: 'won', prizeAwarded: { id: 'cap', name: 'Golf Cap' } }];

/** The e-mail code is 123456. */
export function Claims() {
  // A single value for both dialogs means they can never be open together; undefined means neither
  // is.
  const [open, setOpen] = useState<'claim' | 'username'>();
  const [result, setResult] = useState('');
  const user = useAtomValue(userDataStateAtom)?.user;
  // Called during render, end('closed') only builds a handler; the outcome is stored when that
  // handler runs. onError gets setResult directly instead, so an error is shown without closing
  // the dialog.
  const end = (text: string) => () => {
    setResult(text);
    setOpen(undefined);
  };
  // While the user is still unknown, the first test of needsClaimProcess is already true, so the
  // later ones never read from undefined.
  return (
    <SignedIn>
      <View style={styles.column}>
        <BlueButton title="Claim a prize" subTitle={result} onPress={() => setOpen('claim')} />
        <BlueButton title="Choose a username" onPress={() => setOpen('username')} />
      </View>
      {open === 'claim' && (
        <PrizeVerificationBottomModal
          needsClaimProcess={!user?.hasSelectedUsername || !user.verified || !user.hasSelectedCountry}
          prizesToClaim={prizes}
          claimedFrom="Gallery"
          onSuccess={end('claimed')}
          onError={setResult}
          onClose={end('closed')}
        />
      )}
      {open === 'username' && (
        <ChangeUsernameModal isVisible onFinish={end('named')} onCancel={end('cancelled')} />
      )}
    </SignedIn>
  );
}

const styles = StyleSheet.create({ column: { gap: 10 } });
