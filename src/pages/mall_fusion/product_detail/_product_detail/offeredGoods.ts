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
  const { code, data } = await checkoutProductJoinSeckill(itemNo);
  return code === 0 ? (data?.activityNo ?? '') : activityNo;
}

const isOver = ({ activityRemainderTime: left }: MallItemDetail) => (left ?? 1) <= 0;

/** Loads the goods with the terms of their flash sale, or the regular ones if there is none. */
export async function askForGoods(wanted: Wanted): Promise<ApiResponse<Partial<OfferedGoods>>> {
  const { itemNo, isSeckill } = wanted;
  // Checked first, so that the regular price doesn't appear during a sale.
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
