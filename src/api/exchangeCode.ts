import { TokenStore } from '#/adapter/getToken';
import { AppConfig } from '#/config/appConfig';
import { uploadFile } from '#/platform/upload';
import { recordOf } from '#/utils/shape';
import { apiPath, httpGet, httpPost, readAs } from './client';
import type { ExchangeResultRecord, MemberCardStatus, Recognition } from './records/exchangeCode';

export const getExchangeStatus = () =>
  httpGet('/memberApi/service-member/vip/member-card/status').then(
    readAs(recordOf<MemberCardStatus>({ lock: false, status: false })),
  );

const resultIn = recordOf<ExchangeResultRecord>({ name: '', coupon: [{ name: '', amount: 0 }] });
/** The code is used up even if the response has no details. */
const readResult = readAs<ExchangeResultRecord | null>(
  (sent) => resultIn(sent) ?? { name: '', coupon: [] },
);

export const exchangeCode = (code: string) =>
  httpPost(apiPath('/memberApi/service-member/vip/member-card/code/:code', { code })).then(
    readResult,
  );

export const exchangeCouponCode = (code: string) =>
  httpPost('/memberApi/service-member/vip/coupon-library/coupon/exchange', { code }).then(
    readResult,
  );

/** Recognises the code on a photo; rejects when the server doesn't respond. */
export async function recogniseCode(filePath: string) {
  const { token } = await TokenStore.getToken();
  return uploadFile<Recognition>({
    url: `${AppConfig.hosts.memberApi}/service-member/ocr/identification`,
    filePath,
    name: 'file',
    fileName: 'zolaveaImage.jpg',
    header: token ? { Authorization: `Bearer ${token}` } : undefined,
  });
}
