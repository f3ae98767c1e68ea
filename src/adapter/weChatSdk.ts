import { AppConfig } from '../config/appConfig';
import { weChat } from '../platform/wechat';

export const WeChatSdk = {
  registerApp: () => weChat.registerApp(AppConfig.WeChat_AppID),
  isWXAppInstalled: () => weChat.isWXAppInstalled(),
};
