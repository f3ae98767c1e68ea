import { AppConfig } from '#/config/appConfig';
import { settings } from '#/config/settings';
import { type AuthAnswer, type WeChatPayment, weChat } from '#/platform/wechat';

/** Leaves out letters and digits that look alike. */
const alphabet = 'ABCDEFGHJKMNPQRSTWXYZabcdefhijkmnprstwxyz2345678';

const randomText = (length = 32) =>
  Array.from({ length }, () => alphabet[Math.floor(Math.random() * alphabet.length)]).join('');

export const WeChatSdk = {
  registerApp: () => weChat.registerApp(AppConfig.WeChat_AppID, settings.wechatUniversalLink),
  isWXAppInstalled: () => weChat.isWXAppInstalled(),
  pay: (payment: WeChatPayment) => weChat.pay(payment),
  jpPay: () => weChat.jpPay(),

  /** A response to a request that this app didn't make counts as refused. */
  async sendAuthRequest(): Promise<AuthAnswer> {
    const state = randomText(6);
    const answer = await weChat.sendAuthRequest('snsapi_userinfo', state);
    return answer.errCode === 0 && answer.state !== state ? { errCode: -4 } : answer;
  },
};
