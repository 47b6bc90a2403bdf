import { act, renderHook } from '@testing-library/react-native';
import { backgroundMusicAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { type LoadedSound, type SoundFile, type SoundOptions, soundService } from '@/platform/sound';
import { StorageHelper } from '@/services/storage';
import { GetRandomSound, MutingType, SoundCategories, Sounds } from './Sounds';
import { useSoundPlayer } from './useSoundPlayer';

const { BrowsingMusic, InGameMusic, Putt, TabClick } = Sounds;

/** Loads end in the order the test wants; what is loaded notes what is asked of it. */
let log: string[];
let loads: {
  id: string;
  isLooping?: boolean;
  finish: () => Promise<void>;
  fail: () => Promise<void>;
  end: () => void;
}[];

function aSound({ id }: SoundFile): LoadedSound {
  const sound = {
    isLoaded: true,
    isPlaying: false,
    play: () => note('play', true),
    replay: () => note('replay', true),
    stop: () => note('stop', false),
    setMuted: (muted: boolean) => log.push(`${id} ${muted ? 'muted' : 'heard'}`),
    unload: () => {
      sound.isLoaded = false;
      note('unload', false);
    },
  };
  const note = (what: string, isPlaying: boolean) => {
    sound.isPlaying = isPlaying;
    log.push(`${id} ${what}`);
  };
  return sound;
}

beforeEach(() => {
  log = [];
  loads = [];
  appStore.set(backgroundMusicAtom, undefined);
  StorageHelper.setMuteMusicAndNav(false);
  StorageHelper.setMuteInGameSound(false);
  jest.spyOn(soundService, 'load').mockImplementation(
    (file: SoundFile, options?: SoundOptions) =>
      new Promise((resolve, reject) => {
        loads.push({
          id: file.id,
          isLooping: options?.isLooping,
          finish: () => act(async () => resolve(aSound(file))),
          fail: () => act(async () => reject(new Error('no such file'))),
          end: () =>
            options?.onStatus?.({ isPlaying: false, isMuted: false, isLooping: false, didJustFinish: true }),
        });
      }),
  );
});

const aPlayer = (releases = false) => renderHook(() => useSoundPlayer(releases));

test('of two tracks that load at once, only the one asked for last is heard', async () => {
  const home = aPlayer().result.current;
  const game = aPlayer().result.current;
  void home.playSound(BrowsingMusic);
  void game.playSound(InGameMusic);
  await loads[1]?.finish();
  await loads[0]?.finish();
  expect(log).toEqual(['InGameMusic play', 'BrowsingMusic unload']);
  expect(appStore.get(backgroundMusicAtom)?.id).toBe('InGameMusic');
  expect(loads.every(({ isLooping }) => isLooping)).toBe(true);
});

test('music that was unloaded while it loaded stays silent, and can be asked for again', async () => {
  const player = aPlayer().result.current;
  void player.playSound(BrowsingMusic);
  player.unloadBackgroundMusic();
  await loads[0]?.finish();
  expect(log).toEqual(['BrowsingMusic unload']);
  void player.playSound(BrowsingMusic);
  await loads[1]?.finish();
  expect(log.at(-1)).toBe('BrowsingMusic play');
});

test('music that loads while the player is in another app begins on the return', async () => {
  const player = aPlayer().result.current;
  simulatedDevice.appState('background');
  void player.playSound(BrowsingMusic);
  await loads[0]?.finish();
  simulatedDevice.appState('inactive');
  expect(log).toEqual([]);
  await act(async () => simulatedDevice.appState('active'));
  expect(log).toEqual(['BrowsingMusic play']);
});

test('music that plays goes on, stopped music starts again, another track replaces it', async () => {
  const player = aPlayer().result.current;
  void player.playSound(BrowsingMusic);
  await loads[0]?.finish();
  await player.playSound(BrowsingMusic);
  appStore.get(backgroundMusicAtom)?.sound.stop();
  await player.playSound(BrowsingMusic);
  void player.playSound(InGameMusic);
  expect(log).toEqual([
    'BrowsingMusic play',
    'BrowsingMusic play',
    'BrowsingMusic stop',
    'BrowsingMusic replay',
    'BrowsingMusic unload',
  ]);
});

test('an effect loads once, is replayed, and a request while it loads is dropped', async () => {
  const player = aPlayer().result.current;
  void player.playSound(TabClick);
  void player.playSound(TabClick);
  await loads[0]?.finish();
  await player.playSound(TabClick);
  expect(loads).toHaveLength(1);
  expect(log).toEqual(['TabClick play', 'TabClick replay']);
});

test('a sound that failed to load can be asked for again', async () => {
  const player = aPlayer().result.current;
  void player.playSound(TabClick);
  await loads[0]?.fail();
  void player.playSound(TabClick);
  await loads[1]?.finish();
  expect(log).toEqual(['TabClick play']);
});

test('a screen that releases its sounds also drops the one that arrives late; the music goes on', async () => {
  const screen = aPlayer(true);
  void screen.result.current.playSound(InGameMusic);
  void screen.result.current.playSound(Putt);
  await loads[0]?.finish();
  screen.unmount();
  await loads[1]?.finish();
  expect(log).toContain('Putt unload');
  expect(appStore.get(backgroundMusicAtom)?.sound.isPlaying).toBe(true);
});

test('the click of a button that goes away is heard to its end, then released', async () => {
  const button = aPlayer();
  void button.result.current.playSound(TabClick);
  await loads[0]?.finish();
  button.unmount();
  expect(log).toEqual(['TabClick play']);
  loads[0]?.end();
  expect(log.at(-1)).toBe('TabClick unload');
});

test('each switch mutes its own sounds, music at once', async () => {
  const player = aPlayer().result.current;
  void player.playSound(BrowsingMusic);
  await loads[0]?.finish();
  StorageHelper.setMuteMusicAndNav(true);
  player.setSoundMuteStatusByMutingType(MutingType.Nav, true);
  player.setSoundMuteStatusByMutingType(MutingType.InGame, false);
  await player.playSound(TabClick);
  expect(loads).toHaveLength(1);
  void player.playSound(Putt);
  expect(loads).toHaveLength(2);
  player.setSoundMuteStatusByMutingType(MutingType.Nav, false);
  player.unloadBackgroundMusic();
  player.setSoundMuteStatusByMutingType(MutingType.Nav, false);
  expect(log.map((line) => line.replace('BrowsingMusic ', ''))).toEqual([
    'play',
    'muted',
    'stop',
    'heard',
    'play',
    'unload',
  ]);
});

test('the first and the last sound of a category come half as often as the others', () => {
  const draws = Array.from({ length: 600 }, (_, draw) => {
    jest.spyOn(Math, 'random').mockReturnValueOnce((draw + 0.5) / 600);
    return GetRandomSound(SoundCategories.Putt).id;
  });
  const count = (id: string) => draws.filter((drawn) => drawn === id).length;
  expect(['Putt', 'PuttLight', 'PuttMedium', 'PuttHeavy'].map(count)).toEqual([100, 200, 200, 100]);
});

test('the browser adapter notes what would be heard', async () => {
  jest.restoreAllMocks();
  simulatedDevice.reset();
  const player = aPlayer().result.current;
  await act(() => player.playSound(BrowsingMusic));
  expect(appStore.get(backgroundMusicAtom)?.sound.isPlaying).toBe(true);
  player.unloadBackgroundMusic();
  expect(appStore.get(backgroundMusicAtom)?.sound.isPlaying).toBe(false);
  const calls = simulatedDevice.calls().map(({ name, args }) => `${name} ${args}`);
  expect(calls).toEqual(['sound.load BrowsingMusic', 'sound.play BrowsingMusic', 'sound.stop BrowsingMusic']);
});
