import type { SeckillPartInRequest } from '#/api/records/seckill';
import { getSeckillLineUpCheck } from '#/api/seckill';
import { aroundTheCorner } from '../../server/world/addresses';
import type { Customer } from '../../server/world/customers';
import type { WantedSale } from '../../server/world/flashSales/flashSales';
import { standIn } from './setup';

const wishes = {
  cards: { productType: 0, productId: 'FC741', skuId: 'FC741-100', totalFee: 50 },
  goods: { productType: 1, productId: '3011', skuId: '3011', totalFee: 56 },
} as const;

/** Starts a flash sale and queues the customer in it; returns the parameters of the queue's page. */
export async function lineUp(customer: Customer, sale: WantedSale = {}) {
  const { flashSales, saleAddresses } = standIn().world;
  const activityNo = flashSales.start(sale);
  const { id } = saleAddresses.add(customer, aroundTheCorner(customer));
  const wish: SeckillPartInRequest = {
    activityNo,
    quantity: 1,
    addrNo: `FS${id}`,
    ...wishes[sale.kind ?? 'cards'],
  };
  const { data, msg } = await getSeckillLineUpCheck(wish);
  if (!data?.traceId) throw new Error(`No place in the queue: ${msg}`);
  return {
    activityNo,
    secKillToken: data.secKillToken ?? '',
    traceId: data.traceId,
    skuNo: String(data.skuId),
    productType: String(data.productType),
    lintUpWaitTime: String(data.lintUpWaitTime),
  };
}

/** The number of the order that the customer won in a flash sale, or an empty text. */
export const wonBy = (customer: Customer) =>
  standIn()
    .world.flashSales.placesOf(customer)
    .flatMap(({ place }) => place.no ?? [])[0] ?? '';
