/*
 * Generates the Android and iOS projects in a temporary folder and checks that they hold what the
 * app depends on. The generator runs once for each platform with made-up service keys, and the
 * patterns then look for these same keys in the generated files. For Android, the permissions that
 * the app and its libraries ask for are also compared with the list of known uses. Faults of both
 * platforms are collected and reported together, after the folder is gone.
 */
import { cpSync, existsSync, mkdtempSync, readFileSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { bin, fail, root, run } from './setup.mjs';

// So that the projects also have what only builds with these services need.
const keys = {
  EXPO_PUBLIC_BUGSNAG_API_KEY: 'crash-key',
  EXPO_PUBLIC_CLEVERTAP_ACCOUNT_ID: 'engagement-id',
  EXPO_PUBLIC_CLEVERTAP_TOKEN: 'engagement-token',
};

/**
 * Both paths serve as keys in the table below; the manifest is read a second time for its
 * permissions.
 */
const sources = 'android/app/src/main/java/halvane/corvalegolf';
const manifest = 'android/app/src/main/AndroidManifest.xml';

/** What a file must hold, or a phone's build stops, dies at its start or lacks a feature. */
const needed = {
  android: {
    'android/app/google-services.json': [/"current_key": "A[\w-]{38}"/],
    [`${sources}/MainActivity.kt`]: [
      /onNewIntent\(intent: Intent\) \{\s*setIntent\(intent\)/,
      /setIntent\(Intent\(Intent\.ACTION_MAIN\)\).*super\.onCreate\(/s,
      /invokeDefaultOnBackPressed\(\) \{\s*\/\/.*\s*if \(moveTaskToBack\(false\)\) return$/m,
      /putExtra\(Intent\.EXTRA_TEXT,.*super\.startActivityForResult\(/s,
    ],
    [`${sources}/MainApplication.kt`]: [
      /setCustomClientBuilder \{.*isOneShot\(\) = true.*loadReactNative\(/s,
      /Bugsnag\.start\(this\).*loadReactNative\(/s,
      /loadReactNative\(.*ActivityLifecycleCallback\.register\(this\)/s,
      /loadReactNative\(.*CleverTapRnAPI\.initReactNativeIntegration\(this\)/s,
      /audioDeviceModule = JavaAudioDeviceModule\.builder\(this\).*USAGE_GAME.*loadReactNative\(/s,
    ],
    [`${sources}/PushService.kt`]: [/CTFcmMessageHandler\(\)\.createNotification\(/],
    'android/app/build.gradle': [
      /BundleHermesCTask\)\.configureEach \{ outputs\.upToDateWhen \{ false \} \}/,
      /implementation "com\.google\.firebase:firebase-messaging"/,
    ],
    'android/app/src/main/res/values/styles.xml': [
      /"android:useBoundsForWidth" tools:targetApi="35">false</,
      /"android:forceDarkAllowed" tools:targetApi="29">false</,
    ],
    [manifest]: [
      /android:appCategory="game"/,
      /"com\.bugsnag\.android\.API_KEY" android:value="crash-key"/,
      /"CLEVERTAP_ACCOUNT_ID" android:value="engagement-id"/,
      /"CLEVERTAP_TOKEN" android:value="engagement-token"/,
      /\.ReactNativeFirebaseMessagingService" tools:node="remove"/,
      /"\.PushService"[^>]*>\s*<intent-filter>\s*<action android:name="com\.google\.firebase\.MESSAGING_EVENT"/,
    ],
  },
  ios: {
    'ios/Podfile': [/^\$RNFirebaseDisableSPM = true$/m],
    'ios/Podfile.properties.json': [
      /"ios\.forceStaticLinking": "\[\\"SDWebImage\\"\]"/,
      /"apple\.extraPods": .*"vendor\/react-native-pager-view\\"/,
    ],
    'ios/vendor/react-native-pager-view/ios/PagerView.swift': [
      /ForEach\(Array\(props\.children\.enumerated\(\)\)/,
      /collectionView\.delegate !== scrollDelegate.*\.onAppear \{.*\.id\(props\.children\.count\)\s*\.onChange/s,
    ],
    'ios/TravikGolf/GoogleService-Info.plist': [/<key>API_KEY<\/key><string>A[\w-]{38}<\/string>/],
    'ios/TravikGolf/AppDelegate.swift': [
      /Bugsnag\.start\(\).*ExpoReactNativeFactory\(/s,
      /CleverTap\.autoIntegrate\(\).*ExpoReactNativeFactory\(/s,
      /CleverTapReactManager\.sharedInstance\(\)\?\.applicationDidLaunch\(/,
      /RTCAudioSessionConfiguration\.webRTC\(\).*\.defaultToSpeaker.*ExpoReactNativeFactory\(/s,
    ],
    'ios/TravikGolf/Info.plist': [
      /<key>apiKey<\/key>\s*<string>crash-key</,
      /<key>CleverTapAccountID<\/key>\s*<string>engagement-id</,
      /<key>CleverTapToken<\/key>\s*<string>engagement-token</,
      /<key>NSPhotoLibraryAddUsageDescription<\/key>/,
      /<key>NSPhotoLibraryUsageDescription<\/key>/,
      /<key>UIApplicationSceneManifest<\/key>/,
    ],
  },
};

/** All that the Android app asks for, with its use. Libraries like to add more, by their plugins and manifests. */
const permissions = {
  'android.permission.ACCESS_NETWORK_STATE': 'the connection badge',
  'android.permission.ACCESS_WIFI_STATE': 'the connection badge',
  'android.permission.INTERNET': 'everything',
  'android.permission.MODIFY_AUDIO_SETTINGS': 'sounds beside live video',
  'android.permission.POST_NOTIFICATIONS': 'word of turns, prizes and seasons',
  'android.permission.VIBRATE': 'the feel of a putt',
  'android.permission.WAKE_LOCK': 'messages while the phone sleeps',
  'com.android.vending.BILLING': 'the token shop',
  'com.google.android.gms.permission.AD_ID': 'which invitation brought a player',
};

/**
 * Yields one message for each pattern that finds no match, then, for Android, one for each
 * permission without a known use. Patterns of the form `A.*B` with the `s` flag also check order
 * across lines: `Bugsnag.start(this)` has to stand before `loadReactNative(`, and having both the
 * other way round is a fault.
 */
function* faultsOf(copy, platform) {
  // A missing file reads as empty text. None of the patterns matches that, so a file that was not
  // generated is reported once for each of its patterns, and a library without an Android manifest
  // simply asks for nothing.
  const read = (file) => (existsSync(join(copy, file)) ? readFileSync(join(copy, file), 'utf8') : '');
  for (const [file, patterns] of Object.entries(needed[platform])) {
    const text = read(file);
    for (const pattern of patterns) if (!pattern.test(text)) yield `${file} lacks ${pattern}`;
  }
  if (platform !== 'android') return;
  // Only the packages that package.json names directly are looked at, not the ones these bring
  // along.
  const { dependencies } = JSON.parse(read('package.json'));
  const libraries = Object.keys(dependencies).map((name) =>
    read(`node_modules/${name}/android/src/main/AndroidManifest.xml`),
  );
  // Matches the whole tag, since a `tools:node` may follow the name. The name must be the first
  // attribute to be found.
  const entries = /<uses-permission\s+android:name="([^"]+)"[^>]*>/g;
  const asked = [read(manifest), ...libraries].flatMap((text) => [...text.matchAll(entries)]);
  // A tag with `tools:node="remove"` takes the permission out of the merged app. If a library asks
  // for CAMERA and the app's manifest removes it, nothing is reported; without the removal, CAMERA
  // has no use in the app.
  const removed = asked.flatMap(([entry, name]) => (entry.includes('tools:node="remove"') ? name : []));
  // The set keeps a permission that several libraries ask for from being reported more than once.
  for (const name of new Set(asked.map(([, one]) => one)))
    if (!permissions[name] && !removed.includes(name)) yield `${name} has no use in the app`;
}

/** Generates both native projects from a copy, since the generator also rewrites the package's scripts. */
export function checkNativeProjects() {
  const copy = mkdtempSync(join(tmpdir(), 'native-'));
  const faults = [];
  try {
    // These keep their places relative to the root, so that paths within the configuration still
    // lead to them.
    for (const path of ['package.json', 'app.config.ts', 'config', 'plugins', 'src/assets/app'])
      cpSync(join(root, path), join(copy, path), { recursive: true });
    // The packages are linked, not copied. The type counts on Windows only, where a junction needs
    // no special rights.
    symlinkSync(join(root, 'node_modules'), join(copy, 'node_modules'), 'junction');
    // `run` lays these over the environment of this process, so the made-up keys win over real
    // ones that are set there.
    const env = { ...keys, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', EXPO_NO_GIT_STATUS: '1', CI: '1' };
    for (const platform of ['android', 'ios']) {
      run(bin('expo'), ['prebuild', '--no-install', '-p', platform], { cwd: copy, env });
      // Spreading runs the generator function to its end here, while the files still exist.
      faults.push(...faultsOf(copy, platform));
    }
  } finally {
    // This takes away the link to the packages, not the packages behind it.
    rmSync(copy, { recursive: true, force: true });
  }
  // `fail` ends the process, so it has to wait until the folder is removed.
  if (faults.length) fail(faults.join('\n'));
}
