import { createAudioPlayer } from 'expo-audio';
import { appState } from './appState';

export type SoundStatus = {
  isPlaying: boolean;
  isMuted: boolean;
  isLooping: boolean;
  didJustFinish: boolean;
};
export type SoundFile = { id: string; source: number };
export type SoundOptions = { isLooping?: boolean; onStatus?: (status: SoundStatus) => void };

/** A sound in memory. Once unloaded it stays silent, whatever it is asked for. */
export type LoadedSound = {
  readonly isLoaded: boolean;
  readonly isPlaying: boolean;
  /** From where it stands. */
  play(): void;
  /** From its start, also while it plays. */
  replay(): void;
  stop(): void;
  setMuted(muted: boolean): void;
  unload(): void;
};

export type SoundService = { load(file: SoundFile, options?: SoundOptions): Promise<LoadedSound> };

const SILENCED_WITHIN_MS = 2000;

export const soundService: SoundService = {
  load: ({ source }, { isLooping = false, onStatus } = {}) =>
    new Promise((resolve, reject) => {
      // An effect that ends must not take the sound of a live video with it.
      const player = createAudioPlayer(source, { keepAudioSessionActive: true, updateInterval: 5000 });
      player.loop = isLooping;
      // Phones call a finished sound "not loaded", and forget a wish to play while they buffer.
      let isLoaded = true;
      let isPlaying = false;

      const start = () => {
        isPlaying = true;
        // It begins on the return: phones would play it over another app.
        if (isLooping && appState.current() !== 'active') return;
        try {
          player.play();
        } catch {
          // An iPhone refuses during a call. Music is asked for again after it.
          isPlaying = isLooping;
        }
      };
      const goOn = () => {
        if (isPlaying) start();
      };
      const endReturns = isLooping ? appState.onChange(goOn) : undefined;
      const sound: LoadedSound = {
        get isLoaded() {
          return isLoaded;
        },
        get isPlaying() {
          return isPlaying;
        },
        play: () => {
          if (!isLoaded) return;
          start();
          // Live video that ends silences an iPhone a moment later.
          if (isLooping) setTimeout(goOn, SILENCED_WITHIN_MS);
        },
        replay: () => {
          if (!isLoaded) return;
          isPlaying = true;
          player
            .seekTo(0, 0, 0)
            .catch(() => {}) // it was at its start already
            .then(() => isLoaded && isPlaying && start());
        },
        stop: () => {
          isPlaying = false;
          if (isLoaded) player.pause();
        },
        setMuted: (muted) => {
          if (isLoaded) player.muted = muted;
        },
        unload: () => {
          if (!isLoaded) return;
          isLoaded = false;
          isPlaying = false;
          endReturns?.();
          player.pause();
          player.remove();
          player.release();
        },
      };

      player.addListener('playbackStatusUpdate', (status) => {
        if (status.error) {
          sound.unload();
          reject(new Error(status.error));
          return;
        }
        if (status.isLoaded) resolve(sound);
        const { didJustFinish } = status;
        if (didJustFinish && !isLooping) isPlaying = false;
        onStatus?.({ isPlaying, isMuted: status.mute, isLooping, didJustFinish });
      });
      if (player.isLoaded) resolve(sound);
    }),
};
