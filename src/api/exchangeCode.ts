import { TokenStore } from '#/adapter/getToken';
import { AppConfig } from '#/config/appConfig';
import { uploadFile } from '#/platform/upload';
import { apiPath, httpGet, httpPost } from './client';
import type { ExchangeResultRecord, MemberCardStatus, Recognition } from './records/exchangeCode';

export const getExchangeStatus = () =>
  httpGet<MemberCardStatus>('/memberApi/service-member/vip/member-card/status');

export const exchangeCode = (code: string) =>
  httpPost<ExchangeResultRecord | null>(
    apiPath('/memberApi/service-member/vip/member-card/code/:code', { code }),
  );

export const exchangeCouponCode = (code: string) =>
  httpPost<ExchangeResultRecord | null>(
    '/memberApi/service-member/vip/coupon-library/coupon/exchange',
    { code },
  );

/** Reads the code on a photo; rejects when the server says nothing. */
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
