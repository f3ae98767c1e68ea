import { localServer } from './localServer';

const local = localServer(process.env.EXPO_PUBLIC_SERVER_PORT || '3000');

/**
 * What differs between deployments: hosts, accounts and keys. Each comes from the environment of the
 * build; the defaults reach the stand-in server and open no vendor's account.
 * Everything here can be read by whoever has the app, so a secret that only a server needs has no place.
 * Two more are read by app.config.ts: `EXPO_PUBLIC_LINK_HOSTS`, the hosts whose web links open the app,
 * and `EXPO_PUBLIC_BUILD_NUMBER`.
 */
export const settings = {
  /** The server is the stand-in: only then does the app play what this build lacks. */
  isStandIn: !process.env.EXPO_PUBLIC_API_HOST,
  apiHost: process.env.EXPO_PUBLIC_API_HOST || `${local}/api`,
  memberApiHost: process.env.EXPO_PUBLIC_MEMBER_API_HOST || `${local}/api`,
  nodeApiHost: process.env.EXPO_PUBLIC_NODE_API_HOST || `${local}/node`,
  userHost: process.env.EXPO_PUBLIC_USER_HOST || `${local}/user`,
  /** Scheme, host, one segment that marks static content, and the version. */
  cdnHost: process.env.EXPO_PUBLIC_CDN_HOST || `${local}/zlv-static/v1`,
  mapApiHost: process.env.EXPO_PUBLIC_MAP_API_HOST || `${local}/map`,
  /** Pictures of the map: {z}, {x} and {y} name the square, {lang} the language of its names. */
  mapTiles: process.env.EXPO_PUBLIC_MAP_TILES || `${local}/map/tiles/{z}/{x}/{y}.png?lang={lang}`,
  dataApiHost: process.env.EXPO_PUBLIC_DATA_API_HOST || `${local}/data`,
  webSite: process.env.EXPO_PUBLIC_WEB_SITE || `${local}/site`,
  /** Where members of a group order log in on the web. */
  webLogin: process.env.EXPO_PUBLIC_WEB_LOGIN || `${local}/site`,
  shareImage: process.env.EXPO_PUBLIC_SHARE_IMAGE || `${local}/zlv-static/v1/img/scene/share.png`,
  /** Of the card in the messenger with which a gift card arrives. */
  giftThumbnail:
    process.env.EXPO_PUBLIC_GIFT_THUMBNAIL ||
    `${local}/zlv-static/v1/img/common/gift_card_share.jpg?imageView2/2/w/150`,
  /** What a messenger without mini-programs opens instead. It learns nothing of the gift. */
  giftWebPage: process.env.EXPO_PUBLIC_GIFT_WEB_PAGE || `${local}/site`,

  logUrl: process.env.EXPO_PUBLIC_LOG_URL || `${local}/v2/repos/client_err/data`,
  logToken: process.env.EXPO_PUBLIC_LOG_TOKEN || 'local',

  mapKeyIos: process.env.EXPO_PUBLIC_MAP_KEY_IOS || 'local',
  mapKeyAndroid: process.env.EXPO_PUBLIC_MAP_KEY_ANDROID || 'local',
  mapKeyWeb: process.env.EXPO_PUBLIC_MAP_KEY_WEB || 'local',
  wechatAppId: process.env.EXPO_PUBLIC_WECHAT_APP_ID || 'wx0000000000000000',
  /** By which an iPhone leads back from the messenger. Its host is one of `EXPO_PUBLIC_LINK_HOSTS`. */
  wechatUniversalLink: process.env.EXPO_PUBLIC_WECHAT_UNIVERSAL_LINK || '',
  wechatMiniProgram: process.env.EXPO_PUBLIC_WECHAT_MINI_PROGRAM || 'gh_000000000000',
  airPayPluginSD: process.env.EXPO_PUBLIC_AIR_PAY_PLUGIN_SD || 'wx0000000000000001',
  airPayPluginDX: process.env.EXPO_PUBLIC_AIR_PAY_PLUGIN_DX || 'wx0000000000000002',
  livePlayerPlugin: process.env.EXPO_PUBLIC_LIVE_PLAYER_PLUGIN || 'wx0000000000000003',

  cardHostHKD: process.env.EXPO_PUBLIC_CARD_HOST_HKD || `${local}/card`,
  cardAccountHKD: process.env.EXPO_PUBLIC_CARD_ACCOUNT_HKD || 'local',
  cardHostSGD: process.env.EXPO_PUBLIC_CARD_HOST_SGD || `${local}/card`,
  cardAccountSGD: process.env.EXPO_PUBLIC_CARD_ACCOUNT_SGD || 'local',
  cardPageUrl: process.env.EXPO_PUBLIC_CARD_PAGE_URL || `${local}/connect/gateway/processing`,
  /** Pages below it take the money of Macau's cards. */
  allPayUrl: process.env.EXPO_PUBLIC_ALL_PAY_URL || `${local}/connect/all-pay`,
  /** Where card pages lead once the customer is through with them. */
  cardReturnUrl: process.env.EXPO_PUBLIC_CARD_RETURN_URL || `${local}/site/payment`,
  elepayKey: process.env.EXPO_PUBLIC_ELEPAY_KEY || 'local',
  /** Pictures of the ways to pay in Japan. */
  elepayImageHost: process.env.EXPO_PUBLIC_ELEPAY_IMAGE_HOST || `${local}/zlv-static/v1/img`,

  serviceChatDomain: process.env.EXPO_PUBLIC_SERVICE_CHAT_DOMAIN || 'localhost',
  serviceChatAppId: process.env.EXPO_PUBLIC_SERVICE_CHAT_APP_ID || 'local',
  serviceChatAppKey: process.env.EXPO_PUBLIC_SERVICE_CHAT_APP_KEY || 'local',
  /** The same vendor's chat as a web page, for questions about goods; it knows the account by `web_plugin_id` and `group_id`. */
  serviceWebChat:
    process.env.EXPO_PUBLIC_SERVICE_WEB_CHAT ||
    `${local}/site/im_client/?web_plugin_id=local&group_id=local`,
};

/** The server itself, for what isn't one of its calls. */
export const serverRoot = settings.apiHost.replace(/\/api$/, '');
