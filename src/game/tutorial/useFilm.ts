import { useEvent, useEventListener } from 'expo';
import { createVideoPlayer } from 'expo-video';
import { useEffect, useState } from 'react';
import { buildSettings } from '@/platform/buildSettings';
import { cleanupAudioIos } from '@/ui/cleanupAudioIos';

const FILM = `${buildSettings.assets}/tutorials/play_tutorial.mp4`;
const LONGEST_LOADING_MS = 15_000;
const SEEK_TOLERANCE = { toleranceBefore: 0.05, toleranceAfter: 0.05 };

/** The silent film of a putt, standing at its beginning. `onPosition` hears where it is, in seconds. */
export function useFilm(reportEverySeconds: number, onPosition: (seconds: number) => void) {
  const [player] = useState(() => {
    const film = createVideoPlayer(FILM);
    film.muted = true;
    film.audioMixingMode = 'mixWithOthers';
    film.seekTolerance = SEEK_TOLERANCE;
    film.timeUpdateEventInterval = reportEverySeconds;
    return film;
  });
  useEffect(
    () => () => {
      // In the browser the reports would go on for good.
      player.timeUpdateEventInterval = 0;
      player.release();
      cleanupAudioIos();
    },
    [player],
  );

  const { status } = useEvent(player, 'statusChange', { status: player.status });
  const [isLoaded, setIsLoaded] = useState(false);
  // A film that seeks or waits for more is loading again.
  if (status === 'readyToPlay' && !isLoaded) setIsLoaded(true);
  const [isLate, setIsLate] = useState(false);
  useEffect(() => {
    if (isLoaded) return;
    const timer = setTimeout(() => setIsLate(true), LONGEST_LOADING_MS);
    return () => clearTimeout(timer);
  }, [isLoaded]);

  useEventListener(player, 'timeUpdate', ({ currentTime }) => {
    if (isLoaded) onPosition(currentTime);
  });
  return { player, isLoaded, hasFailed: status === 'error' || (isLate && !isLoaded) };
}
