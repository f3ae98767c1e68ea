import type {
  MallActivity,
  MallItem,
  MallItemRecord,
  MallOptionGroup,
  MallSku,
} from '#/api/records/mall';
import { listFrom, number, recordOf, type Shape, text } from '#/utils/shape';
import { firstVariant } from './mallVariants';

type Rule = NonNullable<MallActivity['martDiscountActivityRules']>[number];

/** Example for reading an activity. Without a number, there is none. */
export const noActivity = {
  activityNo: '',
  activityName: '',
  martDiscountActivityRules: [recordOf<Rule>({ count: 0, discount: 0 }, 'count', 'discount')] as [
    Shape<Rule>,
  ],
};

type Option = MallSku['skuInfoNames'][number];
const variant = recordOf<MallSku>(
  {
    skuId: 0,
    itemNo: text,
    skuBarcode: text,
    stock: 0,
    salePrice: number,
    labelPrice: number,
    memberPrice: 0,
    skuInfoNames: [
      recordOf<Option>({ keyId: 0, keyName: '', valId: 0, valName: '' }, 'keyId', 'valId'),
    ],
  },
  'skuId',
);

type Value = MallOptionGroup['treeValList'][number];
const group = recordOf<MallOptionGroup>(
  {
    keyId: 0,
    keyName: '',
    treeValList: [recordOf<Value>({ valId: 0, valName: '', imageUrl: text }, 'valId')],
  },
  'keyId',
);

const item = recordOf<MallItem>(
  {
    wxItem: recordOf<MallItemRecord>(
      {
        id: 0,
        itemNo: '',
        name: '',
        subName: '',
        thumbnail: '',
        barcode: '',
        categoryId: 0,
        salePrice: number,
        labelPrice: number,
        memberPrice: 0,
        freight: number,
        itemStock: 0,
        itemSalesVolume: 0,
        isShelf: 1,
        brand: '',
        placeOfDispatch: '',
        daysAfterBuyRange: '',
        describe: '',
      },
      'itemNo',
    ),
    skuInfoList: listFrom(variant),
    skuTreeList: [group],
    activities: noActivity,
  },
  'wxItem',
  'skuInfoList',
);

/**
 * Reads an item from the server. Variants without a price get the item's, and an item without one
 * gets that of its first variant. Anything left without a price is dropped, and so are variants
 * that can't be told apart.
 */
export const mallItem: Shape<MallItem> = (sent) => {
  const read = item(sent);
  if (!read) return undefined;
  const { wxItem, skuInfoList, skuTreeList } = read;
  const variants = skuInfoList
    .map((sku) => ({
      ...sku,
      itemNo: sku.itemNo || wxItem.itemNo,
      skuBarcode: sku.skuBarcode || wxItem.barcode,
      salePrice: sku.salePrice ?? wxItem.salePrice,
    }))
    .filter((sku) => sku.salePrice !== undefined && sku.skuInfoNames.length >= skuTreeList.length);
  if (skuInfoList.length && !variants.length) return undefined;
  const { salePrice, labelPrice } =
    wxItem.salePrice === undefined ? (firstVariant(variants) ?? wxItem) : wxItem;
  if (salePrice === undefined) return undefined;
  return { ...read, wxItem: { ...wxItem, salePrice, labelPrice }, skuInfoList: variants };
};
