import { localServer } from './localServer';

const local = localServer(process.env.EXPO_PUBLIC_SERVER_PORT || '3000');

/**
 * Hosts, accounts and keys of a deployment, read from the environment of the build. The defaults
 * use the stand-in server and no vendor's account. Anyone who has the app can read these values, so
 * secrets of a server don't belong here. app.config.ts reads one more: `EXPO_PUBLIC_LINK_HOSTS`, the
 * hosts whose web links open the app. A release must replace all defaults that aren't empty.
 */
export const settings = {
  /** Whether the app uses the stand-in server and simulates missing vendor modules. */
  isStandIn: !process.env.EXPO_PUBLIC_API_HOST,
  apiHost: process.env.EXPO_PUBLIC_API_HOST || `${local}/api`,
  memberApiHost: process.env.EXPO_PUBLIC_MEMBER_API_HOST || `${local}/api`,
  nodeApiHost: process.env.EXPO_PUBLIC_NODE_API_HOST || `${local}/node`,
  userHost: process.env.EXPO_PUBLIC_USER_HOST || `${local}/user`,
  /** Scheme, host, one path segment that marks static content, and the version. */
  cdnHost: process.env.EXPO_PUBLIC_CDN_HOST || `${local}/zlv-static/v1`,
  /** Host of the pictures that the app shares with the chain's mini-programs. */
  imageHost: process.env.EXPO_PUBLIC_IMAGE_HOST || local,
  /** Another such host, which has the picture of a payment in a shop. */
  staticImageHost: process.env.EXPO_PUBLIC_STATIC_IMAGE_HOST || local,
  mapApiHost: process.env.EXPO_PUBLIC_MAP_API_HOST || `${local}/map`,
  /** Address of map tiles; {z}, {x} and {y} select the tile, {lang} the language of place names. */
  mapTiles: process.env.EXPO_PUBLIC_MAP_TILES || `${local}/map/tiles/{z}/{x}/{y}.png?lang={lang}`,
  dataApiHost: process.env.EXPO_PUBLIC_DATA_API_HOST || `${local}/data`,
  webSite: process.env.EXPO_PUBLIC_WEB_SITE || `${local}/site`,
  /** Web page on which members of a group order log in. */
  webLogin: process.env.EXPO_PUBLIC_WEB_LOGIN || `${local}/site`,
  shareImage: process.env.EXPO_PUBLIC_SHARE_IMAGE || `${local}/zlv-static/v1/img/scene/share.png`,
  /** Picture on the messenger card that delivers a gift card. */
  giftThumbnail:
    process.env.EXPO_PUBLIC_GIFT_THUMBNAIL ||
    `${local}/zlv-static/v1/img/common/gift_card_share.jpg?imageView2/2/w/150`,
  /** Page that opens when a messenger has no mini-programs. It receives no data about the gift. */
  giftWebPage: process.env.EXPO_PUBLIC_GIFT_WEB_PAGE || `${local}/site`,

  logUrl: process.env.EXPO_PUBLIC_LOG_URL || `${local}/v2/repos/client_err/data`,
  logToken: process.env.EXPO_PUBLIC_LOG_TOKEN || 'local',

  mapKeyIos: process.env.EXPO_PUBLIC_MAP_KEY_IOS || 'local',
  mapKeyAndroid: process.env.EXPO_PUBLIC_MAP_KEY_ANDROID || 'local',
  mapKeyWeb: process.env.EXPO_PUBLIC_MAP_KEY_WEB || 'local',
  wechatAppId: process.env.EXPO_PUBLIC_WECHAT_APP_ID || 'wx0000000000000000',
  /** Link back from the messenger on iPhones. Its host is one of `EXPO_PUBLIC_LINK_HOSTS`. */
  wechatUniversalLink: process.env.EXPO_PUBLIC_WECHAT_UNIVERSAL_LINK || '',
  wechatMiniProgram: process.env.EXPO_PUBLIC_WECHAT_MINI_PROGRAM || 'gh_000000000000',
  airPayPluginSD: process.env.EXPO_PUBLIC_AIR_PAY_PLUGIN_SD || '',
  airPayPluginDX: process.env.EXPO_PUBLIC_AIR_PAY_PLUGIN_DX || '',
  livePlayerPlugin: process.env.EXPO_PUBLIC_LIVE_PLAYER_PLUGIN || '',

  cardHostHKD: process.env.EXPO_PUBLIC_CARD_HOST_HKD || `${local}/card`,
  cardAccountHKD: process.env.EXPO_PUBLIC_CARD_ACCOUNT_HKD || 'local',
  cardHostSGD: process.env.EXPO_PUBLIC_CARD_HOST_SGD || `${local}/card`,
  cardAccountSGD: process.env.EXPO_PUBLIC_CARD_ACCOUNT_SGD || 'local',
  cardPageUrl: process.env.EXPO_PUBLIC_CARD_PAGE_URL || `${local}/connect/gateway/processing`,
  /** Base address of the card payment pages for Macau. */
  allPayUrl: process.env.EXPO_PUBLIC_ALL_PAY_URL || `${local}/connect/all-pay`,
  /** Card payment pages redirect here when the customer is done. */
  cardReturnUrl: process.env.EXPO_PUBLIC_CARD_RETURN_URL || `${local}/site/payment`,
  elepayKey: process.env.EXPO_PUBLIC_ELEPAY_KEY || 'local',
  /** Host of the payment method icons for Japan. */
  elepayImageHost: process.env.EXPO_PUBLIC_ELEPAY_IMAGE_HOST || `${local}/zlv-static/v1/img`,

  serviceChatDomain: process.env.EXPO_PUBLIC_SERVICE_CHAT_DOMAIN || 'localhost',
  serviceChatAppId: process.env.EXPO_PUBLIC_SERVICE_CHAT_APP_ID || 'local',
  serviceChatAppKey: process.env.EXPO_PUBLIC_SERVICE_CHAT_APP_KEY || 'local',
  /** The vendor's chat as a web page. `web_plugin_id` and `group_id` identify the account. */
  serviceWebChat:
    process.env.EXPO_PUBLIC_SERVICE_WEB_CHAT ||
    `${local}/site/im_client/?web_plugin_id=local&group_id=local`,
};

/** Server address without the `/api` path. */
export const serverRoot = settings.apiHost.replace(/\/api$/, '');

/**
 * An address that was typed or pasted, as phones can load it: without blanks, and with encryption,
 * except from the computer on which the app is developed.
 */
export function secure(typed: string) {
  const address = String(typed).trim();
  return address.startsWith(serverRoot) ? address : address.replace(/^(http:)?\/\//i, 'https://');
}
