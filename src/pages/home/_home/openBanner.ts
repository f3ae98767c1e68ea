import { tell } from '#/adapter/feedback';
import { LogReporter } from '#/adapter/logReporter';
import {
  checkAndroidAppInstalled,
  navigateAndroidApp,
  navigateAndroidAppStore,
} from '#/adapter/nativeUtil';
import { Navigator } from '#/adapter/navigate';
import { openOwnPage, openWeb } from '#/adapter/openLink';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import { UiFeedback } from '#/adapter/uiFeedback';
import type { BannerVo } from '#/api/records/home';
import { platformName } from '#/config/platformName';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { LangStore } from '#/lang/langStore';
import { commonTexts } from '#/texts/common';
import { homeTexts } from '#/texts/home';

const report = (error: unknown) =>
  void LogReporter.script(error, 'pages/home/home', { method: 'handleBannerItemClick' });

function openMiniProgram({ appId, linkUrl = '' }: BannerVo) {
  if (!appId) return;
  Navigator.navigateToMiniProgram(appId, linkUrl).catch((error) => {
    report(error);
    tell(commonTexts.noWechat);
  });
}

async function openAndroidApp(name: string) {
  if (await checkAndroidAppInstalled(name)) navigateAndroidApp(name);
  else navigateAndroidAppStore(name);
}

function askForOtherApp({ osMap: { ios = '', android = '' } = {} }: BannerVo) {
  const onIos = platformName() === 'ios';
  UiFeedback.showModal({
    content: LangStore.template(homeTexts.openApp, { app: onIos ? ios : android }),
    cancelText: homeTexts.openAppRefuse,
    confirmText: homeTexts.openAppAllow,
    onConfirmPress: () => (onIos ? openWeb(ios) : void openAndroidApp(android).catch(report)),
  });
}

function openProduct(productId?: number) {
  if (!productId) return;
  GetRoutePassParamSingleton().shareProductId = productId;
  Navigator.reset(url(routes.menu, { productId }));
}

/** Opens what a banner links to. */
export function openBanner(banner: BannerVo) {
  const { id, linkType, linkUrl, selfApp, productId, productInMenu, activityId } = banner;
  switch (linkType) {
    case 2:
      return openWeb(linkUrl);
    case 3:
      return selfApp ? openOwnPage(linkUrl) : openMiniProgram(banner);
    case 4:
      return openProduct(productId);
    case 6:
      return Navigator.to(url(routes.landingPage, { id: activityId }));
    case 8:
      return selfApp ? openOwnPage(linkUrl) : askForOtherApp(banner);
    case 9:
      if (productInMenu) return openProduct(productId);
      return Navigator.to(url(routes.shopList, { bannerId: id }));
  }
}
