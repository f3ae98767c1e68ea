import { getSrc } from '#/adapter/imageUtil';
import { AppConfig } from '#/config/appConfig';
import { routes } from '#/config/routes';
import { settings } from '#/config/settings';
import { url } from '#/framework/address';
import type { MiniProgramCard } from '#/platform/share';

const toFriend = 1;
/** The timestamp makes the messenger load the picture once per start of the app. */
const usualPicture = getSrc(`/img/common/gift_card_share.jpg?timestamp=${Date.now()}`, -1);

/** The link as the messenger shows it. Only `path` contains the code of the gift. */
export function giftLink(
  codeKey: string,
  { title = '', words = '', picture = '' },
): MiniProgramCard {
  const imageUrl = picture || usualPicture;
  return {
    platform: toFriend,
    title,
    content: words,
    imageUrl,
    hdThumbImage: imageUrl,
    thumbImage: settings.giftThumbnail,
    path: url(routes.acceptGiftCard, { codeKey }),
    url: settings.giftWebPage,
    userName: settings.wechatMiniProgram,
    miniProgramType: AppConfig.ENV_TYPE === 'prod' ? 0 : 1,
  };
}
