/*
 * Tells the player that the network is gone, with other words during a round than outside one.
 * Pressing the button swaps the message for a spinner, and a timer swaps it back after 2.5
 * seconds. Whether the modal shows at all rests with the caller's isVisible; nothing here looks at
 * the network.
 */
import { useAtomValue } from 'jotai';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import PuzzledMascotArt from '@/artwork/PuzzledMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { GreenButton } from '@/ui/Buttons';
import { ModalSubtitle, ModalTitle, ModalViewContainer } from '@/ui/ModalParts';
import { MyModal } from '@/ui/MyModal';
import { MySpinner } from '@/ui/MySpinner';

const RECONNECTING_MS = 2500;

type Props = { isVisible: boolean; isInRound: boolean };

/** Stays until the network is back. The phone reconnects by itself; the button only shows that it is at it. */
export function NoConnectionModal({ isVisible, isInRound }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const [isReconnecting, setIsReconnecting] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Clears a pending timer on unmount, so that it can't set state on a component that is gone.
  // Clearing an undefined one does nothing.
  useEffect(() => () => clearTimeout(timer.current), []);

  const reconnect = () => {
    setIsReconnecting(true);
    // One timer at a time is enough: the spinner replaces the button, so no second press can come
    // before this one has run out.
    timer.current = setTimeout(() => setIsReconnecting(false), RECONNECTING_MS);
  };

  return (
    <MyModal visible={isVisible}>
      <ModalViewContainer>
        {isReconnecting ? (
          <>
            <MySpinner color={MyColors.white} />
            <ModalSubtitle subtitle={capitalizeEachWord(texts[ServerTextKey.ATTEMPT_RECONNECT])} />
          </>
        ) : (
          <>
            <ModalTitle title={capitalizeEachWord(texts[ServerTextKey.NO_CONNECTION])} />
            <PuzzledMascotArt width={200} height={200} style={styles.mascot} />
            <ModalSubtitle
              subtitle={
                texts[isInRound ? ServerTextKey.LOST_CONNECTION_ROUND_TXT : ServerTextKey.LOST_CONNECTION_TXT]
              }
            />
            <GreenButton
              title={texts[ServerTextKey.RECONNECT]}
              onPress={reconnect}
              containerStyle={styles.button}
            />
          </>
        )}
      </ModalViewContainer>
    </MyModal>
  );
}

const styles = StyleSheet.create({ mascot: { marginTop: 10 }, button: { marginTop: 20 } });
