import type { ApiResponse } from '#/api/client';
import { getMallProductDetail } from '#/api/mall';
import type { MallItemDetail } from '#/api/records/mall';
import { checkoutProductJoinSeckill, getSeckillProductDetail } from '#/api/seckill';
import { soon } from '#/utils/asyncUtil';
import { like, listOf } from '#/utils/shape';

/** Goods as they are sold at the moment: as always, or in a flash sale. */
export interface OfferedGoods extends MallItemDetail {
  isSeckill: boolean;
  /** When the server counted the seconds of the sale, by this phone's clock. */
  requestStartTime: number;
}

interface Wanted {
  itemNo: string;
  /** The link says that they are in a sale. */
  isSeckill: boolean;
  /** Of the sale that they were in a while ago. */
  activityNo?: string;
}

/** Milliseconds: most goods are in no sale, and nobody waits long to hear it. */
const patience = 2000;

async function saleOf({ itemNo, activityNo = '' }: Wanted) {
  const { code, data } = await checkoutProductJoinSeckill(itemNo);
  return code === 0 ? (data?.activityNo ?? '') : activityNo;
}

export async function askForGoods(wanted: Wanted): Promise<ApiResponse<Partial<OfferedGoods>>> {
  const { itemNo, isSeckill } = wanted;
  let activityNo = '';
  if (!isSeckill) {
    const usual = getMallProductDetail({ itemNo });
    activityNo = await soon(saleOf(wanted), wanted.activityNo ?? '', patience);
    if (!activityNo) return usual;
  }
  const start = Date.now();
  const answer = await getSeckillProductDetail({ productId: itemNo, productType: 1 });
  const goods = answer.data?.mallItemDetailDTO;
  return {
    ...answer,
    data: goods && {
      ...goods,
      activityNo: activityNo || goods.activityNo,
      isSeckill: true,
      requestStartTime: (start + Date.now()) / 2,
    },
  };
}

const sound = like<OfferedGoods>({ wxItem: { name: '' } });
const pictures = listOf(like<string>(''));

export function readGoods(sent: unknown): OfferedGoods | undefined {
  const goods = sound(sent);
  if (!goods) return undefined;
  const { wxItem, materialUrls, skuInfoList, skuTreeList } = goods;
  const shown = pictures(materialUrls)?.filter(Boolean) ?? [];
  return {
    ...goods,
    isSeckill: !!goods.isSeckill,
    materialUrls: shown.length || !wxItem.thumbnail ? shown : [wxItem.thumbnail],
    skuInfoList: skuInfoList ?? [],
    skuTreeList: skuTreeList ?? [],
  };
}
