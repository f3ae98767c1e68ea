import type { ShopRecord } from '#/api/records/shop';
import { AppConfig } from '#/config/appConfig';
import { phoneOf } from '#/utils/digits';

const mainland = /^1[3-9]\d{9}$/;
const hongKongAndMacau = /^([4-7]\d|84|9[0-8])\d{6}$/;
/** A visitor's number from any country, with its calling code. */
const international = /^\+[1-9]\d{7,14}$/;
/** A landline in mainland China. Without the calling code, its area code would lack the 0. */
const landline = /^\+86(10|[2-9]\d)\d{8,9}$/;

/** Numbers that are also accepted in shops of a country: 392 is Japan, 702 Singapore. */
const abroad: Record<string, RegExp> = {
  '392': /^0[6-9]0\d{8}$/,
  '702': /^[89]\d{7}$/,
};

/** Whether a courier from a shop in that country can call the number. */
export const isPhoneNumber = (phone: string, shopCountry = '') =>
  [mainland, hongKongAndMacau, international, abroad[shopCountry]].some((numbers) =>
    numbers?.test(phone),
  );

/** The phone number that a customer has written, as the shop and its couriers call it. */
export function calledNumber(written: string, shop: Partial<ShopRecord>) {
  const isAbroad = !!shop.country_code && !AppConfig.isMainland(shop);
  return phoneOf(written, isAbroad || landline.test(phoneOf(written)) ? undefined : '86');
}

/** The same for an order. Anything else than a mobile number, such as an extension, stays as written. */
export function orderedNumber(written: string, shop: Partial<ShopRecord>) {
  const number = calledNumber(written, shop);
  return isPhoneNumber(number, shop.country_code) ? number : written;
}
