import { listFrom, number, recordOf } from '#/utils/shape';
import { type ApiResponse, apiPath, httpGet, httpPost, httpQuery, readAs } from './client';
import type {
  ExchangeForm,
  ExchangeLock,
  GiftChoice,
  GiftOption,
  PointsMallExchangeRecord,
  PointsMallGiftEntry,
  PointsMallOrderDetail,
  PointsMallProduct,
} from './records/pointsMall';

const service = '/memberApi/service-member';
const mall = `${service}/mall_product`;

interface Pages {
  pagination: { total_pages: number };
}

interface Exchanges {
  data: PointsMallExchangeRecord[];
  meta: Pages;
}

const choice = recordOf<GiftChoice>({ name: '', value: '' }, 'value');
const gift = { name: '', http_url: '', image_url: '', mall_type: 0 };

const productIn = recordOf<PointsMallProduct>(
  {
    ...gift,
    id: 0,
    score: 0,
    store: 0,
    image_gallery: [''],
    gray_flag: number,
    is_specification: number,
    specification: [
      recordOf<GiftOption>({
        name: '',
        value: [recordOf<GiftOption['value'][number]>({ id: 0, value: '' }, 'id')],
      }),
    ],
    type_num: 0,
    period_type: 0,
    use_limit: 0,
  },
  'id',
  'score',
  'mall_type',
);

const exchangesIn = recordOf<Exchanges>({
  data: listFrom(
    recordOf<PointsMallExchangeRecord>(
      {
        ...gift,
        id: '',
        score: number,
        exchange_time: '',
        period_start: '',
        period_end: '',
        status: 0,
        specifications: [choice],
      },
      'id',
    ),
  ),
  meta: { pagination: { total_pages: 1 } },
});

/** The number of pages is in `meta`, beside the list of gifts. */
type GiftPage = ApiResponse<PointsMallGiftEntry[]> & { meta?: Pages };

/** `member_type` "1" lists the gifts for paying members. Pages start at 1. */
export const getMallProduct = (query: {
  member_type: '0' | '1';
  page: number;
}): Promise<GiftPage> => httpGet<PointsMallGiftEntry[]>(`${mall}/productLst`, query);

export const getMallProductDetail = ({ id }: { id: number | string }) =>
  httpGet(apiPath(`${mall}/productDetail/:id`, { id })).then(readAs(productIn));

/** Code 0: available. 2002: only once per customer. 2005: the customer's points are locked. */
export const getProductExchangeInfo = ({ id }: { id: number | string }) =>
  httpGet(apiPath(`${service}/vip/mall/product/show/msg/:id`, { id }));

/** Reserves the gift and its points for a while. Codes 2001 to 2006: not available. */
export const postExchangeLock = (body: { id: number | string; sku_id: number | null }) =>
  httpPost<ExchangeLock>(`${mall}/exchangeLock`, body);

/** Spends the points on a reserved gift. */
export const postMallExchange = (form: ExchangeForm) =>
  httpPost(apiPath(`${mall}/exchange/:id`, { id: form.id }), { ...form, form_id: '' });

/** The customer's exchanges, newest first. */
export const getMallOrder = (query: { page: number }) =>
  httpGet(`${service}/vip/mall/order/list`, query).then(readAs(exchangesIn));

export const getOrderDetail = (body: { order_id: string }) =>
  httpQuery<PointsMallOrderDetail>(`${service}/vip/mall/order/detail`, body);

// A call that no page makes

export const postUnLockExchange = (body: object) => httpPost(`${mall}/exchangeLockCancel`, body);
