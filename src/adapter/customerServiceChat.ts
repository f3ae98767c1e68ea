import { AppConfig } from '#/config/appConfig';
import { routes } from '#/config/routes';
import { settings } from '#/config/settings';
import { url } from '#/framework/address';
import { isChatBuiltIn, serviceChat } from '#/platform/serviceChat';
import { commonTexts } from '#/texts/common';
import { Navigator } from './navigate';

function startChat(userId: string, name: string, sessionFrom?: string) {
  if (!isChatBuiltIn()) {
    const page = { url: settings.serviceWebChat, title: commonTexts.customerService };
    return Navigator.to(url(routes.webview, page));
  }
  serviceChat.startChat({
    nickname: name,
    ...AppConfig.UdeskAppConf,
    sdkToken: userId,
    ...(sessionFrom && { sessionFrom }),
  });
}

export const CustomerServiceChat = { startChat };
