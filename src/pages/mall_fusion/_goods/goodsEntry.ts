import type { MallGoodsEntry } from '#/api/records/mall';
import { noActivity } from '#/rules/bag/mallItem';
import { number, recordOf } from '#/utils/shape';

/** Goods as the lists have them. A price that nobody said isn't shown. */
export const goodsEntry = recordOf<MallGoodsEntry>(
  {
    itemNo: '',
    name: '',
    subName: '',
    thumbnail: '',
    salePrice: number,
    // Null: there are none. Nothing: nobody has said.
    itemStock: (sent) => (sent === null ? 0 : number(sent)),
    itemSalesVolume: 0,
    activities: noActivity,
  },
  'itemNo',
);
