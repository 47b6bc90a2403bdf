const {
  AndroidConfig: { Manifest },
  withAndroidManifest,
  withInfoPlist,
} = require('expo/config-plugins');

/** Writes the keys of services that ship no config plugin of their own into both native projects. */
module.exports = (config, { android = {}, ios = {} }) =>
  withInfoPlist(
    withAndroidManifest(config, (android_) => {
      const app = Manifest.getMainApplicationOrThrow(android_.modResults);
      for (const [name, value] of Object.entries(android))
        Manifest.addMetaDataItemToMainApplication(app, name, value);
      return android_;
    }),
    (ios_) => {
      Object.assign(ios_.modResults, ios);
      return ios_;
    },
  );
