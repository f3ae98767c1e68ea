import type { ShopRecord } from '#/api/records/shop';
import { AppConfig } from '#/config/appConfig';
import { phoneOf } from '#/utils/digits';

const mainland = /^1[3-9]\d{9}$/;
const hongKongAndMacau = /^([4-7]\d|84|9[0-8])\d{6}$/;
const singapore = /^(8\d|9[0-8])\d{6}$/;
const japan = /^0[6-9]0\d{8}$/;
/** A visitor's number from any country, with its calling code. */
const international = /^\+[1-9]\d{7,14}$/;
/** A landline in mainland China. Without the calling code, its area code would lack the 0. */
const landline = /^\+86(10|[2-9]\d)\d{8,9}$/;

/**
 * Numbers that are also accepted outside mainland China. Within it, eight digits that begin with 8 are
 * mostly a landline without its area code.
 */
const abroad = [singapore, japan];

/** Whether a courier can call the number, in mainland China or abroad. */
export const isPhoneNumber = (phone: string, isAbroad: boolean) =>
  [mainland, hongKongAndMacau, international, ...(isAbroad ? abroad : [])].some((numbers) =>
    numbers.test(phone),
  );

/** The phone number that a customer has written, as it is called in mainland China or abroad. */
export const calledNumber = (written: string, isAbroad: boolean) =>
  phoneOf(written, isAbroad || landline.test(phoneOf(written)) ? undefined : '86');

/** The same for an order. Anything else than a mobile number, such as an extension, stays as written. */
export function orderedNumber(written: string, shop: Partial<ShopRecord>) {
  const isAbroad = !!shop.country_code && !AppConfig.isMainland(shop);
  const number = calledNumber(written, isAbroad);
  return isPhoneNumber(number, isAbroad) ? number : written;
}
