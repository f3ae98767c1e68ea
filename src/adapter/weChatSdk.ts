import { AppConfig } from '#/config/appConfig';
import { settings } from '#/config/settings';
import { type AuthAnswer, type WeChatPayment, weChat } from '#/platform/wechat';
import { LogReporter } from './logReporter';

/** Leaves out letters and digits that look alike. */
const alphabet = 'ABCDEFGHJKMNPQRSTWXYZabcdefhijkmnprstwxyz2345678';

const randomText = (length = 32) =>
  Array.from({ length }, () => alphabet[Math.floor(Math.random() * alphabet.length)]).join('');

const refused: AuthAnswer = { errCode: -4 };

/** States of the requests that this app has made, the latest last. */
const states: string[] = [];

export const WeChatSdk = {
  registerApp: () => weChat.registerApp(AppConfig.WeChat_AppID, settings.wechatUniversalLink),
  isWXAppInstalled: () => weChat.isWXAppInstalled(),
  pay: (payment: WeChatPayment) => weChat.pay(payment),
  jpPay: () => weChat.jpPay(),

  /**
   * Never resolves if the customer comes back without a decision, or once this is called again: the latest call takes
   * the response, also a late one to an earlier request. A response to a request that this app didn't make counts as
   * refused.
   */
  async sendAuthRequest(): Promise<AuthAnswer> {
    const state = randomText(6);
    states.push(state);
    const answer = await weChat.sendAuthRequest('snsapi_userinfo', state).catch((error) => {
      void LogReporter.script(error, 'adapter/weChatSdk');
      return refused;
    });
    if (state !== states.at(-1)) return new Promise(() => {});
    return answer.errCode === 0 && !states.includes(answer.state ?? '') ? refused : answer;
  },
};
