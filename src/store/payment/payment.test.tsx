import { act, screen } from '@testing-library/react-native';
import { Platform, View } from 'react-native';
import { LogReporter } from '#/adapter/logReporter';
import { AllPayBridge } from '#/adapter/payManager';
import { routes } from '#/config/routes';
import { settings } from '#/config/settings';
import { feedbackState } from '#/framework/feedbackState';
import { emit } from '#/framework/pageResults';
import { currentPages, navigateBack, reLaunch } from '#/framework/stack';
import { crossBorderWallet } from '#/platform/crossBorderWallet';
import { elepay } from '#/platform/elepay';
import { phone } from '#/platform/phone';
import { weChat } from '#/platform/wechat';
import { signIn } from '#/testing/customer';
import { show } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import { openApp } from '#/testing/wholeApp';
import { stores } from '../registry';
import { cardCurrency } from './cards';
import { type PaymentEnd, pay } from './cashier';
import { tradeTypeOf } from './channels';
import { PaymentId } from './methods';
import { paymentOutcome, unheard } from './outcome';
import { type JapanSchema, PaymentService } from './paymentService';
import type { Purchase } from './purchase';
import { type PaymentResult, paymentText } from './result';
import type { Standing } from './standing';
import { bindWalletPassword } from './walletPassword';

const order = { orderNo: 'N1', amount: '12.34', currency: 2 };
const paidOrders: string[] = [];
const customer = () => signIn({ phone: '13800000001' });
const world = () => standIn().world;

type Payment = () => Promise<PaymentResult>;

const prepaid = (entry: Parameters<ReturnType<typeof world>['payments']['open']>[0]) =>
  // The type of `preCreateData` differs between channels.
  world().payments.open(entry).preCreateData as never;

const japan = (paymentSchema: JapanSchema) => () => {
  const entry = world().payments.open({ ...order, payType: 'ELEPAY', schema: paymentSchema });
  standIn().switches.answer({ path: '/api/service-order/vip/combination/prepay', data: [entry] });
  return PaymentService.japanPayment({ orderNo: 'N1', paymentSchema });
};

function payWithSavedCard(currency: number = order.currency) {
  const card = world().cards.add(customer(), 'acquirer', 'HKD');
  return PaymentService.paymentWireCard({
    ...card,
    currency,
    requestedAmount: '12.34',
    userId: String(stores.user.userInfo.id),
    orderId: 'N1',
    shopName: 'Harbour',
    shopId: 5,
  });
}

const cancelled: PaymentResult = { code: 1, msg: 'cancel' };
const refused: PaymentResult = { code: 2, msg: 'fail' };

/** Channels with the result of cancelling a payment. */
const channels: [name: string, pay: Payment, PaymentResult][] = [
  [
    'WeChat',
    () => PaymentService.paymentWithWechat(prepaid({ ...order, payType: 'APP' })),
    cancelled,
  ],
  [
    'Alipay',
    () => PaymentService.paymentWithAlipay(prepaid({ ...order, payType: 'ALIPAY' })),
    cancelled,
  ],
  ['iPay', () => PaymentService.paymentWithIpay(prepaid({ ...order, payType: 'IPAY' })), cancelled],
  ['Macau card', () => PaymentService.paymentAoMenWithCardOfAlipay({ no: 'N1' }), cancelled],
  ['saved card', payWithSavedCard, refused],
  ['Japan, card', japan('creditcard'), cancelled],
  ['Japan, WeChat', japan('wechatpay'), cancelled],
];

beforeEach(async () => {
  paidOrders.length = 0;
  phone.reset();
  const { payments } = world();
  payments.onPaid((no) => paidOrders.push(no));
  payments.keepsBills((no) => (no === 'N1' ? order : undefined));
  customer();
  await show(<View />, 'zh-CN');
});

/** Starts a payment; `result` is undefined until it ends. */
async function begin(pay: Payment) {
  const end: { result?: PaymentResult } = {};
  await act(async () => {
    void pay().then((result) => {
      end.result = result;
    });
    await settled();
  });
  return end;
}

describe.each(['android', 'ios'] as const)('on %s', (system) => {
  beforeEach(() => void jest.replaceProperty(Platform, 'OS', system));
  afterEach(() => jest.restoreAllMocks());

  test.each(channels)(
    '%s: each end, and the money that the chain hears of',
    async (_, pay, cancel) => {
      const given = await begin(pay);
      expect(screen.getByText('HKD12.34')).toBeOnTheScreen();
      await press('取消');
      expect(given.result).toEqual(cancel);

      const failed = await begin(pay);
      await press('支付失败');
      expect(failed.result).toEqual(refused);
      expect(paidOrders).toEqual([]);

      const lost = await begin(pay);
      await press('已付款，但应用收不到结果');
      expect([lost.result, paidOrders]).toEqual([undefined, ['N1']]);

      const paid = await begin(pay);
      await press('确认支付');
      expect([paid.result, lost.result]).toEqual([{ code: 0, msg: 'success' }, undefined]);
      expect(paidOrders).toEqual(['N1', 'N1']);
    },
  );
});

test.each(channels)('%s: customers never see the simulation', async (name, pay) => {
  jest.replaceProperty(settings, 'isStandIn', false);
  const { result } = await begin(pay);
  expect(screen.queryByRole('button', { name: '确认支付' })).toBeNull();
  expect(result && paymentText(result)).toBe(
    name.endsWith('WeChat')
      ? '未安装微信，请换一种支付方式'
      : '此版本暂不支持这种支付方式，请换一种',
  );
  jest.restoreAllMocks();
});

test('a payment that the chain has closed meanwhile is refused', async () => {
  const end = await begin(() =>
    PaymentService.paymentWithWechat(prepaid({ ...order, payType: 'APP' })),
  );
  world().payments.close('N1');
  await press('确认支付');
  expect([end.result, paidOrders]).toEqual([refused, []]);
});

test('answers of vendors’ SDKs become results', async () => {
  const weChatAnswers: [answer: unknown, result: PaymentResult][] = [
    [
      { code: '0', message: 'ok' },
      { code: 0, msg: 'success' },
    ],
    [{ code: '-2' }, { code: 1, msg: 'cancel' }],
    [
      { code: -1, message: 'No funds' },
      { code: 2, msg: 'No funds' },
    ],
    [{ code: null }, { code: 2, msg: 'fail' }],
    [undefined, { code: 2, msg: 'fail' }],
  ];
  const pay = jest.spyOn(weChat, 'pay');
  const prepay = prepaid({ ...order, payType: 'APP' });
  for (const [answer, result] of weChatAnswers) {
    pay.mockResolvedValueOnce(answer as object);
    expect(await PaymentService.paymentWithWechat(prepay)).toEqual(result);
    pay.mockRejectedValueOnce(answer);
    expect(await PaymentService.paymentWithWechat(prepay)).toEqual(result);
  }
  const numbers = { ...(prepay as object), partnerId: 1900000109, timeStamp: 1798000000 } as never;
  pay.mockResolvedValueOnce({ code: 0 });
  await PaymentService.paymentWithWechat(numbers);
  const texts = { partnerId: '1900000109', timeStamp: '1798000000' };
  expect(pay).toHaveBeenLastCalledWith(expect.objectContaining(texts));
  jest.replaceProperty(Platform, 'OS', 'ios');
  jest.spyOn(crossBorderWallet, 'pay').mockImplementationOnce(async (_, refuse) => {
    refuse?.({ result: 'fail', msg: 'No wallet' });
    return {};
  });
  expect(await PaymentService.paymentWithIpay({})).toEqual({ code: 2, msg: 'No wallet' });
  jest.restoreAllMocks();
});

test('a vendor’s module that can’t be called is reported, but its error isn’t shown', async () => {
  const report = jest.spyOn(LogReporter, 'script');
  const pay = jest.spyOn(weChat, 'pay');
  const messageOf = async (error: Error) => {
    pay.mockRejectedValueOnce(error);
    return (await PaymentService.paymentWithWechat(prepaid({ ...order, payType: 'APP' }))).msg;
  };
  const answer = Object.assign(new Error('No funds'), { code: '-1' });
  expect(await messageOf(answer)).toBe('No funds');
  expect(report).not.toHaveBeenCalled();
  const error = new Error('called with 1 arguments');
  expect(await messageOf(error)).toBe('fail');
  jest.spyOn(AllPayBridge, 'allPay').mockRejectedValueOnce(error);
  expect((await PaymentService.paymentAoMenWithCardOfAlipay({ no: 'N1' })).msg).toBe('fail');
  expect(report.mock.calls.map(([reported]) => reported)).toEqual([error, error]);
  jest.restoreAllMocks();
});

test('payment channels get their data exactly as the server sent it', async () => {
  const preCreateData = { id: 'P1', card: { brand: null, marks: [null, 7] }, sign: 'S' };
  const data = [
    { payType: 'IPAY', preCreateData },
    { payType: 'ELEPAY', preCreateData },
  ];
  const path = '/api/service-order/vip/combination/prepay';
  standIn().switches.answer({ path, data, times: 2 });
  const byWallet = jest.spyOn(crossBorderWallet, 'pay').mockResolvedValue({ result: 'success' });
  const inJapan = jest
    .spyOn(elepay, 'handlePaymentWithPayload')
    .mockImplementation((_, answer) => answer({ state: 'succeeded' }, null));
  const method = { id: PaymentId.ALIPAY_IPAY, name: 'Alipay', icon: { uri: '' } };
  expect(await act(() => pay({ ...purchase([]), shares: undefined }, { method }))).toBe('paid');
  expect(await PaymentService.japanPayment({ orderNo: 'N1' })).toMatchObject({ code: 0 });
  expect(byWallet.mock.calls[0]?.[0]).toEqual(preCreateData);
  expect(inJapan.mock.calls[0]?.[0]).toBe(JSON.stringify(preCreateData));
  jest.restoreAllMocks();
});

test.each([1, '1', 'CNY'])('payments in yuan (%j) use the chosen method', (currency) => {
  const method = { id: PaymentId.ALIPAY, name: 'Alipay', icon: { uri: '' } };
  expect(tradeTypeOf({ method }, currency)).toBe('ALIPAY');
  expect(cardCurrency(currency)).toBe('CNY');
});

const weChatPay = { method: { id: PaymentId.WECHAT, name: 'WeChat', icon: { uri: '' } } };
const purchase = (data: unknown, isLeft = false): Purchase => ({
  orderNo: 'N1',
  price: { amount: '12.34', currency: 2 },
  isLeft,
  shares: async () => ({ code: 0, msg: 'success', data: data as never }),
  lookUp: async () => 'unpaid',
  unknown: '',
  onPaid: () => {},
});

test('a share without a channel is paid through the chosen one', async () => {
  const preCreateData = prepaid({ ...order, payType: 'APP' });
  const ends: PaymentEnd[] = [];
  await act(async () => {
    void pay(purchase([{ preCreateData }]), weChatPay).then((end) => ends.push(end));
    await settled();
  });
  await press('确认支付');
  expect([ends, paidOrders]).toEqual([['paid'], ['N1']]);
});

test.each([
  ['the messenger’s data', true, 'APP', 'messenger'],
  ['its own data', true, 'IPAY', 'wallet'],
  ['the messenger’s data at the checkout', false, 'APP', 'wallet'],
] as const)('iPay with %s (order left unpaid: %s)', async (_, isLeft, payType, payer) => {
  const payers: string[] = [];
  jest.spyOn(weChat, 'pay').mockImplementation(async () => {
    payers.push('messenger');
    return { code: 0 };
  });
  jest.spyOn(crossBorderWallet, 'pay').mockImplementation(async () => {
    payers.push('wallet');
    return { result: 'success' };
  });
  const shares = [{ payType: 'IPAY', preCreateData: prepaid({ ...order, payType }) }];
  const method = { id: PaymentId.WECHAT_IPAY, name: 'WeChat', icon: { uri: '' } };
  expect(await act(() => pay(purchase(shares, isLeft), isLeft ? undefined : { method }))).toBe(
    'paid',
  );
  expect(payers).toEqual([payer]);
  jest.restoreAllMocks();
});

test.each<[what: string, amount: number | undefined, isLeft: boolean, rest: string]>([
  ['is named', 5, true, '还需支付HKD5'],
  ['isn’t named: what the gift cards and the wallet leave', undefined, false, '还需支付HKD6.34'],
  ['isn’t named, and a part may be paid already', undefined, true, ''],
])('next to the wallet’s share, the amount for the channel %s', async (_, amount, isLeft, rest) => {
  const ask = jest.fn(async () => 'closed' as const);
  bindWalletPassword(ask);
  const shares = [
    { payType: 'GIFT', amount: 2 },
    { payType: 'ZOLVEA', amount: 4 },
    { payType: 'APP', amount },
  ];
  expect(await act(() => pay(purchase(shares, isLeft), weChatPay))).toBe('putOff');
  expect(ask).toHaveBeenCalledWith(expect.objectContaining({ amount: 'HKD4', rest }));
});

test.each<[what: string, data: unknown, isLeft: boolean, says: string]>([
  ['no shares at all', null, false, '支付出错，请重试'],
  ['an empty list of shares', [], false, '暂不支持'],
  ['a channel without its data', [{ payType: 'APP', preCreateData: {} }], false, '暂不支持'],
  ['a Japanese channel for what was left', [{ payType: 'ELEPAY' }], true, '暂不支持'],
])('nothing is paid, and nothing reads "success": %s', async (_, data, isLeft, says) => {
  standIn().switches.calls.length = 0;
  expect(await act(() => pay(purchase(data, isLeft), isLeft ? undefined : weChatPay))).toBe(
    'refused',
  );
  expect(feedbackState.shown?.title).toBe(says);
  expect(standIn().switches.calls).toEqual([]);
});

test.each([
  ['nothing', null],
  ['no list', { payType: 'GIFT', zeroPay: true }],
  ['a share that can’t be read beside the gift cards’', [{ payType: 'GIFT', amount: 2 }, 'APP']],
])('an odd response counts neither as paid nor as refused: %s', async (_, data) => {
  const path = '/api/service-order/vip/combination/prepay';
  standIn().switches.answer({ path, code: 0, data, times: 2 });
  const onPaid = jest.fn();
  expect(await act(() => pay({ ...purchase([]), shares: undefined, onPaid }, weChatPay))).toBe(
    'unanswered',
  );
  expect(onPaid).not.toHaveBeenCalled();
});

test.each([
  ['once more', [], 2],
  ['but not for a customer who has left meanwhile', ['lookUp'], 1],
  ['but never for one who had left before', ['shares', 'lookUp'], 0],
])('a payment whose answer was lost is asked for again, %s', async (_, leaves, times) => {
  let isHere = !leaves.includes('shares');
  const shares = jest.fn(async () => ({ code: 600, msg: '', data: [] }));
  const lookUp = async () => {
    isHere = !leaves.length;
    return 'unpaid' as const;
  };
  await act(() => pay({ ...purchase([]), shares, lookUp, isWanted: () => isHere }, weChatPay));
  expect(shares).toHaveBeenCalledTimes(times);
});

test('reasons why a payment doesn’t start', async () => {
  const failed: PaymentResult = { code: 2, msg: '支付失败' };
  const prepay = '/api/service-order/vip/combination/prepay';
  phone.set({ apps: [], permissions: { readPhoneState: 'denied' } });
  expect(await channels[0]?.[1]()).toEqual({ code: 3, msg: 'unistall' });
  expect(await japan('wechatpay')()).toEqual({ code: 3, msg: 'unistall' });

  const noState = await PaymentService.japanPayment({ orderNo: 'N1', paymentSchema: 'alipay' });
  expect(noState).toEqual({
    code: 2,
    msg: 'elepay 支付宝支付 requestReadPhoneStatePermission未申请',
  });
  expect(standIn().switches.calls.filter(({ path }) => path === prepay)).toHaveLength(1);
  expect(paymentText(noState)).toBe('请先允许读取手机状态，再用此方式支付');

  const answers: [answer: object, result: PaymentResult][] = [
    [
      { code: 160002, msg: 'One each' },
      { code: 2, msg: 'One each' },
    ],
    [{ data: [] }, failed],
    [{ data: [{ payType: 'APP', zeroPay: 'false' }] }, failed],
    [{ data: [{ payType: 'APP', zeroPay: true }] }, { code: 0, msg: 'success' }],
  ];
  for (const [answer, result] of answers) {
    standIn().switches.answer({ path: prepay, ...answer });
    expect(await PaymentService.japanPayment({ orderNo: 'N1' })).toEqual(result);
  }

  expect(await payWithSavedCard(1)).toEqual(failed);
  expect(await PaymentService.paymentAoMenWithCardOfAlipay({ no: 'N2' })).toEqual(failed);
  const card = { currency: 4, requestedAmount: '12.35', orderNo: 'N1' };
  expect(await PaymentService.paymentFristData(card)).toEqual(failed);
});

test('the first result of a gateway’s page counts, and closing it cancels', async () => {
  await openApp();
  const shop = { id: 1, name: 'A & B', region_code: 'MO', city: 'Macau' } as const;
  const pages: [page: 'ALL_PAY' | 'FIRST_DATA', path: string, pay: Payment][] = [
    [
      'ALL_PAY',
      routes.allH5Pay,
      () => PaymentService.paymentAoMenWithCardOfMaster({ no: 'N1', shop }),
    ],
    [
      'FIRST_DATA',
      routes.firstDataPay,
      () =>
        PaymentService.paymentFristData({ currency: 3, requestedAmount: '12.34', orderNo: 'N1' }),
    ],
  ];
  const ends = [
    [1, { code: 0, msg: '支付成功' }],
    [2, { code: 2, msg: '支付失败' }],
    [undefined, { code: 1, msg: '取消支付' }],
    [3, unheard],
  ] as const;
  await act(() => reLaunch(routes.my));
  for (const [page, path, pay] of pages) {
    for (const [value, result] of ends) {
      const end = await begin(pay);
      expect(`/${currentPages().at(-1)?.path}`).toBe(path);
      if (value) emit(page, value);
      await act(() => navigateBack());
      await act(settled);
      expect(end.result).toEqual(result);
    }
  }
  const signed = standIn().switches.calls.find(({ path }) => path.endsWith('/vip/order/payment'));
  expect(JSON.parse(signed?.query['h5.shipping'] ?? '')).toMatchObject({
    first_name: 'A & B',
    country_code: 'mo',
  });
});

test('without an answer from the other app, the server says whether it is paid', async () => {
  const standings: Standing[] = ['unpaid', undefined, 'paid'];
  const lookUp = async () => standings.shift();
  const silent = new Promise<PaymentResult>(() => {});
  const wait = () => jest.advanceTimersByTimeAsync(10_000);
  const results: PaymentResult[] = [];
  const note = (result: PaymentResult) => void results.push(result);
  const come = () => phone.emit('return', undefined);

  void paymentOutcome(silent, lookUp).then(note);
  await wait();
  expect(results).toEqual([]);
  come();
  await wait();
  expect(results).toEqual([{ code: 0, msg: 'success' }]);

  void paymentOutcome(silent, lookUp).then(note);
  come();
  await wait();
  expect(results[1]).toEqual({ code: 1, msg: 'cancel' });
});
