/** Android has sound for 40 players, and ends one only when it is released. */
let mockHeld = 0;
let mockIsOnCall = false;
jest.mock('expo-audio', () => ({
  createAudioPlayer() {
    let isReleased = false;
    mockHeld += 1;
    const use = () => {
      if (isReleased) throw new Error('This player was released');
    };
    return {
      addListener: (_event: string, hear: (status: object) => void) =>
        hear(mockHeld > 40 ? { error: 'No more sound' } : { isLoaded: true }),
      play() {
        use();
        if (mockIsOnCall) throw new Error('The audio session could not be activated');
      },
      pause: use,
      remove: use,
      seekTo: async () => use(),
      release() {
        isReleased = true;
        mockHeld -= 1;
      },
    };
  },
}));
const { soundService } = jest.requireActual<typeof import('./sound')>('./sound');

test('the hundredth sound is heard like the first, and stays silent once unloaded', async () => {
  for (let count = 0; count < 100; count += 1) {
    const sound = await soundService.load({ id: 'TabClick', source: 1 });
    sound.replay();
    sound.unload();
    for (const ask of [sound.play, sound.replay, sound.stop, sound.unload]) ask();
  }
});

test('on a phone that is on a call nothing plays, and nothing breaks', async () => {
  const sound = await soundService.load({ id: 'TabClick', source: 1 });
  mockIsOnCall = true;
  sound.play();
  expect(sound.isPlaying).toBe(false);
  mockIsOnCall = false;
  sound.play();
  expect(sound.isPlaying).toBe(true);
  sound.unload();
});
