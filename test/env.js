const Base = require('@react-native/jest-preset/jest/react-native-env');
const CanvasKitInit = require('canvaskit-wasm/bin/full/canvaskit');

/** React Native's environment with a real canvas, so that drawings can be checked by their pixels. */
module.exports = class extends Base {
  async setup() {
    await super.setup();
    this.global.CanvasKit = await CanvasKitInit({});
  }
};
