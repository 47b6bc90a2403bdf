import type { ExpoConfig } from 'expo/config';

const setting = (name: string) => process.env[name] ?? '';

/** Keys for services that read them from the native project; the others are read by src/platform. */
const vendorKeys = {
  android: {
    CLEVERTAP_ACCOUNT_ID: setting('EXPO_PUBLIC_CLEVERTAP_ACCOUNT_ID'),
    CLEVERTAP_TOKEN: setting('EXPO_PUBLIC_CLEVERTAP_TOKEN'),
    'com.bugsnag.android.API_KEY': setting('EXPO_PUBLIC_BUGSNAG_API_KEY'),
  },
  ios: {
    CleverTapAccountID: setting('EXPO_PUBLIC_CLEVERTAP_ACCOUNT_ID'),
    CleverTapToken: setting('EXPO_PUBLIC_CLEVERTAP_TOKEN'),
    bugsnag: { apiKey: setting('EXPO_PUBLIC_BUGSNAG_API_KEY') },
  },
};

const config: ExpoConfig = {
  name: 'Travik Golf',
  slug: 'travik-golf',
  scheme: 'corvalegolf',
  version: '1.0.0',
  orientation: 'portrait',
  icon: './src/assets/app/icon.png',
  platforms: ['android', 'ios', 'web'],
  android: {
    package: 'halvane.corvalegolf',
    googleServicesFile: process.env.GOOGLE_SERVICES_JSON ?? './config/google-services.json',
  },
  ios: {
    bundleIdentifier: 'halvane.corvalegolf',
    googleServicesFile: process.env.GOOGLE_SERVICE_INFO_PLIST ?? './config/GoogleService-Info.plist',
  },
  web: { output: 'single', bundler: 'metro', favicon: './src/assets/roozleFace.png' },
  plugins: [
    ['expo-build-properties', { ios: { useFrameworks: 'static' } }],
    '@react-native-firebase/app',
    '@react-native-firebase/messaging',
    [
      '@config-plugins/react-native-webrtc',
      {
        cameraPermission: 'The camera is not used; the video library asks for this text.',
        microphonePermission: 'Talk to the host of a live course.',
      },
    ],
    'expo-libvlc-player',
    'expo-iap',
    'expo-video',
    ['expo-audio', { microphonePermission: 'Talk to the host of a live course.' }],
    'expo-font',
    'expo-image',
    'expo-asset',
    'expo-localization',
    [
      'expo-media-library',
      { savePhotosPermission: 'Save replays of your best putts.', photosPermission: false },
    ],
    'expo-notifications',
    'expo-sharing',
    ['expo-tracking-transparency', { userTrackingPermission: 'Tell us which invitation brought you here.' }],
    ['expo-splash-screen', { image: './src/assets/app/splash.png', backgroundColor: '#FD8700' }],
    ['./plugins/vendorKeys', vendorKeys],
  ],
};

export default config;
