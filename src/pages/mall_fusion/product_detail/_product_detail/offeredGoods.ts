import { type ApiResponse, asksForLogin, isBusy } from '#/api/client';
import { getMallProductDetail } from '#/api/mall';
import type { MallItemDetail } from '#/api/records/mall';
import { SeckillProductType } from '#/api/records/seckill';
import {
  checkoutProductJoinSeckill,
  getSeckillProductDetail,
  type Timed,
  timed,
} from '#/api/seckill';
import { mallItem } from '#/rules/bag/mallItem';
import { soon } from '#/utils/asyncUtil';
import { recordOf, text } from '#/utils/shape';

/** Goods as they are sold at the moment: as always, or in a flash sale. */
export type OfferedGoods = Timed<MallItemDetail> & { isSeckill: boolean };

interface Wanted {
  itemNo: string;
  /** The link says that they are in a sale. */
  isSeckill: boolean;
  /** Of the sale that they were in a while ago. */
  activityNo?: string;
}

/** Milliseconds: a service that says nothing of sales keeps no goods from being sold. */
const patience = 5000;

async function saleOf({ itemNo, activityNo = '' }: Wanted) {
  const { code, data } = await checkoutProductJoinSeckill(itemNo);
  return code === 0 ? (data?.activityNo ?? '') : activityNo;
}

const isOver = ({ activityRemainderTime: left }: MallItemDetail) => (left ?? 1) <= 0;

/** Once they are in no sale any more, they are sold as always. */
export async function askForGoods(wanted: Wanted): Promise<ApiResponse<Partial<OfferedGoods>>> {
  const { itemNo, isSeckill } = wanted;
  // Asked first: nobody sees goods at their usual price that are to be had for less.
  const activityNo = isSeckill ? '' : await soon(saleOf(wanted), wanted.activityNo ?? '', patience);
  if (!isSeckill && !activityNo) return getMallProductDetail({ itemNo });
  const answer = await timed(() =>
    getSeckillProductDetail({ productId: itemNo, productType: SeckillProductType.goods }),
  );
  const goods = answer.data?.mallItemDetailDTO;
  const isKnown = !isBusy(answer.code) && !asksForLogin(answer.code);
  if (isKnown && (!goods || isOver(goods))) return getMallProductDetail({ itemNo });
  return {
    ...answer,
    data: goods && {
      ...goods,
      activityNo: activityNo || goods.activityNo,
      isSeckill: true,
      requestTime: answer.requestTime,
    },
  };
}

const sale = recordOf<OfferedGoods>({
  materialUrls: [''],
  activityNo: '',
  activityWaitTime: 0,
  activityRemainderTime: 0,
  activityDescription: '',
  activityLabel: '',
  activityPurchaseLimit: 0,
  deliveryFee: text,
  isSeckill: false,
  requestTime: 0,
});

export function readGoods(sent: unknown): OfferedGoods | undefined {
  const item = mallItem(sent);
  const goods = item && sale(item);
  if (!goods) return undefined;
  const shown = goods.materialUrls.filter(Boolean);
  const { thumbnail } = goods.wxItem;
  return { ...goods, materialUrls: shown.length || !thumbnail ? shown : [thumbnail] };
}
