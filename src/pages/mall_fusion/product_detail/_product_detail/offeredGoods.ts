import { type ApiResponse, asksForLogin, isBusy, readAs } from '#/api/client';
import { getMallProductDetail } from '#/api/mall';
import type { MallItemDetail } from '#/api/records/mall';
import { SeckillProductType } from '#/api/records/seckill';
import {
  checkoutProductJoinSeckill,
  getSeckillProductDetail,
  type Timed,
  timed,
} from '#/api/seckill';
import { soon } from '#/utils/asyncUtil';

/** Goods at their current terms, either regular or in a flash sale. */
export type OfferedGoods = Timed<MallItemDetail> & { isSeckill: boolean };

interface Wanted {
  itemNo: string;
  /** Whether the link says that the goods are in a flash sale. */
  isSeckill: boolean;
  /** The flash sale that the goods were in at the last request. */
  activityNo?: string;
}

/** Milliseconds to wait for the flash sale check before the goods are sold as usual. */
const patience = 5000;

async function saleOf({ itemNo, activityNo = '' }: Wanted) {
  const { data } = await checkoutProductJoinSeckill(itemNo);
  return data?.activityNo ?? activityNo;
}

const isOver = ({ activityWaitTime: wait = 0, activityRemainderTime: left = 1 }: MallItemDetail) =>
  wait <= 0 && left <= 0;

const askForRegular = (itemNo: string) =>
  getMallProductDetail({ itemNo }).then(
    readAs((goods) => ({ ...goods, isSeckill: false, requestTime: 0 })),
  );

/** Loads the goods with the terms of their flash sale, or the regular ones if there is none. */
export async function askForGoods(wanted: Wanted): Promise<ApiResponse<OfferedGoods>> {
  const { itemNo, isSeckill } = wanted;
  // Checked first, so that the regular price doesn't appear during a sale.
  const activityNo = isSeckill ? '' : await soon(saleOf(wanted), wanted.activityNo ?? '', patience);
  if (!isSeckill && !activityNo) return askForRegular(itemNo);
  const answer = await timed(() =>
    getSeckillProductDetail({ productId: itemNo, productType: SeckillProductType.goods }),
  );
  const { code, data } = answer;
  if (isBusy(code) || asksForLogin(code)) return { ...answer, data: undefined };
  const goods = data?.mallItemDetailDTO;
  if (!goods) return askForRegular(itemNo);
  // The time left is also 0 if the server doesn't know it. Only the check can say that.
  const isOnSale = !isOver(goods) || (await soon(saleOf({ itemNo, isSeckill }), '', patience));
  if (!isOnSale) return askForRegular(itemNo);
  const { requestTime } = data;
  const sale = { activityNo: activityNo || goods.activityNo, isSeckill: true, requestTime };
  return { ...answer, data: { ...goods, ...sale } };
}
