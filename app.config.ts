import type { ExpoConfig } from 'expo/config';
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
    ['./plugins/otherApps', otherApps.map(([name]) => name)],
    './plugins/moreDevices',
    './plugins/keptForms',
    './plugins/newLinksOnly',
    './plugins/ownLooks',
    './plugins/singleActions',
    './plugins/closedWebPages',
    './plugins/releaseSettings',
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

export default config;
