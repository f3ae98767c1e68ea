import { signIn } from '#/testing/customer';
import { resizeWindow, standIn } from '#/testing/setup';
import { getCupStickerList } from './checkout';
import { fetchZolveaHistoryOrder, postCreateOrder } from './order';
import { type PrepayRequest, postOrderpayment } from './payment';
import type { CombinedOrder, MallOrderForm, TeaOrderForm } from './records/checkout';

beforeEach(() => {
  signIn();
});

const sent = (path: string) => standIn().switches.calls.find((call) => call.path.endsWith(path));
const sentBody = (path: string) => JSON.parse(String(sent(path)?.body));

const drinks = { shop_id: 5 } as TeaOrderForm;
const goods = { addressId: 6 } as MallOrderForm;
test.each<[forms: CombinedOrder, expected: object]>([
  [{ shoppingMallOrder: goods }, { departOrderSubmitForm: goods }],
  [
    { zolveaOrder: drinks, shoppingMallOrder: goods },
    { apiOrderSubmitForm: drinks, departOrderSubmitForm: goods },
  ],
  [{}, {}],
])('%j is sent with the server’s field names', async (forms, expected) => {
  await postCreateOrder(forms);
  expect(sentBody('/combine/submit')).toEqual(expected);
});

const elepay = { trade_type: 'ELEPAY', resource: 'web' } as const;
test.each<[request: Partial<PrepayRequest>, expected: object]>([
  [
    { trade_type: 'WECHAT', is_app: 1 },
    { trade_type: 'APP', is_app: 1, paymentSchema: '' },
  ],
  [{ trade_type: 'WECHAT' }, { trade_type: 'JSAPI', paymentSchema: '' }],
  [{ selectWallet: true }, { selectWallet: true, paymentSchema: '' }],
  [
    { ...elepay, is_app: 1, paymentSchema: 'wechatpay' },
    {
      trade_type: 'ELEPAY',
      is_app: 1,
      paymentSchema: 'wechatpay',
      resource: 'android',
      frontUrl: '/pages/code/code',
    },
  ],
  [
    { ...elepay, is_app: 1, paymentSchema: 'PF' },
    { trade_type: 'ELEPAY', is_app: 1, paymentSchema: 'PF', resource: 'android' },
  ],
  [
    { ...elepay, paymentSchema: 'PF' },
    { ...elepay, paymentSchema: '' },
  ],
])('%j requests the payment of its channel', async (request, expected) => {
  await postOrderpayment({ orderNo: '7', ...request });
  expect(sentBody('/combination/prepay')).toEqual({ order_no: '7', ...expected });
});

test('the history is requested with the server’s paging parameters', async () => {
  const query = { page: 2, size: 10 };
  await fetchZolveaHistoryOrder(query);
  expect(Object.entries(sent('/orderHistoryLists')?.query ?? {})).toEqual([
    ['page', '2'],
    ['size', '10'],
    ['pageNo', '2'],
    ['pageSize', '10'],
    ['status', 'TRADE_CLOSED,CANCELED'],
    [
      'include',
      'delivery,items.specifications,items.attributes,items.materials,items.images,shop,set_items',
    ],
    ['per_page', '10'],
  ]);
  expect(query).toEqual({ page: 2, size: 10, pageNo: 2, pageSize: 10 });
});

describe('cup stickers', () => {
  const path = '/api/service-order/vip/order/cupTemplateList';
  const place = { top: 20, left: 40, font: 28 };

  test('have their texts placed for the size of the window', async () => {
    resizeWindow(375);
    const input = [{ ...place, key: 'content', width: 300, height: 100 }];
    const data = [{ cupStickersId: 1, option: { from: place, input } }, { cupStickersId: 2 }];
    standIn().switches.answer({ path, code: 0, data });

    const [full, bare] = (await getCupStickerList()).data ?? [];
    expect(full).toMatchObject({
      toStyle: null,
      formStyle: { position: 'absolute', top: 10, left: 20, fontSize: 14, zIndex: 10 },
      option: { input: [{ style: { width: 150, height: 50, top: 10, left: 20, zIndex: 30 } }] },
    });
    expect(bare).toMatchObject({ toStyle: null, formStyle: null, option: { input: [] } });
  });

  test('are an empty list without data; refusals say why', async () => {
    standIn().switches.answer({ path, code: 0 });
    expect(await getCupStickerList()).toMatchObject({ code: 0, data: [] });
    standIn().switches.answer({ path, code: 1002, msg: 'over' });
    expect(await getCupStickerList()).toMatchObject({ code: 1002, msg: 'over' });
  });
});
