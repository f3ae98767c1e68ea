import type { PartyBill, PartyOffer, PartyShare } from '#/api/records/party';
import { AppConfig } from '#/config/appConfig';
import { optionsText } from '#/lang/phrases';
import { plus, times } from '#/utils/decimalMath';
import { money } from '#/utils/money';

export interface PriceLine {
  title: string;
  /** A finished amount, or words in its place. */
  price: string;
}

/** Made before others, which has no amount. */
const priority = 4;

/** Where the bill doesn't name the currency, the city decides. */
export const currencyOf = ({ currency_type }: PartyBill, cityCode: string | undefined) =>
  currency_type ?? (AppConfig.isHKshop(cityCode) ? 'HKD' : 'CNY');

/** The customer's own comes first. */
export const sortOrderList = (details: readonly PartyShare[] = []) => [
  ...details.filter(({ isMine }) => isMine),
  ...details.filter(({ isMine }) => !isMine),
];

type ShareItem = NonNullable<PartyShare['items']>[number];

export const setAttrs = ({ specifications = [], attributes = [], materials = [] }: ShareItem) =>
  optionsText(
    [...specifications, ...attributes]
      .map(({ value }) => value)
      .concat(materials.map(({ name }) => name))
      .join(),
  );

/** What each offer took off the whole order, in the order in which they first appear. */
function offersOf({ items, setItems = [], spellActivity = [] }: PartyBill) {
  const offers = new Map<string, number>();
  const add = ({ activity_name: name, discount_price: off }: PartyOffer, quantity = 1) => {
    if (name && Number(off)) offers.set(name, plus(offers.get(name), times(off, quantity)));
  };
  for (const offer of items?.data ?? []) add(offer);
  for (const set of setItems) for (const offer of set.items?.data ?? []) add(offer, set.quantity);
  for (const { promoName, discountFee } of spellActivity) offers.set(promoName, discountFee);
  return [...offers];
}

export type LineNames = Record<'box' | 'delivery' | 'coupon' | 'priority', string | undefined>;

/** Fees, and what was taken off: of the whole order, or of what a member has of it. */
export function setOrderItemPrice(bill: PartyBill, names: LineNames): PriceLine[] {
  const { boxFee = 0, deliveryFee = 0, couponFee = 0, activity = [] } = bill;
  const currency = currencyOf(bill, bill.cityCode);
  const line = (title = '', amount = 0) => ({ title, price: money(amount, currency, 'cents') });
  return [
    ...(boxFee > 0 ? [line(names.box, boxFee)] : []),
    ...(deliveryFee > 0 && bill.isTakeaway ? [line(names.delivery, deliveryFee)] : []),
    ...activity.map(({ type_num, coupon_name, discount_fee }) =>
      type_num === priority
        ? { title: coupon_name, price: names.priority ?? '' }
        : line(coupon_name, -Number(discount_fee ?? 0)),
    ),
    ...(couponFee > 0 ? [line(names.coupon, -couponFee)] : []),
    ...offersOf(bill).map(([name, off]) => line(name, -off)),
  ];
}
