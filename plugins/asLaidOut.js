const {
  AndroidConfig: { Manifest, Styles },
  withAndroidManifest,
  withAndroidStyles,
} = require('expo/config-plugins');

/**
 * Newer Androids would turn and stretch the app on tablets, and break lines that were measured as one. In the dark some
 * makers' would invert its colours.
 */
module.exports = (config) => {
  withAndroidManifest(config, (mod) => {
    // Only games keep their orientation.
    Manifest.getMainApplicationOrThrow(mod.modResults).$['android:appCategory'] = 'game';
    return mod;
  });
  withAndroidStyles(config, (mod) => {
    const parent = Styles.getAppThemeGroup();
    const switchOff = (name, targetApi) =>
      Styles.assignStylesValue(mod.modResults, { add: true, parent, name, value: 'false', targetApi });
    switchOff('android:useBoundsForWidth', '35');
    switchOff('android:forceDarkAllowed', '29');
    return mod;
  });
  return config;
};
