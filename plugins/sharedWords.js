const { withMainActivity } = require('expo/config-plugins');
const insertLines = require('./insertLines');

/** The library that shares a file takes no words for it. They come as the title of Android's sheet. */
module.exports = (config) =>
  withMainActivity(config, (mod) => {
    // `launchLinks` imports `Intent`, and Kotlin refuses a second import.
    insertLines(mod.modResults, 'shared-words', /^ *override fun onCreate\(/, [
      '  override fun startActivityForResult(intent: Intent, requestCode: Int) {',
      '    val shared = intent.getParcelableExtra<Intent>(Intent.EXTRA_INTENT)',
      '    if (shared?.hasExtra(Intent.EXTRA_STREAM) == true) {',
      '      shared.putExtra(Intent.EXTRA_TEXT, intent.getCharSequenceExtra(Intent.EXTRA_TITLE))',
      '    }',
      '    super.startActivityForResult(intent, requestCode)',
      '  }',
      '',
    ]);
    return mod;
  });
