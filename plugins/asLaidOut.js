const {
  AndroidConfig: { Manifest, Styles },
  withAndroidManifest,
  withAndroidStyles,
} = require('expo/config-plugins');

/** Newer Androids would turn and stretch the app on tablets, and break lines that were measured as one. */
module.exports = (config) => {
  withAndroidManifest(config, (mod) => {
    // Only games keep their orientation.
    Manifest.getMainApplicationOrThrow(mod.modResults).$['android:appCategory'] = 'game';
    return mod;
  });
  withAndroidStyles(config, (mod) => {
    Styles.assignStylesValue(mod.modResults, {
      add: true,
      parent: Styles.getAppThemeGroup(),
      name: 'android:useBoundsForWidth',
      value: 'false',
      targetApi: '35',
    });
    return mod;
  });
  return config;
};
