import { listFrom } from '#/utils/shape';
import { httpGet, httpQuery, readAs } from './client';
import {
  categoryIn,
  goodsEntryIn,
  itemDetailIn,
  itemIn,
  type MallListQuery,
  type MallStrategyQuery,
  stockIn,
  strategiesIn,
} from './records/mall';
import { mallHomeIn, mallPageIn } from './records/mallPage';

const portal = '/api/service-mall-portal';

// Pages that the server composes

export const getMallPageConfig = () =>
  httpGet(`${portal}/ma/config/home_page`).then(readAs(mallHomeIn));

/** The server expects the query as it is, with a second "?" in it. */
export const getCustomPageConfig = ({ par }: { par: string }) =>
  httpGet(`${portal}/ma/config/page?${par}`).then(readAs(mallPageIn));

// Items

/** Null means that the item is sold out. */
const withStock = { keepsNulls: true };
const goodsIn = listFrom(goodsEntryIn);

export const getMallProductList = (query: MallListQuery) =>
  httpGet(`${portal}/item/query/item_list`, query, false, withStock).then(readAs(goodsIn));

export const getMallProductDetail = ({ itemNo }: { itemNo: string }) =>
  httpGet(`${portal}/item/query/item_detail`, { itemNo }).then(
    readAs((sent) => itemDetailIn(sent, itemNo)),
  );

/** Item numbers are separated by commas. */
export const getMallProductWithSkuList = (query: { itemNoList: string }) =>
  httpGet(`${portal}/item/query/item_sku_list`, query).then(readAs(listFrom(itemIn)));

export const getMallCategoryDetail = (query: { id: number }) =>
  httpGet(`${portal}/item/query/category/detail`, query).then(readAs(categoryIn));

export const getRecommendProducts = (query: { pageSize: number; pageNo: number }) =>
  httpGet(`${portal}/recommend/list`, query, false, withStock).then(readAs(goodsIn));

/** Returns the stock by barcode. The requested barcodes are separated by commas. */
export const checkProductsStock = ({ barCodeListStr }: { barCodeListStr: string }) =>
  httpGet(`${portal}/item/query/item/stock`, { barcodeList: barCodeListStr }).then(readAs(stockIn));

export const checkProductStrategy = (body: MallStrategyQuery) =>
  httpQuery(`${portal}/item/check/good/strategy`, body).then(readAs(strategiesIn));

// Calls that no page makes

export const getAllMallProducts = () => httpGet(`${portal}/item/query/item_all`);
export const getMallRecommendProductList = (query: { itemNo: string }) =>
  httpGet(`${portal}/item/recommend/items`, query);
export const getMallRecommendProductWithSkuList = () =>
  httpGet(`${portal}/item/recommend/items_with_sku`);
export const getMallFusionFreight = () => httpGet('/api/service-order/vip/mart/freight');
