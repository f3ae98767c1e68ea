import { type ConfigPlugin, withAndroidManifest } from 'expo/config-plugins';

/** Permissions make stores hide the app from devices without these, like a tablet without a SIM. */
const dispensable = ['camera', 'camera.autofocus', 'telephony'];

const withMoreDevices: ConfigPlugin = (config) =>
  withAndroidManifest(config, (build) => {
    build.modResults.manifest['uses-feature'] = dispensable.map((name) => ({
      $: { 'android:name': `android.hardware.${name}`, 'android:required': 'false' },
    }));
    return build;
  });

export default withMoreDevices;
