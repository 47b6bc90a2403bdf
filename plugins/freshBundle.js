const { withAppBuildGradle } = require('expo/config-plugins');
const insertLines = require('./insertLines');

/** Gradle takes an old bundle if only settings or pictures changed, such as another backend's address. */
module.exports = (config) =>
  withAppBuildGradle(config, (mod) => {
    insertLines(mod.modResults, 'fresh-bundle', /^android \{/, [
      'tasks.withType(com.facebook.react.tasks.BundleHermesCTask).configureEach { outputs.upToDateWhen { false } }',
    ]);
    return mod;
  });
