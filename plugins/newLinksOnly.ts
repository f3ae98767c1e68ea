import { withMainActivity } from 'expo/config-plugins';
import { withCode } from './withCode';

/**
 * Android restores an app with the link that once opened it, though nobody has tapped it again: such a start forgets it.
 * A tap that restores the app brings its link a moment later, and the app finds it in the same place.
 */
export default withCode(
  withMainActivity,
  {
    tag: 'restored-start',
    anchor: /super\.onCreate\(null\)/,
    offset: 0,
    newSrc: `    val isFromHistory = (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (savedInstanceState != null || isFromHistory) setIntent(android.content.Intent())`,
  },
  {
    tag: 'new-intent',
    anchor: /class MainActivity/,
    offset: 1,
    newSrc: `  override fun onNewIntent(intent: android.content.Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }
`,
  },
);
