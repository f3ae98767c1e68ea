import { money } from '#/adapter/money';
import type { PartyBill } from '#/api/records/party';
import { billCurrency, setOrderItemPrice, sortOrderList } from './partyBill';

const names = { box: 'box', delivery: 'delivery', coupon: 'coupon', priority: 'first' };

const offer = (activity_name: string, discount_price: number) => ({
  activity_name,
  discount_price,
});

test.each<[string, Partial<PartyBill>, [string, string][]]>([
  ['no fees', { boxFee: 0, deliveryFee: 5, isTakeaway: false }, []],
  [
    'fees',
    { boxFee: 2, deliveryFee: 5.5, isTakeaway: true },
    [
      ['box', '￥2.00'],
      ['delivery', '￥5.50'],
    ],
  ],
  [
    'what comes with the order, before its coupon',
    {
      couponFee: 5,
      activity: [
        { type_num: 4, coupon_name: 'queue' },
        { type_num: 1, coupon_name: 'gift', discount_fee: 0 },
        { type_num: 1, coupon_name: 'cup', discount_fee: '3.00' },
      ],
    },
    [
      ['queue', 'first'],
      ['gift', '￥0.00'],
      ['cup', '-￥3.00'],
      ['coupon', '-￥5.00'],
    ],
  ],
  [
    'each offer once, in full',
    {
      items: { data: [offer('a', 0.1), offer('b', 1), offer('a', 0.2), offer('', 9)] },
      setItems: [{ items: { data: [offer('c', 2.5)] }, quantity: 3 }, {}],
    },
    [
      ['a', '-￥0.30'],
      ['b', '-￥1.00'],
      ['c', '-￥7.50'],
    ],
  ],
  [
    'an offer to the group in place of one by the same name',
    {
      items: { data: [offer('a', 1), offer('b', 2)] },
      spellActivity: [
        { promoName: 'new', discountFee: 4 },
        { promoName: 'a', discountFee: 3 },
      ],
    },
    [
      ['a', '-￥3.00'],
      ['b', '-￥2.00'],
      ['new', '-￥4.00'],
    ],
  ],
])('the bill lists %s', (_, bill, lines) => {
  expect(setOrderItemPrice(bill, names).map(({ name, price }) => [name, price])).toEqual(lines);
});

test('the customer’s own share comes first, and a missing currency is that of the city or only a sign', () => {
  const shares = [{ userName: 'a' }, { userName: 'b' }, { userName: 'me', isMine: true }];
  expect(sortOrderList(shares).map(({ userName }) => userName)).toEqual(['me', 'a', 'b']);
  expect(billCurrency({}, '1852')).toBe('HKD');
  expect(billCurrency({ currency_type: 'JPY' }, '1852')).toBe('JPY');
  // Yuan would read "CN￥" in Japan.
  expect(money(520, billCurrency({}, undefined), 'short', 6)).toBe('￥520');
});
