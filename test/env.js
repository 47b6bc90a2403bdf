const Base = require('@react-native/jest-preset/jest/react-native-env');
const CanvasKitInit = require('canvaskit-wasm/bin/full/canvaskit');

/** React Native's environment with a real canvas, so that drawings can be checked by their pixels. */
module.exports = class extends Base {
  constructor(...settings) {
    super(...settings);
    // Newer Node.js has one of each for the whole process: a file's simulated phone would stay for the next.
    delete this.global.localStorage;
    delete this.global.sessionStorage;
    // By the time of `setup` Expo has put aside the fetch that the tests use.
    this.requests = new Set();
    this.global.fetch = (url, options) => {
      const request = new AbortController();
      this.requests.add(request);
      if (options?.signal?.aborted) request.abort();
      options?.signal?.addEventListener('abort', () => request.abort());
      return fetch(url, { ...options, signal: request.signal });
    };
  }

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

  /** Requests end with their tests, while the console still listens: what is logged later fails the run. */
  async handleTestEvent({ name }) {
    if (name !== 'run_finish') return;
    for (const request of this.requests) request.abort();
    await new Promise(setImmediate);
    this.clearTimers();
  }

  /** A toast that nobody waits for would keep the run from ending. */
  clearTimers() {
    for (const timer of this.timers) clearTimeout(timer);
  }

  async teardown() {
    this.clearTimers();
    await super.teardown();
  }
};
