const { TestEnvironment } = require('jest-environment-node');

/** The preset puts the phone's fetch in place of Node's; here Node's stays at hand. */
module.exports = class extends TestEnvironment {
  async setup() {
    await super.setup();
    this.global.nodeFetch = fetch;
  }
};
