import { useAtomValue } from 'jotai';
import { useEffect } from 'react';
import { mediaProviderClientChannelsAtom } from '@/domain/atoms/courses';
import { MediaProviderConnectionStateLocal, MediaProviderMediaModeLocal } from '@/domain/LocalEnums';
import { SoundId, Sounds } from '@/ui/Sounds';
import type { useSoundPlayer } from '@/ui/useSoundPlayer';
import type { Round } from './Round';

const { Mixed, AudioOnly } = MediaProviderMediaModeLocal;

/** Music plays unless the green itself can be heard. */
export function useHoleSound(
  round: Round,
  { playSound, backgroundMusic }: ReturnType<typeof useSoundPlayer>,
) {
  const channels = useAtomValue(mediaProviderClientChannelsAtom);
  const isGreenHeard = channels.some(
    ({ connectionState, mediaMode }) =>
      connectionState === MediaProviderConnectionStateLocal.Connect &&
      (mediaMode === Mixed || mediaMode === AudioOnly),
  );

  useEffect(() => {
    // The results play their own while this screen still slides away.
    if (round.hasLeft) return;
    if (!isGreenHeard && !(backgroundMusic?.id === SoundId.InGameMusic && backgroundMusic.sound.isLoaded)) {
      playSound(Sounds.InGameMusic);
      return;
    }
    const music = backgroundMusic?.sound;
    if (!music?.isLoaded) return;
    // Also where it is taken to be silent: after a call an iPhone lets it go on by itself.
    if (isGreenHeard) music.stop();
    else if (!music.isPlaying) music.play();
  }, [round, isGreenHeard, backgroundMusic, playSound]);
}
