const { DefaultReporter } = require('@jest/reporters');

/** What passing tests log on purpose would bury what failed. */
module.exports = class extends DefaultReporter {
  printTestFileHeader(path, config, result) {
    super.printTestFileHeader(
      path,
      config,
      result.failureMessage ? result : { ...result, console: undefined },
    );
  }
};
