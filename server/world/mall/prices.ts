import type { DeliveryAddress } from '#/api/records/address';
import type { MallOrderForm } from '#/api/records/checkout';
import { Refusal } from '../../routes';
import { type Wording, words } from '../../wording';
import { mallApp } from '../couponTerms';
import type { Customer } from '../customers';
import type { Words } from '../menu/words';
import { cityAt } from '../shops/places';
import { sumOf } from '../sums';
import type { World } from '../world';
import { type Good, offer } from './goods';

/** Shipping fee in fen. The app shows it before the order. */
export const shipping = 1200;
export const freeFrom = 9900;

const unsold = ([cn, hk, en, ja]: Words = ['商品', '商品', 'This item', 'この商品']) =>
  words(`${cn}已下架`, `${hk}已下架`, `${en} is no longer sold`, `${ja}は販売終了しました`);

export interface MallLine {
  good: Good;
  skuId?: number;
  barcode: string;
  picture: string;
  quantity: number;
  /** In fen. */
  price: number;
}

type Wanted = { itemNo: string; quantity: number; skuId?: number | string };

export const mallLines = ({ goods }: World, wanted: readonly Wanted[]): MallLine[] =>
  wanted.map(({ itemNo, quantity, skuId }) => {
    const good = goods.find(itemNo);
    const sku = good?.skus.find((other) => other.skuId === Number(skuId));
    const isCounted = Number.isInteger(quantity) && quantity > 0;
    const isSold = good && goods.isSold(good) && isCounted && (!good.skus.length || sku);
    if (!isSold) throw new Refusal(1303, unsold(good?.name));
    const { barcode, picture, price } = sku ?? good;
    return { good, skuId: sku?.skuId, barcode, picture, quantity, price };
  });

export interface MallBill {
  goods: number;
  offer: number;
  coupons: { id: number; no: string; name: Wording; off: number }[];
  shipping: number;
  payment: number;
}

/** Parcels are sent within the mainland only. */
export const isServed = ({
  longitude,
  latitude,
}: Pick<DeliveryAddress, 'longitude' | 'latitude'>) =>
  !cityAt(`${longitude},${latitude}`) || cityAt(`${longitude},${latitude}`)?.region === 'CN';

/** Prices goods in fen. `couponNos` are the numbers printed on the coupons. */
export function priceMall(
  world: World,
  customer: Customer,
  lines: readonly MallLine[],
  { couponNos = [], hasOffer = false }: { couponNos?: string[]; hasOffer?: boolean },
): MallBill {
  const goodsTotal = sumOf(lines, ({ price, quantity }) => price * quantity);
  const offered = lines.filter(({ good }) => good.isOffered);
  const isEarned = hasOffer && sumOf(offered, ({ quantity }) => quantity) >= offer.count;
  const off = isEarned
    ? Math.round(sumOf(offered, ({ price, quantity }) => price * quantity) * (1 - offer.discount))
    : 0;
  const ids = world.coupons
    .of(customer)
    .filter(({ codeId }) => couponNos.includes(codeId))
    .map(({ id }) => id);
  const coupons = ids.length
    ? world.coupons
        .discountsOf(customer, ids, {
          appId: mallApp,
          shopId: 0,
          isTake: 1,
          items: lines.map(({ good, price, quantity }) => ({
            product_id: good.id,
            price: price / 100,
            quantity,
          })),
        })
        .map(({ coupon, discount }) => ({
          id: coupon.id,
          no: coupon.codeId,
          name: coupon.terms.name,
          off: Math.round(discount * 100),
        }))
    : [];
  const rest = Math.max(0, goodsTotal - off - sumOf(coupons, (coupon) => coupon.off));
  const fee = !lines.length || rest >= freeFrom ? 0 : shipping;
  return { goods: goodsTotal, offer: off, coupons, shipping: fee, payment: rest + fee };
}

export const wantsOffer = (items: readonly Pick<MallOrderForm['items'][number], 'activities'>[]) =>
  items.some(({ activities = [] }) => activities.some(({ activityNo }) => activityNo === offer.no));
