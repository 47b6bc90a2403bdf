import { useState } from 'react';
import { MyModal } from '@/ui/MyModal';
import { SoundId, Sounds } from '@/ui/Sounds';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { OtherPlayerProfile } from './otherPlayer/OtherPlayerProfile';

type Props = {
  /** Whom to show; the modal is open while this is set. */
  playerId: string | null | undefined;
  /** The caller forgets the player's id. */
  closeModal: () => void;
  /** After each follow or unfollow, for a list that depends on it. */
  refreshList?: () => void;
  /** The modal makes way for the keyboard. */
  keyboardVisible?: boolean;
};

/** Any player's profile, over whatever screen shows their name. */
export function OtherPlayerProfileModal({ playerId, closeModal, refreshList, keyboardVisible }: Props) {
  const { playSound } = useSoundPlayer();
  // The card still shows the player while it slides away.
  const [shownId, setShownId] = useState(playerId);
  if (playerId && playerId !== shownId) setShownId(playerId);

  const close = () => {
    void playSound(Sounds[SoundId.TabClick]);
    closeModal();
  };
  return (
    <MyModal visible={!!playerId && !keyboardVisible} renderInStaticView>
      {!!shownId && (
        <OtherPlayerProfile key={shownId} playerId={shownId} closeModal={close} refreshList={refreshList} />
      )}
    </MyModal>
  );
}
