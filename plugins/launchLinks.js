const { withMainActivity } = require('expo/config-plugins');
const insertLines = require('./insertLines');

/**
 * An app that Android ended in the background, or that is opened from the list of recent apps, starts with the link of
 * its first start. What was tapped just now is told later, as a new intent.
 *
 * Back ends an app that a link or a message has started, and the end could reach into the next start. One that was opened
 * from the home screen is only put away, and so is every one here.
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
    insertLines(mod.modResults, 'launch-links-back', /^ *if \(Build\.VERSION\.SDK_INT <= /, [
      '      if (moveTaskToBack(false)) return',
    ]);
    return mod;
  });
