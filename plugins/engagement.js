const { writeFileSync } = require('node:fs');
const { dirname, join } = require('node:path');
const {
  AndroidConfig: { Manifest, Paths },
  withAndroidManifest,
  withAppBuildGradle,
  withAppDelegate,
  withDangerousMod,
  withInfoPlist,
  withMainApplication,
} = require('expo/config-plugins');
const { sdkVersions } = require('@react-native-firebase/app/package.json');
const insertLines = require('./insertLines');

// Android gives the messages of all senders to one service of the app. This one also serves the messaging
// library, whose own it replaces.
const pushService = (appId) => `package ${appId}

import com.clevertap.android.sdk.pushnotification.fcm.CTFcmMessageHandler
import com.google.firebase.messaging.RemoteMessage
import io.invertase.firebase.messaging.ReactNativeFirebaseMessagingService

class PushService : ReactNativeFirebaseMessagingService() {
  override fun onMessageReceived(message: RemoteMessage) {
    super.onMessageReceived(message)
    CTFcmMessageHandler().createNotification(applicationContext, message)
  }

  override fun onNewToken(token: String) {
    super.onNewToken(token)
    CTFcmMessageHandler().onNewToken(applicationContext, token)
  }
}
`;

const pushServiceEntries = [
  {
    $: {
      'android:name': 'io.invertase.firebase.messaging.ReactNativeFirebaseMessagingService',
      'tools:node': 'remove',
    },
  },
  {
    $: { 'android:name': '.PushService', 'android:exported': 'false' },
    'intent-filter': [{ action: [{ $: { 'android:name': 'com.google.firebase.MESSAGING_EVENT' } }] }],
  },
];

function onAndroid(config, accountId, token) {
  withAndroidManifest(config, (mod) => {
    const app = Manifest.getMainApplicationOrThrow(mod.modResults);
    Manifest.addMetaDataItemToMainApplication(app, 'CLEVERTAP_ACCOUNT_ID', accountId);
    Manifest.addMetaDataItemToMainApplication(app, 'CLEVERTAP_TOKEN', token);
    Manifest.addMetaDataItemToMainApplication(app, 'CLEVERTAP_NOTIFICATION_ICON', 'notification_icon');
    const names = pushServiceEntries.map(({ $ }) => $['android:name']);
    const others = (app.service ?? []).filter(({ $ }) => !names.includes($['android:name']));
    app.service = [...others, ...pushServiceEntries];
    return mod;
  });
  withAppBuildGradle(config, (mod) => {
    insertLines(mod.modResults, 'engagement', /implementation\("com\.facebook\.react:react-android"\)/, [
      `    implementation platform("com.google.firebase:firebase-bom:${sdkVersions.android.firebase}")`,
      '    implementation "com.google.firebase:firebase-messaging"',
    ]);
    return mod;
  });
  withDangerousMod(config, [
    'android',
    async (mod) => {
      const application = await Paths.getMainApplicationAsync(mod.modRequest.projectRoot);
      writeFileSync(join(dirname(application.path), 'PushService.kt'), pushService(mod.android.package));
      return mod;
    },
  ]);
  withMainApplication(config, (mod) => {
    insertLines(mod.modResults, 'engagement-import', /^import android\.app\.Application/, [
      'import com.clevertap.android.sdk.ActivityLifecycleCallback',
      'import com.clevertap.react.CleverTapRnAPI',
    ]);
    // After the toolkit's own start, whose native code the first events need.
    insertLines(mod.modResults, 'engagement', /ApplicationLifecycleDispatcher\.onApplicationCreate\(/, [
      '    ActivityLifecycleCallback.register(this)',
      '    CleverTapRnAPI.initReactNativeIntegration(this)',
    ]);
    return mod;
  });
}

function onIos(config, accountId, token) {
  withInfoPlist(config, (mod) => {
    Object.assign(mod.modResults, { CleverTapAccountID: accountId, CleverTapToken: token });
    return mod;
  });
  withAppDelegate(config, (mod) => {
    insertLines(mod.modResults, 'engagement-import', /^import React$/, [
      'import CleverTapReact',
      'import CleverTapSDK',
    ]);
    insertLines(mod.modResults, 'engagement', /let delegate = ReactNativeDelegate\(\)/, [
      '    CleverTap.autoIntegrate()',
      '    CleverTapReactManager.sharedInstance()?.applicationDidLaunch(options: launchOptions)',
    ]);
    return mod;
  });
}

/** Starts the service natively, so that its messages are shown and a tap on one is told even if it starts the app. */
module.exports = (config, { accountId, token }) => {
  if (!accountId) return config;
  onAndroid(config, accountId, token);
  onIos(config, accountId, token);
  return config;
};
