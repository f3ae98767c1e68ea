import {
  AndroidConfig,
  type ConfigPlugin,
  withAndroidStyles,
  withMainApplication,
} from 'expo/config-plugins';
import { withCode } from './withCode';

/** What the app's theme forbids Android, and the version of Android that began with it. */
const forbidden = {
  // Since Android 15, labels need more room than React Native has measured for them: their last word would move to a
  // second line, which isn't there.
  useBoundsForWidth: '35',
  // In dark mode, some phones recolour apps that don't forbid it. Scanners can't read inverted codes.
  forceDarkAllowed: '29',
};

const withTheme: ConfigPlugin = (config) =>
  withAndroidStyles(config, (build) => {
    for (const [name, targetApi] of Object.entries(forbidden)) {
      build.modResults = AndroidConfig.Styles.assignStylesValue(build.modResults, {
        add: true,
        parent: AndroidConfig.Styles.getAppThemeGroup(),
        name: `android:${name}`,
        value: 'false',
        targetApi,
      });
    }
    return build;
  });

/**
 * `userInterfaceStyle` is applied after the look of the navigation bar has been decided. On a dark phone with three
 * buttons, a grey strip would lie over the app's white pages.
 */
const withLightBars = withCode(withMainApplication, {
  tag: 'light-bars',
  anchor: /super\.onCreate\(\)/,
  offset: 1,
  newSrc: `    androidx.appcompat.app.AppCompatDelegate.setDefaultNightMode(
      androidx.appcompat.app.AppCompatDelegate.MODE_NIGHT_NO
    )`,
});

const withOwnLooks: ConfigPlugin = (config) => withTheme(withLightBars(config));

export default withOwnLooks;
