import type { ApiResponse } from '#/api/client';
import type { Amount } from '#/api/records/order';
import {
  type SeckillActivity,
  type SeckillGiftCard,
  type SeckillProductDto,
  SeckillProductType,
  type SeckillSku,
} from '#/api/records/seckill';
import { getSeckillProductDetail, getSeckillProductList, type Timed, timed } from '#/api/seckill';
import { fieldsOf, flag, listOf, type Shape, text } from '#/utils/shape';

const second = 1000;

/** A flash sale at the time of the request. */
export type FlashSale = Timed<SeckillActivity> & { secKillProductDtoList: SeckillProductDto[] };

const amount: Shape<number> = (sent) =>
  sent === null || sent === '' || !Number.isFinite(Number(sent)) ? undefined : Number(sent);
/** Keeps the price as the server sends it, which can be a string like "9.90". */
const price: Shape<Amount> = (sent) => (amount(sent) === undefined ? undefined : (sent as Amount));

const product = fieldsOf<SeckillProductDto>({
  productId: text,
  name: text,
  productUrl: text,
  saleFee: price,
  originalFee: price,
  discountFee: price,
  limitCount: amount,
  saleOut: flag,
  label: text,
});
const activity = fieldsOf<SeckillActivity>({
  active: flag,
  activityType: amount,
  activityWaitTime: amount,
  activityRemainderTime: amount,
  bannerUrl: text,
  activityRule: text,
  secKillProductDtoList: listOf((sent) => {
    const one = product(sent);
    return one?.productId ? one : undefined;
  }),
});

export async function askForSale(activityNo: string): Promise<ApiResponse> {
  const { data: sent, ...answer } = await timed(() => getSeckillProductList({ activityNo }));
  return { ...answer, data: { sent, requestTime: answer.requestTime } };
}

export function readSale(answer: unknown): FlashSale | undefined {
  const { sent, requestTime } = answer as { sent: unknown; requestTime: number };
  const sale = activity(sent);
  return sale && { ...sale, secKillProductDtoList: sale.secKillProductDtoList ?? [], requestTime };
}

/** "closed": the shop has ended the sale early. */
export type Moment = 'ahead' | 'on' | 'closed' | 'over';

export function momentOf(sale: SeckillActivity): Moment {
  const { active, activityWaitTime = 0, activityRemainderTime = 0 } = sale;
  if (activityWaitTime > 0) return 'ahead';
  if (active && activityWaitTime <= 0 && activityRemainderTime >= 0) return 'on';
  return activityRemainderTime > 0 ? 'closed' : 'over';
}

/** Starts or ends the sale when its countdown reaches zero, without waiting for the server. */
export function afterCountdown(sale: FlashSale): FlashSale {
  const { activityWaitTime = 0, activityRemainderTime = 0, requestTime } = sale;
  if (momentOf(sale) !== 'ahead') return { ...sale, active: false, activityRemainderTime: 0 };
  return {
    ...sale,
    active: true,
    activityWaitTime: 0,
    activityRemainderTime: activityRemainderTime - activityWaitTime,
    requestTime: requestTime + activityWaitTime * second,
  };
}

// A single gift card

export interface CardOnSale extends SeckillGiftCard {
  skuNoInfoList: SeckillSku[];
  useNeedKnows: string[];
}

export const askForCard = (productId: string) =>
  getSeckillProductDetail({ productId, productType: SeckillProductType.giftCard });

const sku = fieldsOf<SeckillSku>({
  skuNo: text,
  skuId: text,
  originalFee: price,
  saleFee: price,
  discountFee: price,
  saleOut: flag,
});
const card = fieldsOf<CardOnSale>({
  productId: text,
  productType: () => SeckillProductType.giftCard,
  name: text,
  productUrl: text,
  applyShop: text,
  availablePeriod: text,
  useNeedKnows: (sent) => listOf(text)([sent].flat()),
  skuNoInfoList: listOf((sent) => {
    const one = sku(sent);
    return one?.skuId && one.saleFee !== undefined
      ? { ...one, skuNo: one.skuNo || String(one.skuId) }
      : undefined;
  }),
});

/** Available values come first, sold-out ones last. */
export function readCard(sent: unknown): CardOnSale | undefined {
  const found = card((sent as { shopItemDetailDTO?: unknown } | null)?.shopItemDetailDTO);
  if (!found?.productId) return undefined;
  const { skuNoInfoList = [], useNeedKnows = [] } = found;
  const isThere = ({ saleOut }: SeckillSku) => !saleOut;
  const gone = skuNoInfoList.filter(({ saleOut }) => saleOut).reverse();
  return { ...found, useNeedKnows, skuNoInfoList: [...skuNoInfoList.filter(isThere), ...gone] };
}
