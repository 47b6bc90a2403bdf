import { Asset } from 'expo-asset';
import { simulated } from './simulatedDevice';
import type { LoadedSound, SoundFile, SoundService } from './sound';

let openedMixer: AudioContext | undefined;

/** Unlike an <audio> element, the browser's mixer joins loops without a gap. Tests outside a browser have none. */
function openMixer() {
  if (openedMixer || typeof AudioContext === 'undefined') return openedMixer;
  const mixer = new AudioContext();
  // Browsers stay silent until the page has been touched.
  for (const touch of ['pointerdown', 'keydown'])
    window.addEventListener(touch, () => void mixer.resume(), { capture: true });
  openedMixer = mixer;
  return mixer;
}

const recordings = new Map<string, Promise<AudioBuffer>>();

function fetchRecording(mixer: AudioContext, { id, source }: SoundFile) {
  const known = recordings.get(id);
  if (known) return known;
  const recording = fetch(Asset.fromModule(source).uri)
    .then((response) => response.arrayBuffer())
    .then((bytes) => mixer.decodeAudioData(bytes));
  recordings.set(id, recording);
  recording.catch(() => recordings.delete(id));
  return recording;
}

export const soundService: SoundService = {
  async load(file, { isLooping = false, onStatus } = {}) {
    await simulated.call('sound.load', file.id);
    const mixer = openMixer();
    const recording = mixer && (await fetchRecording(mixer, file));
    const volume = mixer?.createGain();
    if (mixer) volume?.connect(mixer.destination);

    let isLoaded = true;
    let isPlaying = false;
    let isMuted = false;
    let heard: AudioBufferSourceNode | undefined;
    const report = (didJustFinish = false) => onStatus?.({ isPlaying, isMuted, isLooping, didJustFinish });
    const silence = () => {
      if (heard) heard.onended = null;
      heard?.stop();
      heard = undefined;
      isPlaying = false;
    };
    const finish = () => {
      silence();
      report(true);
    };

    const sound: LoadedSound = {
      get isLoaded() {
        return isLoaded;
      },
      get isPlaying() {
        return isPlaying;
      },
      play() {
        if (!isPlaying) sound.replay();
      },
      replay() {
        if (!isLoaded) return;
        silence();
        simulated.record('sound.play', file.id);
        isPlaying = true;
        report();
        // Effects that nobody could hear yet must not all burst out at the first touch.
        if (!isLooping && mixer?.state !== 'running') return finish();
        if (!mixer || !recording || !volume) return;
        heard = new AudioBufferSourceNode(mixer, { buffer: recording, loop: isLooping });
        heard.onended = finish;
        heard.connect(volume);
        heard.start();
      },
      stop() {
        if (!isPlaying) return;
        simulated.record('sound.stop', file.id);
        silence();
        report();
      },
      setMuted(muted) {
        isMuted = muted;
        if (volume) volume.gain.value = muted ? 0 : 1;
        report();
      },
      unload() {
        sound.stop();
        volume?.disconnect();
        isLoaded = false;
      },
    };
    return sound;
  },
};
