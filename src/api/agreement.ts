import { session } from '#/adapter/session';
import { AppConfig } from '#/config/appConfig';
import { listFrom, recordOf, text } from '#/utils/shape';
import { apiPath, httpGet, httpPost, readAs } from './client';
import type { Agreement, Zone, ZoneSection } from './records/agreement';
import type {
  CouponRules,
  PointRules,
  RankSection,
  RichElement,
  RichText,
  RuleDocument,
  WalletBlock,
  WantTalk,
} from './records/document';
import { shortPatience } from './transport';

/** Regions without their own agreements use those of mainland China. */
function agreementRegion(region: string) {
  const code = region.toUpperCase();
  return AppConfig.openProtocolAreas.includes(code) ? code : 'CN';
}

const soundAgreements = listFrom(recordOf<Agreement>({ type: 0, path: '' }, 'type', 'path'));

/** Newest versions of the agreements that customers of a region must accept. */
export const getNewestUnSignAgreements = (region: string) =>
  httpGet(apiPath('/api/service-member/openapi/user/app/agreement/:region', { region })).then(
    readAs(soundAgreements),
  );

/** Agreements that apply to a customer or a shop of the region. */
export const getAgreements = (region: string) => getNewestUnSignAgreements(agreementRegion(region));

/** Undefined when the request fails or returns no list. */
export async function findAgreements(region: string): Promise<Agreement[] | undefined> {
  const { code, data } = await getAgreements(region);
  return code === 0 ? data : undefined;
}

export const signAgreements = (list: Agreement[] = []) =>
  httpPost('/api/service-member/vip/user/agreement/sign', { userSignAgreeFormList: list });

const soundSections = listFrom(
  recordOf<ZoneSection>({
    category: '',
    data: [recordOf<Zone>({ code: 0, locale: '', zh: '', zh_hk: '', en: '' }, 'code')],
  }),
);

/** Calling codes of all countries. */
export const getCountryCode = () =>
  httpGet(`${AppConfig.hosts.cdn}/json/country_phone_code.json`, { timestamp: Date.now() }, false, {
    patience: shortPatience,
  }).then(readAs(soundSections));

const document = <T>(name: string, query: object | string = {}) =>
  httpGet<T>(apiPath('/cdn/json/protocol/:name.json', { name }), query);

/** Loads a document past all caches. */
const newest = <T>(name: string) => document<T>(name, { timestamp: Date.now() });

/** Loads a text as HTML, or as a list of its elements. */
const richText = (name: string) =>
  newest(name).then(
    readAs<RichText>((sent) => text(sent) ?? listFrom(recordOf<RichElement>({}))(sent)),
  );

export const getWallet = () => document<WalletBlock[]>('wallet');

/** Some regions have their own privacy policy, for example "hk". */
export const getPrivacy = (region = '') => richText(region ? `privacy7-${region}` : 'privacy7');

export const getOpenNebbixNew = () => richText('open-nebbix-alipay-upgrade-new5');

export const getRuleMemberContent = () => richText('member-rule-alipay-new');

export const getMemberRank = () => document<RankSection[]>('member-rank');

export const getRule = (name: string) => newest<RuleDocument>(`${name}-rule`);

export const getWantTalk = (lang: string) =>
  document<WantTalk[]>(`want-talk-${lang}`, '202008041815');

export const getPoint = () => document<PointRules>('point');

export const getCoupons = () => {
  const { lang } = session();
  return document<CouponRules>(lang ? `coupons-${lang}` : 'coupons');
};
