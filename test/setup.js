require('react-native-gesture-handler/jestSetup');
require('react-native-reanimated').setUpTests();
require('@shopify/react-native-skia/jestSetup');

// Lists measure themselves before they draw rows; without a layout engine they would stay empty.
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () => {
  const size = (width, height) => () => ({ x: 0, y: 0, width, height });
  return {
    ...jest.requireActual('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
    measureParentSize: size(400, 900),
    measureFirstChildLayout: size(400, 900),
    measureItemLayout: size(100, 100),
  };
});
jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);
jest.mock('react-native-nitro-modules', () => ({ NitroModules: {} }));
jest.mock('react-native-keyboard-controller', () => require('react-native-keyboard-controller/jest'));

// Dialogs stand at once, and say so.
jest.mock('react-native/Libraries/Modal/Modal', () => {
  const { useEffect } = require('react');
  const { View } = require('react-native');
  const Shown = ({ onShow, ...dialog }) => {
    useEffect(() => onShow?.(), []);
    return <View {...dialog} />;
  };
  return { __esModule: true, default: ({ visible = true, ...dialog }) => visible && <Shown {...dialog} /> };
});

// Clips are played by the phone.
jest.mock('expo-video', () => ({
  VideoView: 'VideoView',
  useVideoPlayer: () => ({ status: 'loading', play() {}, pause() {}, addListener: () => ({ remove() {} }) }),
}));

// Vector animations are drawn into a page.
jest.mock('lottie-web/build/player/lottie_light', () => {
  const animation = { totalFrames: 1, addEventListener() {}, setSpeed() {}, goToAndStop() {}, destroy() {} };
  return { __esModule: true, default: { loadAnimation: () => animation } };
});

// Only builds for the stand-in keep a record of what was asked of the device.
process.env.EXPO_PUBLIC_STANDIN = '1';

// Expo's fetch needs a phone. Expo keeps the one that it replaces, which reaches the stand-in backend.
globalThis.fetch = globalThis.originalfetch ?? globalThis.fetch;

// Under test the device is the browser's simulated one: each adapter that has a .web half uses it.
const { readdirSync } = require('node:fs');
const { join } = require('node:path');

const platform = join(__dirname, '../src/platform');
for (const file of readdirSync(platform)) {
  const half = /^(.+)\.web\.tsx?$/.exec(file);
  // Components are drawn by the toolkit's own test renderer, where there is no page to measure or to draw on.
  if (half && half[1] !== 'FittingText' && half[1] !== 'rememberCanvas')
    jest.doMock(join(platform, half[1]), () => jest.requireActual(join(platform, `${half[1]}.web`)));
}
