import { type ApiResponse, asksForLogin, isBusy } from '#/api/client';
import { getMallProductDetail } from '#/api/mall';
import type { MallItemDetail, MallItemRecord, MallOptionGroup, MallSku } from '#/api/records/mall';
import { SeckillProductType } from '#/api/records/seckill';
import {
  checkoutProductJoinSeckill,
  getSeckillProductDetail,
  type Timed,
  timed,
} from '#/api/seckill';
import { offer } from '#/pages/mall_fusion/_goods/goodsEntry';
import { soon } from '#/utils/asyncUtil';
import { fieldsOf, like, listIn, listOf, number, type Shape, text } from '#/utils/shape';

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

const item = fieldsOf<MallItemRecord>({
  id: number,
  itemNo: text,
  name: text,
  subName: text,
  thumbnail: text,
  barcode: text,
  categoryId: number,
  salePrice: number,
  labelPrice: number,
  memberPrice: number,
  freight: number,
  itemStock: number,
  itemSalesVolume: number,
  isShelf: number as Shape<0 | 1>,
  brand: text,
  placeOfDispatch: text,
  daysAfterBuyRange: text,
  describe: text,
});
const variant = like<MallSku>({
  skuId: 0,
  skuBarcode: '',
  stock: 0,
  salePrice: 0,
  skuInfoNames: [{ keyId: 0, keyName: '', valId: 0, valName: '' }],
});
const group = like<MallOptionGroup>({
  keyId: 0,
  keyName: '',
  treeValList: [{ valId: 0, valName: '' }],
});

const fields = fieldsOf<OfferedGoods>({
  wxItem: item,
  materialUrls: listOf(text),
  skuInfoList: (sent) => listIn(sent ?? [], variant),
  skuTreeList: (sent) => listIn(sent ?? [], group),
  activities: offer,
  activityNo: text,
  activityWaitTime: number,
  activityRemainderTime: number,
  activityDescription: text,
  activityLabel: text,
  activityPurchaseLimit: number,
  deliveryFee: (sent) => number(sent) ?? text(sent),
  isSeckill: like<boolean>(true),
  requestTime: number,
});

const known = like<OfferedGoods>({ wxItem: { id: 0, name: '', salePrice: 0 } });

/** Goods without a name or a price can't be sold, nor can those whose variants nobody understands. */
export function readGoods(sent: unknown): OfferedGoods | undefined {
  const goods = known(sent) && fields(sent);
  if (!goods?.skuInfoList || !goods.skuTreeList) return undefined;
  const { wxItem, materialUrls } = goods;
  const shown = materialUrls?.filter(Boolean) ?? [];
  return {
    ...goods,
    isSeckill: !!goods.isSeckill,
    materialUrls: shown.length || !wxItem.thumbnail ? shown : [wxItem.thumbnail],
  };
}
