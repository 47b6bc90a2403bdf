const { withMainActivity } = require('expo/config-plugins');
const insertLines = require('./insertLines');

/**
 * An app that Android ended in the background, or that is opened from the list of recent apps, starts with the link of
 * its first start. What was tapped just now is told later, as a new intent.
 */
module.exports = (config) =>
  withMainActivity(config, (mod) => {
    insertLines(mod.modResults, 'launch-links-import', /^import android\.os\.Build$/, [
      'import android.content.Intent',
    ]);
    insertLines(mod.modResults, 'launch-links-new', /^ *override fun onCreate\(/, [
      '  override fun onNewIntent(intent: Intent) {',
      '    setIntent(intent)',
      '    super.onNewIntent(intent)',
      '  }',
      '',
    ]);
    insertLines(mod.modResults, 'launch-links-old', /^ *super\.onCreate\(null\)/, [
      '    val isFromHistory = (intent.flags and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0',
      '    if (savedInstanceState != null || isFromHistory) setIntent(Intent(Intent.ACTION_MAIN))',
    ]);
    return mod;
  });
