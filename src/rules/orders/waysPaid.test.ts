import { waysBack, waysPaid } from './waysPaid';

const texts = { order_vopp_card: 'card', order_zolvea_wallet: 'wallet' };
const paid = (payment: number, giftcard?: string, ipaynow?: string) =>
  waysPaid(payment, { packagePayment: { giftcard, ipaynow } }, texts).map(
    ({ name, amount }) => [name, amount] as const,
  );

test('names each way to pay, with amounts that add up', () => {
  expect(paid(46.4, '20.00', '10.00')).toEqual([
    ['card', 20],
    ['wallet', 10],
    ['在线支付', 16.4],
  ]);
  expect(paid(46.4, '46.40', '0.00')).toEqual([['card', 46.4]]);
  expect(paid(18)).toEqual([['在线支付', 18]]);
  expect(paid(0)).toEqual([]);
});

test('divides what goes back only where that is certain', () => {
  const both = waysPaid(50, { packagePayment: { giftcard: 20 } }, texts);
  expect(waysBack('50.00', both)).toEqual(both);
  expect(waysBack(18, both)).toEqual([{ name: 'card / 在线支付', amount: 18 }]);
  expect(waysBack(18, both.slice(0, 1))).toEqual([{ name: 'card', amount: 18 }]);
  expect(waysBack(0, both)).toEqual([]);
});
