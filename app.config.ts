import type { ExpoConfig } from 'expo/config';
import {
  AndroidConfig,
  CodeGenerator,
  type ConfigPlugin,
  withAndroidManifest,
  withAndroidStyles,
  withAppBuildGradle,
  withMainActivity,
  withMainApplication,
  withXcodeProject,
} from 'expo/config-plugins';
import { version, versionCode } from './src/config/release.json';

/**
 * What an iPhone tells customers when it asks them, in each of the app's languages. It never asks for motion, but the
 * App Store's check wants that sentence, too, since `expo-location` could ask.
 */
const purposes = {
  en: {
    NSCameraUsageDescription: 'To scan QR codes and take pictures for your profile and reviews.',
    NSPhotoLibraryUsageDescription: 'To choose pictures for your profile and reviews.',
    NSPhotoLibraryAddUsageDescription: 'To save pictures such as your invoices.',
    NSLocationWhenInUseUsageDescription: 'To find shops near you and fill in delivery addresses.',
    NSMotionUsageDescription: "The app doesn't use your motion data.",
  },
  ja: {
    NSCameraUsageDescription: 'QRコードの読み取りと、プロフィールやレビューの写真撮影に使います。',
    NSPhotoLibraryUsageDescription: 'プロフィールやレビューの写真を選ぶために使います。',
    NSPhotoLibraryAddUsageDescription: '領収書などの画像を保存するために使います。',
    NSLocationWhenInUseUsageDescription:
      '近くの店舗を探し、お届け先の住所を入力するために使います。',
    NSMotionUsageDescription: 'モーションデータは使用しません。',
  },
  'zh-Hans': {
    NSCameraUsageDescription: '用于扫描二维码，以及拍摄头像和评价的照片。',
    NSPhotoLibraryUsageDescription: '用于选择头像和评价的照片。',
    NSPhotoLibraryAddUsageDescription: '用于保存发票等图片。',
    NSLocationWhenInUseUsageDescription: '用于查找附近的门店和填写外卖地址。',
    NSMotionUsageDescription: '本应用不使用您的运动数据。',
  },
  'zh-Hant': {
    NSCameraUsageDescription: '用於掃描二維碼，以及拍攝頭像和評價的相片。',
    NSPhotoLibraryUsageDescription: '用於選擇頭像和評價的相片。',
    NSPhotoLibraryAddUsageDescription: '用於儲存發票等圖片。',
    NSLocationWhenInUseUsageDescription: '用於尋找附近的店舖和填寫外送地址。',
    NSMotionUsageDescription: '本應用程式不使用您的動作資料。',
  },
};

/**
 * The messenger, ways to pay and maps, by package on Android and by schemes on iOS: a phone hides
 * other apps from one that doesn't name them.
 */
const otherApps: [string, ...string[]][] = [
  ['com.tencent.mm', 'weixin', 'weixinULAPI'],
  ['com.eg.android.AlipayGphone', 'alipay', 'alipays'],
  ['com.unionpay', 'uppaywallet'],
  ['jp.naver.line.android', 'line'],
  ['jp.ne.paypay.android.app', 'paypay'],
  ['com.baidu.BaiduMap', 'baidumap'],
  ['com.autonavi.minimap', 'iosamap'],
  ['com.google.android.apps.maps', 'comgooglemaps'],
];

/** Permissions make stores hide the app from devices without these, like a tablet without a SIM. */
const dispensable = ['camera', 'camera.autofocus', 'telephony'];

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

const withManifest: ConfigPlugin = (config) =>
  withAndroidManifest(config, (build) => {
    const { manifest } = build.modResults;
    const apps = otherApps.map(([name]) => ({ $: { 'android:name': name } }));
    manifest.queries = [{ ...manifest.queries[0], package: apps }];
    manifest['uses-feature'] = dispensable.map((name) => ({
      $: { 'android:name': `android.hardware.${name}`, 'android:required': 'false' },
    }));
    const { $: activity } = AndroidConfig.Manifest.getMainActivityOrThrow(build.modResults);
    const changes = activity['android:configChanges']?.split('|') ?? [];
    activity['android:configChanges'] = [...new Set([...changes, ...followedChanges])].join('|');
    return build;
  });

/**
 * Android restores an app with the link that once opened it, though nobody has tapped it again: such a start forgets it.
 * A tap that restores the app brings its link a moment later, and the app finds it in the same place.
 */
const withNewIntentsOnly: ConfigPlugin = (config) =>
  withMainActivity(config, (build) => {
    const add = (tag: string, anchor: RegExp, offset: number, newSrc: string) => {
      const src = build.modResults.contents;
      const change = { src, tag, anchor, offset, newSrc, comment: '//' };
      build.modResults.contents = CodeGenerator.mergeContents(change).contents;
    };
    add(
      'restored-start',
      /super\.onCreate\(null\)/,
      0,
      `    val isFromHistory = (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (savedInstanceState != null || isFromHistory) setIntent(android.content.Intent())`,
    );
    add(
      'new-intent',
      /class MainActivity/,
      1,
      `  override fun onNewIntent(intent: android.content.Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }
`,
    );
    return build;
  });

/**
 * `userInterfaceStyle` is applied after the look of the navigation bar has been decided. On a dark phone with three
 * buttons, a grey strip would lie over the app's white pages.
 */
const withLightBars: ConfigPlugin = (config) =>
  withMainApplication(config, (build) => {
    build.modResults.contents = CodeGenerator.mergeContents({
      src: build.modResults.contents,
      tag: 'light-bars',
      anchor: /super\.onCreate\(\)/,
      offset: 1,
      newSrc: `    androidx.appcompat.app.AppCompatDelegate.setDefaultNightMode(
      androidx.appcompat.app.AppCompatDelegate.MODE_NIGHT_NO
    )`,
      comment: '//',
    }).contents;
    return build;
  });

/** Sets an attribute of the app's theme on Android to false. */
const withThemeWithout =
  (name: string, targetApi: string): ConfigPlugin =>
  (config) =>
    withAndroidStyles(config, (build) => {
      build.modResults = AndroidConfig.Styles.assignStylesValue(build.modResults, {
        add: true,
        parent: AndroidConfig.Styles.getAppThemeGroup(),
        name: `android:${name}`,
        value: 'false',
        targetApi,
      });
      return build;
    });

/**
 * Since Android 15, labels need more room than React Native has measured for them: their last word would move to a
 * second line, which isn't there.
 */
const withMeasuredTexts = withThemeWithout('useBoundsForWidth', '35');

/** In dark mode, some phones recolour apps that don't forbid it. Scanners can't read inverted codes. */
const withOwnColors = withThemeWithout('forceDarkAllowed', '29');

/**
 * Android's HTTP library sends a request again if its connection breaks before the response, and a repeated action
 * would make a second order. Bodies that can be sent only once prevent that. The app itself asks its questions again.
 * Actions never use idle connections, because the server or a change of networks may have ended them.
 */
const withSingleActions: ConfigPlugin = (config) =>
  withMainApplication(config, (build) => {
    build.modResults.contents = CodeGenerator.mergeContents({
      src: build.modResults.contents,
      tag: 'single-actions',
      anchor: /super\.onCreate\(\)/,
      offset: 1,
      newSrc: `    // React Native's own cache, but shared: clients with a cache each would damage its files.
    val cache = okhttp3.Cache(java.io.File(cacheDir, "http-cache"), 10L * 1024 * 1024)
    com.facebook.react.modules.network.OkHttpClientProvider.setOkHttpClientFactory {
      val connections = okhttp3.ConnectionPool()
      com.facebook.react.modules.network.OkHttpClientProvider.createClientBuilder()
        .cache(cache)
        .connectionPool(connections)
        .addInterceptor { chain ->
          val request = chain.request()
          val body = request.body
          if (body == null) return@addInterceptor chain.proceed(request)
          val once = object : okhttp3.RequestBody() {
            override fun contentType() = body.contentType()
            override fun contentLength() = body.contentLength()
            override fun writeTo(sink: okio.BufferedSink) = body.writeTo(sink)
            override fun isOneShot() = true
          }
          connections.evictAll()
          chain.proceed(request.newBuilder().method(request.method, once).build())
        }
        .build()
    }`,
      comment: '//',
    }).contents;
    return build;
  });

/**
 * Android's web view gives every page the camera and the position without a question, once the app has them, and any
 * scanned code can open a foreign page. iPhones ask. So pages on Android get neither. They can still ask for pictures
 * and files, but full-screen videos and new windows, which the app doesn't use, would need more than this client.
 */
const withClosedWebPages: ConfigPlugin = (config) =>
  withMainApplication(config, (build) => {
    build.modResults.contents = CodeGenerator.mergeContents({
      src: build.modResults.contents,
      tag: 'closed-web-pages',
      anchor: /PackageList\(this\)\.packages\.apply/,
      offset: 1,
      newSrc: `          // React Native uses the last manager with a name. Some properties set another client, so this one comes after them.
          add(object : com.facebook.react.ReactPackage {
            override fun createViewManagers(reactContext: com.facebook.react.bridge.ReactApplicationContext) =
              listOf(object : com.reactnativecommunity.webview.RNCWebViewManager() {
                override fun onAfterUpdateTransaction(view: com.reactnativecommunity.webview.RNCWebViewWrapper) {
                  view.webView.webChromeClient = object : com.reactnativecommunity.webview.RNCWebChromeClient(view.webView) {
                    override fun getDefaultVideoPoster() =
                      android.graphics.Bitmap.createBitmap(50, 50, android.graphics.Bitmap.Config.ARGB_8888)
                    override fun onPermissionRequest(request: android.webkit.PermissionRequest) = request.deny()
                    override fun onGeolocationPermissionsShowPrompt(
                      origin: String, callback: android.webkit.GeolocationPermissions.Callback
                    ) = callback.invoke(origin, false, false)
                  }
                  super.onAfterUpdateTransaction(view)
                }
              })
          })`,
      comment: '//',
    }).contents;
    return build;
  });

/** Gradle would keep the app's code of an earlier build while no file has changed, with the settings of that one. */
const withFreshCode: ConfigPlugin = (config) =>
  withAppBuildGradle(config, (build) => {
    build.modResults.contents = CodeGenerator.mergeContents({
      src: build.modResults.contents,
      tag: 'fresh-code',
      anchor: /^dependencies \{/m,
      offset: 0,
      newSrc: `tasks.matching { it.name ==~ /createBundle\\w+JsAndAssets/ }.configureEach {
    it.outputs.upToDateWhen { false }
}`,
      comment: '//',
    }).contents;
    return build;
  });

/**
 * Releases check their settings and take the chain's texts before they bundle the app's code, which development builds
 * don't do. On iPhones, they also keep the map that leads from an error to its line; Android's build does so by itself.
 */
const withReleaseSettings: ConfigPlugin = (config) => {
  const tag = 'release-settings';
  const check = 'scripts/release.mjs';
  const withGradle = withAppBuildGradle(config, (build) => {
    build.modResults.contents = CodeGenerator.mergeContents({
      src: build.modResults.contents,
      tag,
      anchor: /^dependencies \{/m,
      offset: 0,
      newSrc: `def releaseSettings = tasks.register('releaseSettings', Exec) {
    workingDir projectRoot
    commandLine 'node', '${check}'
}
tasks.matching { it.name ==~ /createBundle\\w+JsAndAssets/ }.configureEach {
    it.dependsOn releaseSettings
}`,
      comment: '//',
    }).contents;
    return build;
  });
  return withXcodeProject(withGradle, (build) => {
    const phase = build.modResults.pbxItemByComment(
      'Bundle React Native code and images',
      'PBXShellScriptBuildPhase',
    );
    const { contents } = CodeGenerator.mergeContents({
      src: JSON.parse(phase.shellScript),
      tag,
      anchor: /^if \[\[ -z "\$ENTRY_FILE"/m,
      offset: 0,
      newSrc: `if [[ -z "$SKIP_BUNDLING" ]]; then
  "$NODE_BINARY" "$PROJECT_ROOT/${check}" || exit 1
  export SOURCEMAP_FILE="$PROJECT_DIR/main.jsbundle.map"
fi`,
      comment: '#',
    });
    phase.shellScript = JSON.stringify(contents);
    return build;
  });
};

/** Hosts whose web links open the app, separated by commas. */
const linkHosts: string[] = process.env.EXPO_PUBLIC_LINK_HOSTS?.match(/[^\s,]+/g) ?? [];

/** Android's build number is a whole one: 22001003 for 22.1.3. */
const wholeNumber = versionCode
  .split('.')
  .reduce((number, part) => number * 1000 + Number(part), 0);

const config: ExpoConfig = {
  name: 'marnivex',
  slug: 'marnivex',
  scheme: 'marnivex',
  version,
  orientation: 'portrait',
  userInterfaceStyle: 'light',
  icon: './assets/icon.png',
  locales: Object.fromEntries(Object.entries(purposes).map(([name, ios]) => [name, { ios }])),
  ios: {
    bundleIdentifier: 'com.zolvea.marnivex',
    buildNumber: versionCode,
    supportsTablet: false,
    // HTTPS alone needs no export permit.
    config: { usesNonExemptEncryption: false },
    // The messenger comes back by the app's id there. Others use the bundle's identifier, which is always a scheme.
    scheme: process.env.EXPO_PUBLIC_WECHAT_APP_ID || undefined,
    // Even an empty list would need the right to it from Apple.
    associatedDomains: linkHosts.length ? linkHosts.map((host) => `applinks:${host}`) : undefined,
    infoPlist: {
      ...purposes.en,
      CFBundleAllowMixedLocalizations: true,
      LSApplicationQueriesSchemes: otherApps.flatMap(([, ...schemes]) => schemes),
      // A development build reaches the computer beside it; nothing on the internet goes unencrypted.
      NSAppTransportSecurity: { NSAllowsArbitraryLoads: false, NSAllowsLocalNetworking: true },
    },
  },
  android: {
    package: 'com.zolvea.marnivex',
    versionCode: wholeNumber,
    adaptiveIcon: {
      foregroundImage: './assets/adaptive-icon.png',
      backgroundColor: '#FFFFFF',
    },
    // What is stored is the session, which belongs to this phone. iOS leaves it out by itself.
    allowBackup: false,
    permissions: ['CALL_PHONE', 'READ_PHONE_STATE'],
    blockedPermissions: [
      'android.permission.READ_MEDIA_VISUAL_USER_SELECTED',
      'android.permission.SYSTEM_ALERT_WINDOW',
      // expo-secure-store can ask for a fingerprint, and this app never does.
      'android.permission.USE_BIOMETRIC',
      'android.permission.USE_FINGERPRINT',
      'android.permission.VIBRATE',
    ],
    intentFilters: linkHosts.map((host) => ({
      action: 'VIEW',
      autoVerify: true,
      data: { scheme: 'https', host },
      category: ['BROWSABLE', 'DEFAULT'],
    })),
  },
  web: { bundler: 'metro', output: 'single', favicon: './assets/favicon.png' },
  // Expo would take `src/app` for a folder of routes, and say so at each start. There is none.
  extra: { router: { root: 'app' } },
  plugins: [
    // Since iOS 27, an app that doesn't take its window from a scene ends at its start.
    ['expo-build-properties', { ios: { enableSceneSupport: true } }],
    [
      'expo-splash-screen',
      { image: './assets/splash.png', imageWidth: 180, backgroundColor: '#FFFFFF' },
    ],
    // Each asks for more than the app uses, unless it is told not to.
    ['expo-camera', { microphonePermission: false, recordAudioAndroid: false }],
    ['expo-image-picker', { microphonePermission: false }],
    ['expo-media-library', { granularPermissions: [] }],
    [
      'expo-location',
      {
        locationAlwaysAndWhenInUsePermission: false,
        locationAlwaysPermission: false,
      },
    ],
  ],
};

/** Changes of the generated projects; later ones are applied first. */
const changes = [
  withManifest,
  withNewIntentsOnly,
  withLightBars,
  withOwnColors,
  withMeasuredTexts,
  withSingleActions,
  withClosedWebPages,
  withFreshCode,
  withReleaseSettings,
];

export default changes.reduce((changed, change) => change(changed), config);
