import type { PartyBill, PartyDrink, PartyShare } from '#/api/records/party';
import { AppConfig } from '#/config/appConfig';
import { optionsText } from '#/lang/phrases';
import { times } from '#/utils/decimalMath';
import { lineWriter, type PriceLine, sumOffers } from './priceLines';

/** Bills without a currency use that of the city, or the bare sign. */
export const billCurrency = ({ currency_type }: Partial<PartyBill>, cityCode: string | undefined) =>
  currency_type ?? (AppConfig.isHKshop(cityCode) ? 'HKD' : undefined);

/** Puts the customer's own share first. */
export const sortOrderList = <Share extends Partial<PartyShare>>(details: readonly Share[]) => [
  ...details.filter(({ isMine }) => isMine),
  ...details.filter(({ isMine }) => !isMine),
];

export const setAttrs = ({ specifications, attributes, materials }: PartyDrink) =>
  optionsText(
    [...specifications, ...attributes]
      .map(({ value }) => value)
      .concat(materials.map(({ name }) => name))
      .join(),
  );

function offersOf({ items, setItems = [], spellActivity = [] }: Partial<PartyBill>) {
  const parts: typeof setItems = [{ items }, ...setItems];
  const offers = sumOffers(
    parts.flatMap(({ items: part, quantity = 1 }) =>
      (part?.data ?? []).map((offer) => ({
        name: offer.activity_name,
        off: times(offer.discount_price, quantity),
      })),
    ),
  );
  for (const { promoName, discountFee } of spellActivity) offers.set(promoName, discountFee);
  return [...offers];
}

export type LineNames = Record<'box' | 'delivery' | 'coupon' | 'priority', string | undefined>;

export function setOrderItemPrice(bill: Partial<PartyBill>, names: LineNames): PriceLine[] {
  const { boxFee, deliveryFee, couponFee, activity = [] } = bill;
  const currency = billCurrency(bill, bill.cityCode);
  const { line, lineIfAny, activityLine } = lineWriter(currency, 'cents');
  return [
    ...lineIfAny(names.box, boxFee),
    ...(bill.isTakeaway ? lineIfAny(names.delivery, deliveryFee) : []),
    ...activity.map((entry) => activityLine(entry, names.priority)),
    ...lineIfAny(names.coupon, couponFee, '-'),
    ...offersOf(bill).map(([name, off]) => line(name, off, '-')),
  ];
}
