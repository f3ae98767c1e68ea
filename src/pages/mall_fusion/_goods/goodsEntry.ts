import type { MallGoodsEntry } from '#/api/records/mall';
import { noActivity } from '#/rules/bag/mallItem';
import { number, recordOf } from '#/utils/shape';

/** Goods in a list. Without a known price, none is shown. */
export const goodsEntry = recordOf<MallGoodsEntry>(
  {
    itemNo: '',
    name: '',
    subName: '',
    thumbnail: '',
    salePrice: number,
    // Null means sold out. A missing value means that the stock is unknown.
    itemStock: (sent) => (sent === null ? 0 : number(sent)),
    itemSalesVolume: 0,
    activities: noActivity,
  },
  'itemNo',
);
