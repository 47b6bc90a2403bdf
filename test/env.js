const Base = require('@react-native/jest-preset/jest/react-native-env');
const CanvasKitInit = require('canvaskit-wasm/bin/full/canvaskit');

/** React Native's environment with a real canvas, so that drawings can be checked by their pixels. */
module.exports = class extends Base {
  async setup() {
    await super.setup();
    this.global.CanvasKit = await CanvasKitInit({});
    this.timers = new Set();
    for (const name of ['setTimeout', 'setInterval']) {
      const start = this.global[name];
      this.global[name] = (...request) => {
        const timer = start(...request);
        this.timers.add(timer);
        return timer;
      };
    }
  }

  /** A toast that nobody waits for would keep the run from ending. */
  async teardown() {
    for (const timer of this.timers) clearTimeout(timer);
    await super.teardown();
  }
};
