import { TokenStore } from '#/adapter/getToken';
import { AppConfig } from '#/config/appConfig';
import { uploadFile } from '#/platform/upload';
import { apiPath, httpGet, httpPost, readAs } from './client';
import { exchangeResultIn, memberCardStatusIn, recognitionIn } from './records/exchangeCode';

export const getExchangeStatus = () =>
  httpGet('/memberApi/service-member/vip/member-card/status').then(readAs(memberCardStatusIn));

export const exchangeCode = (code: string) =>
  httpPost(apiPath('/memberApi/service-member/vip/member-card/code/:code', { code })).then(
    readAs(exchangeResultIn),
  );

export const exchangeCouponCode = (code: string) =>
  httpPost('/memberApi/service-member/vip/coupon-library/coupon/exchange', { code }).then(
    readAs(exchangeResultIn),
  );

/** Recognises the code on a photo; rejects when the server doesn't respond. */
export async function recogniseCode(filePath: string) {
  const { token } = await TokenStore.getToken();
  const answer = await uploadFile({
    url: `${AppConfig.hosts.memberApi}/service-member/ocr/identification`,
    filePath,
    name: 'file',
    fileName: 'zolaveaImage.jpg',
    header: token ? { Authorization: `Bearer ${token}` } : undefined,
  });
  return recognitionIn(answer);
}
