import type { OrderRecord } from '#/api/records/order';
import { LangStore } from '#/lang/langStore';
import { orderRecord } from '#/testing/orderRecord';
import { givenBack } from './moneyBack';

beforeEach(() => LangStore.setLang('zh-CN'));

const paid = { pickup_no: '0001', payment: '32.00' };
const shares = { trade_type: 'CENTER', packagePayment: { giftcard: '7.00', ipaynow: '3.00' } };

test.each<[string, Partial<OrderRecord>, string[]]>([
  ['paid by one channel', { ...paid, trade_type: 'APP' }, ['￥32.00退回微信支付']],
  ['paid, nobody knows how', { ...paid, trade_type: 'ELEPAY' }, ['￥32.00原路退回']],
  [
    'paid in several ways, with a coupon',
    { ...paid, ...shares, coupon_fee: '5.00' },
    ['￥22.00原路退回', '￥3.00退回Zolvea钱包', '￥7.00退回Tessivo礼品卡', '优惠券已退回账户'],
  ],
  [
    'paid only from the balance, so far',
    { ...shares, payment: '32.00' },
    ['￥3.00退回Zolvea钱包', '￥7.00退回Tessivo礼品卡'],
  ],
  ['never paid', { payment: '32.00', trade_type: 'APP' }, []],
  ['free', { ...paid, payment: '0.00' }, []],
])('a cancelled order that was %s', (_, change, lines) =>
  expect(givenBack(orderRecord({ order_status: 'CANCELED', ...change }))).toEqual(lines),
);
