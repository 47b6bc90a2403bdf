import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { backgroundMusicAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { appState } from '@/platform/appState';
import { type LoadedSound, type SoundStatus, soundService } from '@/platform/sound';
import { StorageHelper } from '@/services/storage';
import { MutingType, type Sound, type SoundId } from './Sounds';

const log = new ZbqLogger('useSoundPlayer');

type OnStatus = (status: SoundStatus) => void;
type Entry = { id: SoundId; sound: LoadedSound };

const isMuted = (type: MutingType) =>
  type === MutingType.InGame ? StorageHelper.getMuteInGameSound() : StorageHelper.getMuteMusicAndNav();

/** Counts what was asked of the background music, so that a track that loads too late knows it. */
let musicRequests = 0;

function unloadBackgroundMusic() {
  musicRequests += 1;
  const music = appStore.get(backgroundMusicAtom);
  try {
    music?.sound.unload();
  } catch (error) {
    log.warn('failed to unload BackgroundMusic', music?.id, error);
  }
}

/** A phone plays whatever it is told to, also over another app. */
const untilInFront = () =>
  new Promise<void>((resolve) => {
    if (appState.current() === 'active') return resolve();
    const end = appState.onChange((state) => {
      if (state !== 'active') return;
      end();
      resolve();
    });
  });

async function playMusic(music: Sound, onStatus?: OnStatus) {
  const current = appStore.get(backgroundMusicAtom);
  if (current?.sound.isLoaded && current.id === music.id) {
    // An iPhone may have silenced what should play.
    if (current.sound.isPlaying) current.sound.play();
    else current.sound.replay();
    return;
  }
  unloadBackgroundMusic();
  const request = musicRequests;
  const sound = await soundService.load(music, { isLooping: true, onStatus });
  await untilInFront();
  if (request !== musicRequests) {
    sound.unload();
    return;
  }
  appStore.set(backgroundMusicAtom, { id: music.id, sound });
  // Muted while it loaded: it waits for the switch to be turned back.
  if (isMuted(music.mutingType)) sound.setMuted(true);
  else sound.play();
}

function setSoundMuteStatusByMutingType(type: MutingType, muted: boolean) {
  const music = appStore.get(backgroundMusicAtom)?.sound;
  if (type !== MutingType.Nav || !music?.isLoaded) return;
  music.setMuted(muted);
  if (muted) music.stop();
  else music.play();
}

class SoundPlayer {
  readonly loadedSoundsRef = { current: [] as Entry[] };
  private readonly inFlight = new Set<SoundId>();
  private isLeft = false;

  constructor(private readonly releasesOnLeaving: boolean) {}

  playSound = async (sound: Sound, onStatus?: OnStatus) => {
    if (this.inFlight.has(sound.id) || isMuted(sound.mutingType)) return;
    this.inFlight.add(sound.id);
    try {
      if (sound.mutingType === MutingType.Music) await playMusic(sound, onStatus);
      else await this.playEffect(sound, onStatus);
    } catch (error) {
      log.warn('Error in playing sound', sound.id, error);
    } finally {
      this.inFlight.delete(sound.id);
    }
  };

  private async playEffect(sound: Sound, onStatus?: OnStatus) {
    const existing = this.loadedSoundsRef.current.find(({ id }) => id === sound.id);
    if (existing) existing.sound.replay();
    else (await this.loadSound(sound, onStatus)).sound.play();
  }

  loadSound = async (sound: Sound, onStatus?: OnStatus): Promise<Entry> => {
    const follow = (now: SoundStatus) => {
      onStatus?.(now);
      if (now.didJustFinish && this.isLeft) entry.sound.unload();
    };
    const entry: Entry = {
      id: sound.id,
      sound: await soundService.load(sound, { onStatus: follow }),
    };
    if (this.isLeft && this.releasesOnLeaving) entry.sound.unload();
    else if (sound.mutingType !== MutingType.Music) this.loadedSoundsRef.current.push(entry);
    return entry;
  };

  stopSoundById = (id: SoundId, unload = false) => {
    const entries = this.loadedSoundsRef.current;
    entries.find((entry) => entry.id === id)?.sound.stop();
    if (!unload) return;
    for (const entry of entries) if (entry.id === id) entry.sound.unload();
    this.loadedSoundsRef.current = entries.filter((entry) => entry.id !== id);
  };

  clearAllSounds = () => {
    for (const { sound } of this.loadedSoundsRef.current) sound.unload();
    this.loadedSoundsRef.current = [];
  };

  enter = () => {
    this.isLeft = false;
    return this.leave;
  };

  private leave = () => {
    this.isLeft = true;
    if (this.releasesOnLeaving) {
      this.clearAllSounds();
      return;
    }
    // What still plays may end: a button's click is heard although the button is gone.
    for (const { sound } of this.loadedSoundsRef.current) if (!sound.isPlaying) sound.unload();
    this.loadedSoundsRef.current = [];
  };
}

/** Plays sounds for one screen or widget. The background music is everybody's and outlives it. */
export function useSoundPlayer(releaseOnLeaving = false) {
  const [player] = useState(() => new SoundPlayer(releaseOnLeaving));
  const backgroundMusic = useAtomValue(backgroundMusicAtom, { store: appStore });
  useEffect(() => player.enter(), [player]);

  const { playSound, loadSound, stopSoundById, clearAllSounds, loadedSoundsRef } = player;
  return {
    playSound,
    loadSound,
    stopSoundById,
    clearAllSounds,
    unloadBackgroundMusic,
    setSoundMuteStatusByMutingType,
    loadedSoundsRef,
    backgroundMusic,
  };
}
