import { listFrom, number, recordOf, type Shape } from '#/utils/shape';
import { soundAddress } from './address';
import { httpGet, httpPost, httpQuery, readAs } from './client';
import type {
  FreeShipping,
  Freight,
  MallCategoryDetail,
  MallGoodsEntry,
  MallItem,
  MallItemDetail,
  MallListQuery,
  MallSaleStrategy,
  MallStrategyQuery,
} from './records/mall';

const portal = '/api/service-mall-portal';

// Pages that the server composes, each the JSON text of a `MallPageModule[]`

export const getMallPageConfig = () =>
  httpGet<{ homeConfig: string }>(`${portal}/ma/config/home_page`);

/** The server expects the query as it is, with a second "?" in it. */
export const getCustomPageConfig = ({ par }: { par: string }) =>
  httpGet<string>(`${portal}/ma/config/page?${par}`);

// Items

/** Null means that the item is sold out. */
const withStock = { keepsNulls: true };

export const getMallProductList = (query: MallListQuery) =>
  httpGet<MallGoodsEntry[]>(`${portal}/item/query/item_list`, query, false, withStock);

export const getMallProductDetail = (query: { itemNo: string }) =>
  httpGet<MallItemDetail>(`${portal}/item/query/item_detail`, query);

/** Item numbers are separated by commas. */
export const getMallProductWithSkuList = (query: { itemNoList: string }) =>
  httpGet<MallItem[]>(`${portal}/item/query/item_sku_list`, query);

export const getMallCategoryDetail = (query: { id: number }) =>
  httpGet<MallCategoryDetail>(`${portal}/item/query/category/detail`, query);

export const getRecommendProducts = (query: { pageSize: number; pageNo: number }) =>
  httpGet<MallGoodsEntry[]>(`${portal}/recommend/list`, query, false, withStock);

const pieces: Shape<Record<string, number>> = (sent) =>
  Object.fromEntries(
    Object.entries(sent ?? {}).flatMap(([barcode, count]) => {
      const known = number(count);
      return known === undefined ? [] : [[barcode, known]];
    }),
  );

/** Returns the stock by barcode. The requested barcodes are separated by commas. */
export const checkProductsStock = ({ barCodeListStr }: { barCodeListStr: string }) =>
  httpGet(`${portal}/item/query/item/stock`, { barcodeList: barCodeListStr }).then(readAs(pieces));

const strategies = listFrom(
  recordOf<MallSaleStrategy>({
    itemNo: '',
    area: { cityName: '', distrctName: '' },
    areaStatus: true,
    limitSaleNum: number,
    saleNum: number,
    freightFee: 0,
    freeShipConfig: recordOf<FreeShipping>({
      type: number as Shape<0>,
      freeShipNum: 0,
      freeShipMoney: 0,
    }),
    freightConfig: recordOf<Freight>({
      type: number as Shape<0>,
      fristFreight: 0,
      continueFreight: 0,
    }),
  }),
);

export const checkProductStrategy = (body: MallStrategyQuery) =>
  httpQuery(`${portal}/item/check/good/strategy`, body).then(readAs(strategies));

// The address of the last order

export const updateUseAdress = (body: { addressId: number }) =>
  httpPost(`${portal}/item/last/address/update`, body);

export const getLastAdress = () =>
  httpGet(`${portal}/item/last/address/get`).then(readAs((sent) => soundAddress(sent) ?? null));

// Calls that no page makes

export const getAllMallProducts = () => httpGet(`${portal}/item/query/item_all`);
export const getMallRecommendProductList = (query: { itemNo: string }) =>
  httpGet(`${portal}/item/recommend/items`, query);
export const getMallRecommendProductWithSkuList = () =>
  httpGet(`${portal}/item/recommend/items_with_sku`);
export const getMallFusionFreight = () => httpGet('/api/service-order/vip/mart/freight');
