import { AndroidConfig, type ConfigPlugin, withAndroidManifest } from 'expo/config-plugins';

/**
 * What customers change while the app runs: the phone's settings, such as the size of letters, or a tablet's keyboard
 * (`navigation`). Android starts an app anew after each change that its manifest doesn't name, and forms and pages are
 * lost.
 */
const followedChanges = [
  'density',
  'fontScale',
  'fontWeightAdjustment',
  'layoutDirection',
  'locale',
  'navigation',
];

const withKeptForms: ConfigPlugin = (config) =>
  withAndroidManifest(config, (build) => {
    const { $: activity } = AndroidConfig.Manifest.getMainActivityOrThrow(build.modResults);
    const changes = activity['android:configChanges']?.split('|') ?? [];
    activity['android:configChanges'] = [...new Set([...changes, ...followedChanges])].join('|');
    return build;
  });

export default withKeptForms;
