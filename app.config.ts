import type { ExpoConfig } from 'expo/config';

const setting = (name: string) => process.env[name] ?? '';

/** An iPhone plays live video as it does a call, and asks for the microphone with it. */
const microphonePermission =
  'Live video sounds like a call on this phone. Nothing you say is recorded or sent.';

const config: ExpoConfig = {
  name: 'Travik Golf',
  slug: 'travik-golf',
  scheme: 'corvalegolf',
  version: '2.8.0',
  orientation: 'portrait',
  icon: './src/assets/app/icon.png',
  platforms: ['android', 'ios', 'web'],
  android: {
    package: 'halvane.corvalegolf',
    versionCode: 1,
    googleServicesFile: process.env.GOOGLE_SERVICES_JSON ?? './config/google-services.json',
    // Libraries ask for these on behalf of features that the app doesn't have.
    blockedPermissions: [
      'android.permission.BLUETOOTH',
      'android.permission.CAMERA',
      'android.permission.CHANGE_NETWORK_STATE',
      'android.permission.READ_EXTERNAL_STORAGE',
      'android.permission.RECEIVE_BOOT_COMPLETED',
      'android.permission.RECORD_AUDIO',
      'android.permission.SYSTEM_ALERT_WINDOW',
      'android.permission.WRITE_EXTERNAL_STORAGE',
    ],
  },
  ios: {
    bundleIdentifier: 'halvane.corvalegolf',
    buildNumber: '1',
    googleServicesFile: process.env.GOOGLE_SERVICE_INFO_PLIST ?? './config/GoogleService-Info.plist',
    infoPlist: {
      // The sheet that shares a picture also offers to save it, and the system ends an app that can't say why.
      NSPhotoLibraryAddUsageDescription: 'Save pictures of your best putts.',
      NSPhotoLibraryUsageDescription: 'Your photos are not read; some libraries ask for this text.',
    },
  },
  web: { output: 'single', bundler: 'metro', favicon: './src/assets/roozleFace.png' },
  plugins: [
    [
      'expo-build-properties',
      {
        ios: {
          useFrameworks: 'static',
          // The pictures' library brings its own, and this pod stays empty. As a framework it would be linked first.
          forceStaticLinking: ['SDWebImage'],
          // Apps built with Xcode 27 don't start without.
          enableSceneSupport: true,
        },
      },
    ],
    // Static frameworks and its Swift packages exclude each other.
    ['@react-native-firebase/app', { ios: { disableSPM: true } }],
    '@react-native-firebase/messaging',
    [
      '@config-plugins/react-native-webrtc',
      {
        cameraPermission: 'The camera is not used; the video library asks for this text.',
        microphonePermission,
      },
    ],
    ['expo-libvlc-player', { localNetworkPermission: 'Live video takes the shortest way to this phone.' }],
    'expo-iap',
    'expo-video',
    ['expo-audio', { microphonePermission, recordAudioAndroid: false, enableBackgroundPlayback: false }],
    'expo-font',
    'expo-image',
    'expo-asset',
    // The screens are laid out from left to right in every language.
    ['expo-localization', { supportsRTL: false }],
    ['expo-notifications', { icon: './src/assets/app/message.png' }],
    'expo-sharing',
    ['expo-tracking-transparency', { userTrackingPermission: 'Tell us which invitation brought you here.' }],
    ['expo-splash-screen', { image: './src/assets/app/splash.png', backgroundColor: '#FD8700' }],
    './plugins/asLaidOut',
    './plugins/freshBundle',
    './plugins/latePages',
    './plugins/launchLinks',
    './plugins/liveSound',
    './plugins/requests',
    './plugins/sharedWords',
    [
      './plugins/engagement',
      {
        accountId: setting('EXPO_PUBLIC_CLEVERTAP_ACCOUNT_ID'),
        token: setting('EXPO_PUBLIC_CLEVERTAP_TOKEN'),
      },
    ],
    // The last one's lines are the first to run.
    ['./plugins/crashReports', { apiKey: setting('EXPO_PUBLIC_BUGSNAG_API_KEY') }],
  ],
};

export default config;
