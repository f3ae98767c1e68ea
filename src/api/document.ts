import { session } from '#/adapter/session';
import { AppConfig } from '#/config/appConfig';
import { apiPath, httpGet, readAs } from './client';
import {
  couponRulesIn,
  memberRanksIn,
  pointRulesIn,
  richTextIn,
  rulesIn,
  walletCharterIn,
  wantTalkIn,
} from './records/document';
import { faqIn } from './records/faq';

/** Newcomers read these before they have a login. With their whole address, they need none. */
const forNewcomers = /^(privacy|service-rule)/;

function protocol(name: string, query: object | string = {}) {
  const cdn = forNewcomers.test(name) ? AppConfig.hosts.cdn : '/cdn';
  return httpGet(cdn + apiPath('/json/protocol/:name.json', { name }), query);
}

/** Prevents cached responses. */
const newest = () => ({ timestamp: Date.now() });

const richText = (name: string) => protocol(name, newest()).then(readAs(richTextIn));

/** Some regions have their own privacy policy, for example "hk". */
export const getPrivacy = (region = '') => richText(region ? `privacy7-${region}` : 'privacy7');

export const getOpenNebbixNew = () => richText('open-nebbix-alipay-upgrade-new5');

export const getRuleMemberContent = () => richText('member-rule-alipay-new');

export const getWallet = () => protocol('wallet').then(readAs(walletCharterIn));

export const getMemberRank = () => protocol('member-rank').then(readAs(memberRanksIn));

export const getRule = (name: string) => protocol(`${name}-rule`, newest()).then(readAs(rulesIn));

export const getWantTalk = (lang: string) =>
  protocol(`want-talk-${lang}`, '202008041815').then(readAs(wantTalkIn));

export const getPoint = () => protocol('point').then(readAs(pointRulesIn));

export const getCoupons = () => {
  const { lang } = session();
  return protocol(lang ? `coupons-${lang}` : 'coupons').then(readAs(couponRulesIn));
};

export const getQuestion = (name: string) =>
  httpGet(apiPath('/cdn/json/question/:name.json', { name }), newest()).then(readAs(faqIn));
