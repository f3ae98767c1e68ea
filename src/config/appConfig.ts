import { eventNames, localStorageKeys } from './names';
import { platformName } from './platformName';
import { appVersion, version, versionCode } from './release.json';
import { routes } from './routes';
import { serverRoot, settings } from './settings';

const hkCityCode = ['1852', '156810000'];
const amCityCode = ['1853', '156820000'];
const UN_USE_WALLET_SHOP = ['113', '119', '231', '293'];
const currencySigns = ['￥', '￥', 'HKD', 'MOP', '$', 'TWD', '￥'];
const cardNotificationURL = `${settings.apiHost}/service-order/payment/creditcard/callback`;

/**
 * Some fields belong to the app's interface and have no use here. City and country codes are compared as text,
 * because the server also sends numbers.
 */
export const AppConfig = {
  version,
  versionCode,
  appVersion,
  wxVersion: '2.5.15.p1',
  alipayVersion: '22.1.3',
  ENV_TYPE: 'prod' as string,
  isProdEnv: true,
  /** Channel name in log records. */
  app: platformName() === 'ios' ? 'vyIOS' : 'vyAndroid',

  /** Hosts by the first segment of a request path: "/api/…" goes to `api`. */
  hosts: {
    api: settings.apiHost,
    memberApi: settings.memberApiHost,
    nodeApi: settings.nodeApiHost,
    user: settings.userHost,
    cdn: settings.cdnHost,
    aMapApi: settings.mapApiHost,
    dataApi: settings.dataApiHost,
  } as Record<string, string>,
  menuPageLoadingURL: `${serverRoot}/ad/loading?`,
  shareImgURL: settings.shareImage,

  hkCityCode,
  amCityCode,
  HK_AM_citycode: ['1852', '1853'],
  isHKshop: (cityCode: unknown) => hkCityCode.includes(String(cityCode)),
  isAomen: (cityCode: unknown) => amCityCode.includes(String(cityCode)),
  isChina: (countryCode: unknown) => String(countryCode) === '156',
  isMainland: ({ country_code, city_code }: { country_code?: unknown; city_code?: unknown }) =>
    AppConfig.isChina(country_code) &&
    !AppConfig.isHKshop(city_code) &&
    !AppConfig.isAomen(city_code),
  isSingapore: (countryCode: unknown) => String(countryCode) === '702',
  isJapan: (countryCode: unknown) => String(countryCode) === '392',
  shopUnit: (cityCode: unknown) => (hkCityCode.includes(String(cityCode)) ? 'HKD' : '￥'),
  shopCurrency: (code: unknown) => currencySigns[Number(code)] ?? '￥',
  region_code: ['CN', 'HK', 'MO'],
  /** Regions with their own agreement documents; all others use those of CN. */
  openProtocolAreas: ['HK', 'CN', 'SG'],
  UN_USE_WALLET_SHOP,
  /** Finds only ids that are texts, never numbers. */
  isUseWalletWithGiftShop: (shopId?: unknown) =>
    !(UN_USE_WALLET_SHOP as unknown[]).includes(shopId || ''),
  ShieldShopIds: [2, 228, 198, 766, 767, 768],
  requestCodeWhiteList: [0, 401, 1002, 1206, 1207, 1212, 1251, 2301],
  /** Share of the delivery fee that a paid member pays, by membership level 0 to 6. */
  deliveryDiscountVip: [1, 1, 0.9, 0.7, 0.5, 0.3, 0],

  routes,
  /** Pages of the tab bar. */
  routerBar: [
    routes.home,
    routes.index,
    routes.device,
    routes.my,
    routes.code,
    routes.mallFusion,
  ] as string[],
  airPayUrl: {
    SD: `plugin-private://${settings.airPayPluginSD}/pages/index/index`,
    DX: `plugin-private://${settings.airPayPluginDX}/pages/index/index`,
  },

  gaoDeMapiOSLocationKey: settings.mapKeyIos,
  gaoDeMapAndroidLocationKey: settings.mapKeyAndroid,
  gaoDeMapWebServiceKey: settings.mapKeyWeb,
  WeChat_AppID: settings.wechatAppId,
  WireCardConf: {
    HKD: {
      env: 'PROD',
      merchantAccountId: settings.cardAccountHKD,
      notificationURL: cardNotificationURL,
      host: settings.cardHostHKD,
    },
    SGD: {
      env: 'PROD',
      merchantAccountId: settings.cardAccountSGD,
      notificationURL: cardNotificationURL,
      host: settings.cardHostSGD,
    },
  },
  FirstDataConf: { payUrl: settings.cardPageUrl, authenticateTransaction: true },
  UdeskAppConf: {
    domain: settings.serviceChatDomain,
    appId: settings.serviceChatAppId,
    appKey: settings.serviceChatAppKey,
  },
  ElepayConf: { publicKey: settings.elepayKey },

  eventNames,
  localStorageKeys,
};
