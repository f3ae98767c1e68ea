import { type ConfigPlugin, withAndroidManifest } from 'expo/config-plugins';

/** The app finds and opens these packages. Android hides others from it. */
const withOtherApps: ConfigPlugin<string[]> = (config, names) =>
  withAndroidManifest(config, (build) => {
    const { manifest } = build.modResults;
    const apps = names.map((name) => ({ $: { 'android:name': name } }));
    manifest.queries = [{ ...manifest.queries[0], package: apps }];
    return build;
  });

export default withOtherApps;
