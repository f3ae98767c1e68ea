import { execFileSync, spawnSync } from 'node:child_process';
import { cpSync, existsSync, mkdtempSync, readFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { AppConfig } from '#/config/appConfig';
import { settings } from '#/config/settings';
import { dependencies } from '../../package.json';
import { langPack } from '../../server/cdn/texts';

/** Native configuration of the builds for phones, as computed by the build tool. */
function introspect(settings: Record<string, string> = {}) {
  const command = ['node_modules/expo/bin/cli', 'config', '--type', 'introspect', '--json'];
  const output = execFileSync(process.execPath, command, {
    encoding: 'utf8',
    env: {
      ...process.env,
      EXPO_OFFLINE: '1',
      EXPO_NO_TELEMETRY: '1',
      EXPO_PUBLIC_LINK_HOSTS: '',
      EXPO_PUBLIC_WECHAT_APP_ID: '',
      ...settings,
    },
  });
  const { locales, _internal, android: androidConfig } = JSON.parse(output);
  const { android, ios } = _internal.modResults;
  const { versionCode } = androidConfig;
  const { manifest, styles } = android;
  return { locales, versionCode, manifest: manifest.manifest, styles, ...ios };
}

type Asked = { $: { 'android:name': string; 'tools:node'?: 'remove' } };

/** Permissions that installed packages add to the build. */
const permissionsOfPackages = () =>
  Object.keys(dependencies)
    .map((name) => `node_modules/${name}/android/src/main/AndroidManifest.xml`)
    .filter(existsSync)
    .flatMap((path) => readFileSync(path, 'utf8').match(/android\.permission\.\w+/g) ?? []);

test('a build requests only the permissions that the app uses, and explains them in each language', () => {
  const { manifest, infoPlist, entitlements, locales } = introspect();

  const asked: Asked[] = manifest['uses-permission'];
  const removed = asked.filter(({ $ }) => $['tools:node']).map(({ $ }) => $['android:name']);
  const all = new Set([...asked.map(({ $ }) => $['android:name']), ...permissionsOfPackages()]);
  const left = [...all].filter((name) => !removed.includes(name));
  expect(left.map((name) => name.replace('android.permission.', '')).sort()).toEqual([
    'ACCESS_COARSE_LOCATION',
    'ACCESS_FINE_LOCATION',
    'ACCESS_NETWORK_STATE',
    'ACCESS_WIFI_STATE',
    'CALL_PHONE',
    'CAMERA',
    'INTERNET',
    'READ_EXTERNAL_STORAGE',
    'READ_PHONE_STATE',
    'WRITE_EXTERNAL_STORAGE',
  ]);
  const [application] = manifest.application;
  expect(application.$['android:allowBackup']).toBe('false');
  expect(application.$['android:usesCleartextTraffic']).not.toBe('true');

  const purposes = Object.keys(infoPlist).filter((key) => key.endsWith('UsageDescription'));
  expect(purposes.sort()).toEqual([
    'NSCameraUsageDescription',
    'NSLocationWhenInUseUsageDescription',
    'NSMotionUsageDescription',
    'NSPhotoLibraryAddUsageDescription',
    'NSPhotoLibraryUsageDescription',
  ]);
  expect(Object.keys(locales).sort()).toEqual(['en', 'ja', 'zh-Hans', 'zh-Hant']);
  for (const { ios } of Object.values<{ ios: object }>(locales)) {
    expect(Object.keys(ios).sort()).toEqual(purposes);
  }
  expect(infoPlist.NSAppTransportSecurity).toEqual({
    NSAllowsArbitraryLoads: false,
    NSAllowsLocalNetworking: true,
  });
  expect(infoPlist.ITSAppUsesNonExemptEncryption).toBe(false);
  expect(entitlements).toEqual({});
});

test('neither the phone’s settings nor a keyboard that is attached start the app anew', () => {
  const [activity] = introspect().manifest.application[0].activity;
  expect(activity.$['android:configChanges'].split('|')).toEqual(
    expect.arrayContaining([
      'uiMode',
      'screenSize',
      'fontScale',
      'density',
      'locale',
      'navigation',
    ]),
  );
});

test('Android draws texts as wide as React Native has measured them, and in the colours of the app', () => {
  const [theme] = introspect().styles.resources.style;
  expect(theme.$.name).toBe('AppTheme');
  const without = (name: string, targetApi: string) => ({
    $: { name: `android:${name}`, 'tools:targetApi': targetApi },
    _: 'false',
  });
  expect(theme.item).toContainEqual(without('useBoundsForWidth', '35'));
  expect(theme.item).toContainEqual(without('forceDarkAllowed', '29'));
});

test('links and the messenger open the app', () => {
  const { manifest, entitlements, infoPlist } = introspect({
    EXPO_PUBLIC_LINK_HOSTS: 'a.example, b.example',
    EXPO_PUBLIC_WECHAT_APP_ID: 'wx1',
  });
  const [{ CFBundleURLSchemes: schemes }] = infoPlist.CFBundleURLTypes;
  // Payment and navigation apps return to the app by the last scheme.
  expect(schemes).toEqual(['marnivex', 'wx1', 'com.zolvea.marnivex']);
  expect(entitlements['com.apple.developer.associated-domains']).toEqual([
    'applinks:a.example',
    'applinks:b.example',
  ]);
  const filters = JSON.stringify(manifest.application[0].activity[0]['intent-filter']);
  expect(filters.match(/[ab]\.example/g)).toEqual(['a.example', 'b.example']);
});

test('stores know a build by the version and the build number that the app knows', () => {
  const { infoPlist, versionCode } = introspect();
  const { CFBundleShortVersionString, CFBundleVersion } = infoPlist;
  expect([CFBundleShortVersionString, CFBundleVersion]).toEqual([
    AppConfig.version,
    AppConfig.versionCode,
  ]);
  const parts = AppConfig.versionCode.split('.').map((part) => part.padStart(3, '0'));
  expect(versionCode).toBe(Number(parts.join('')));
});

test('a release that would use the stand-in server or an invented account isn’t built, and says what is missing', () => {
  const check = (settings: Record<string, string>) => {
    const env = { ...process.env, EXPO_NO_DOTENV: '1', ...settings };
    const command = ['scripts/releaseSettings.mjs'];
    const { status, stderr } = spawnSync(process.execPath, command, { encoding: 'utf8', env });
    return { status, missing: stderr.match(/EXPO_PUBLIC_\w+/g) ?? [] };
  };
  const given = {
    EXPO_PUBLIC_API_HOST: 'https://a.example',
    EXPO_PUBLIC_CDN_HOST: 'http://localhost:3000/zlv-static/v1',
    EXPO_PUBLIC_ELEPAY_KEY: 'local',
  };
  const { status, missing } = check(given);
  expect(status).toBe(1);
  expect(missing).toEqual(
    expect.arrayContaining([
      'EXPO_PUBLIC_CDN_HOST',
      'EXPO_PUBLIC_ELEPAY_KEY',
      'EXPO_PUBLIC_USER_HOST',
    ]),
  );
  expect(missing).not.toContain('EXPO_PUBLIC_API_HOST');

  const complete = { ...given, ...Object.fromEntries(missing.map((name) => [name, 'real'])) };
  expect(check(complete)).toEqual({ status: 0, missing: [] });
  jest.replaceProperty(process, 'env', { ...process.env, ...complete });
  jest.isolateModules(() => {
    const released = jest.requireActual('#/config/settings').settings;
    const kept = Object.entries(settings).filter(([name, own]) => own && released[name] === own);
    expect(kept).toEqual([]);
  });
});

test('a release speaks the chain’s texts from the start, and isn’t built without them', () => {
  const folder = mkdtempSync(join(tmpdir(), 'release-'));
  for (const path of ['scripts/releaseTexts.mjs', 'src/config/release.json', 'assets/lang']) {
    cpSync(path, join(folder, path), { recursive: true });
  }
  const build = (pack: object) => {
    const answer = JSON.stringify({ code: 0, data: pack });
    const cdn = `data:text/javascript,fetch = async () => new Response(${JSON.stringify(answer)})`;
    const command = ['--import', cdn, join(folder, 'scripts/releaseTexts.mjs')];
    const { status, stderr } = spawnSync(process.execPath, command, { encoding: 'utf8' });
    const { tab } = JSON.parse(readFileSync(join(folder, 'assets/lang/ja-JP.json'), 'utf8'));
    return { status, told: stderr.split(':')[0], home: tab.bar_home, my: tab.bar_my };
  };
  const { tab: own } = langPack('ja-JP');
  const before = { home: own?.bar_home, my: own?.bar_my };
  expect(build({})).toEqual({ status: 1, told: 'error', ...before });
  const pack = { common: { common_cancel: 'x' }, tab: { bar_home: 'chain' } };
  expect(build(pack)).toEqual({ status: 0, told: 'warning', ...before, home: 'chain' });
});
