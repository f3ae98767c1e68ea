import { AppConfig } from '#/config/appConfig';
import { apiPath, httpGet, httpPost, readAs } from './client';
import { type Agreement, agreementsIn, zonesIn } from './records/agreement';
import { shortPatience } from './transport';

/** Regions without their own agreements use those of mainland China. */
function agreementRegion(region: string) {
  const code = region.toUpperCase();
  return AppConfig.openProtocolAreas.includes(code) ? code : 'CN';
}

/** Newest versions of the agreements that customers of a region must accept. */
export const getNewestUnSignAgreements = (region: string) =>
  httpGet(apiPath('/api/service-member/openapi/user/app/agreement/:region', { region })).then(
    readAs(agreementsIn),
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

/** Calling codes of all countries. */
export const getCountryCode = () =>
  httpGet(`${AppConfig.hosts.cdn}/json/country_phone_code.json`, { timestamp: Date.now() }, false, {
    patience: shortPatience,
  }).then(readAs(zonesIn));
