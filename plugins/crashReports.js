const {
  AndroidConfig: { Manifest },
  withAndroidManifest,
  withAppDelegate,
  withInfoPlist,
  withMainApplication,
} = require('expo/config-plugins');
const insertLines = require('./insertLines');

/** Starts the library's native half first of all. Without it the first call from JavaScript throws. */
module.exports = (config, { apiKey }) => {
  if (!apiKey) return config;

  withAndroidManifest(config, (mod) => {
    const app = Manifest.getMainApplicationOrThrow(mod.modResults);
    Manifest.addMetaDataItemToMainApplication(app, 'com.bugsnag.android.API_KEY', apiKey);
    return mod;
  });
  withMainApplication(config, (mod) => {
    insertLines(mod.modResults, 'crash-reports-import', /^import android\.app\.Application/, [
      'import com.bugsnag.android.Bugsnag',
    ]);
    insertLines(mod.modResults, 'crash-reports', /DefaultNewArchitectureEntryPoint\.releaseLevel = /, [
      '    Bugsnag.start(this)',
    ]);
    return mod;
  });

  withInfoPlist(config, (mod) => {
    mod.modResults.bugsnag = { apiKey };
    return mod;
  });
  withAppDelegate(config, (mod) => {
    insertLines(mod.modResults, 'crash-reports-import', /^import React$/, ['import Bugsnag']);
    insertLines(mod.modResults, 'crash-reports', /let delegate = ReactNativeDelegate\(\)/, [
      '    Bugsnag.start()',
    ]);
    return mod;
  });
  return config;
};
