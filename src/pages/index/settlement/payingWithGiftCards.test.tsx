import { act, screen } from '@testing-library/react-native';
import type { OrderCoupon } from '#/api/records/coupon';
import { eventNames } from '#/config/names';
import { routes } from '#/config/routes';
import { emit } from '#/framework/pageResults';
import { navigateBack, reLaunch } from '#/framework/stack';
import { addMallGoods } from '#/store/bag/mallGoods';
import { stores } from '#/store/registry';
import { goods } from '#/testing/goods';
import {
  amount,
  bag,
  calls,
  customer,
  fillCheckout,
  orders,
  pay,
  submit,
  writeRemark,
} from '#/testing/paying';
import { settled, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import { inView, later, openCheckout } from '#/testing/wholeApp';

const { shoppingBagStore: bags } = stores;

test('a gift card pays a part, and the customer pays the rest', async () => {
  const wallet = standIn().world.wallets.of(customer);
  wallet.gift = 1000;
  await fillCheckout();
  const toPay = () => Number(screen.getAllByText(/^￥\d/).at(-1)?.props.children.slice(1));
  const price = toPay();
  screen.getByText('可抵￥10');
  await press(/^Tessivo礼品卡/, 'checkbox');
  expect(toPay()).toBe(price - 10);
  const sums = screen.getAllByText(/^-?￥/).map(({ props }) => props.children);
  expect(sums.slice(-3)).toEqual([`￥${price}`, '-￥10', `￥${price - 10}`]);
  await pay();
  expect(screen.getByText('￥10')).toBeTruthy();
  expect(screen.getByText(`还需支付￥${price - 10}`)).toBeTruthy();
  await press('确认');
  expect([inView(), orders()]).toEqual([routes.settlement, ['unpaid']]);
  await press('确认支付');
  expect([inView(), orders(), wallet.gift]).toEqual([routes.code, ['paid'], 0]);
});

test('a gift card is offered although the line is slow', async () => {
  standIn().world.wallets.of(customer).gift = 1000;
  const path = '/api/service-member/vip/prepaid-card/account';
  standIn().switches.answer({ path, delay: 40_000 });
  await fillCheckout();
  await later(41_000);
  screen.getByText('可抵￥10');
});

test('the foot says what pays, and its sheet holds the balance, too', async () => {
  const wallet = standIn().world.wallets.of(customer);
  wallet.gift = 1000;
  await fillCheckout();
  await press('支付方式：微信支付');
  await press('支付宝', 'radio');
  await press('支付方式：支付宝');
  await press(/^Tessivo礼品卡/, 'checkbox');
  await press('关闭');
  screen.getByRole('button', { name: '支付方式：支付宝' });
  await act(() => navigateBack());

  wallet.gift = 100_000;
  await fillCheckout();
  await press(/^Tessivo礼品卡/, 'checkbox');
  screen.getByRole('button', { name: '支付方式：Tessivo礼品卡 ￥22' });
});

test('when the rest is cancelled after a gift card has paid its part, the customer pays on or gets the money back', async () => {
  const wallet = standIn().world.wallets.of(customer);
  wallet.gift = 1000;
  await fillCheckout();
  await press(/^Tessivo礼品卡/, 'checkbox');
  await pay();
  await press('确认');
  await press('取消');
  expect(screen.getByText('Tessivo礼品卡已为此订单支付￥10，还需支付￥12')).toBeTruthy();
  await press('继续支付');
  expect(screen.getAllByText('￥12').length).toBeGreaterThan(0);
  await press('取消');
  await press('取消订单');
  expect([inView(), bag(), orders(), wallet.gift]).toEqual([
    routes.settlement,
    [1],
    ['over'],
    1000,
  ]);
  // The gift card can be used again.
  await pay();
  await press('确认');
  await press('确认支付');
  expect([inView(), orders(), wallet.gift]).toEqual([routes.code, ['paid', 'over'], 0]);
});

test('a gift card used elsewhere is confirmed with its new amount; the question closes when the bag is empty', async () => {
  const wallet = standIn().world.wallets.of(customer);
  wallet.gift = 100_000;
  await fillCheckout();
  await press(/^Tessivo礼品卡/, 'checkbox');
  wallet.gift = 500;
  await pay();
  expect(screen.getByText('还需支付￥17')).toBeTruthy();
  await act(async () => bags.clearShoppingBag());
  expect(screen.queryByRole('button', { name: '确认' })).toBeNull();
  await later();
  await press('确定');
  expect([inView(), calls(submit)]).toEqual([routes.menu, 0]);

  await fillCheckout();
  await press(/^Tessivo礼品卡/, 'checkbox');
  wallet.gift = 0;
  await pay();
  expect(calls(submit)).toBe(0);
  await pay();
  await press('确认支付');
  expect(orders()).toEqual(['paid']);
});

test('the row of the gift card follows another window, and goes when coupons cover the order', async () => {
  const wallet = standIn().world.wallets.of(customer);
  wallet.gift = 6000;
  await fillCheckout();
  await press(/^Tessivo礼品卡/, 'checkbox');
  wallet.gift = 500;
  await press(/^备注/);
  await act(() => navigateBack());
  await act(settled);
  screen.getByText('-￥5');
  const free = { id: 1, name: '赠饮券', discount: 22 } as OrderCoupon;
  await press(/^优惠券/);
  await act(async () => {
    emit(eventNames.selectOrderCoupon, [free]);
    await navigateBack();
    await settled();
  });
  expect(screen.queryByRole('checkbox', { name: /^Tessivo礼品卡/ })).toBeNull();
  screen.getByRole('button', { name: '支付方式：微信支付' });
});

test('a gift card can’t be used any more once another window adds goods to the drinks', async () => {
  standIn().world.wallets.of(customer).gift = 5000;
  await fillCheckout();
  await press(/^Tessivo礼品卡/, 'checkbox');
  const mug = goods({ itemNo: '3003', quantity: 1, salePrice: 5900 });
  await act(async () => {
    addMallGoods(bags, [mug]);
    await settled();
  });
  expect(screen.queryByRole('checkbox', { name: /^Tessivo礼品卡/ })).toBeNull();
  const toPay = screen.getAllByText(/^￥\d/).at(-1)?.props.children;
  expect(toPay).toBe(`￥${bags.shoppingBagTotalPrice + 12}`);
});

test('if a gift card was used elsewhere, the customer pays the difference', async () => {
  const wallet = standIn().world.wallets.of(customer);
  wallet.gift = 100_000;
  await fillCheckout();
  await press(/^Tessivo礼品卡/, 'checkbox');
  wallet.gift = 100;
  await pay();
  await press('确认');
  expect([inView(), orders()]).toEqual([routes.settlement, ['unpaid']]);
  await press('确认支付');
  expect([inView(), orders()]).toEqual([routes.code, ['paid']]);
});

test('a gift card that the customer has unticked stays so', async () => {
  standIn().world.wallets.of(customer).gift = 1000;
  const giftCard = (checked: boolean) =>
    screen.getByRole('checkbox', { name: /^Tessivo礼品卡/, checked });
  const openAgain = async () => {
    await act(() => reLaunch(routes.menu));
    await later(3000);
    await openCheckout();
    await later();
  };
  await fillCheckout();
  await press(/^Tessivo礼品卡/, 'checkbox');
  await pay();
  await press('确认');
  await press('支付失败');
  await openAgain();
  giftCard(true);
  await press(/^Tessivo礼品卡/, 'checkbox');
  await openAgain();
  giftCard(false);
});

test('after a failed payment the checkout shows what the next one asks for', async () => {
  const wallet = standIn().world.wallets.of(customer);
  wallet.gift = 500;
  await fillCheckout();
  await press(/^Tessivo礼品卡/, 'checkbox');
  // The last amount on the screen: in the bar of the page, or in the payment sheet above it.
  for (const remark of ['', '少冰']) {
    if (remark) await writeRemark(remark);
    const shown = amount();
    await pay();
    await press('确认');
    expect([shown, amount()]).toEqual(['￥17', '￥17']);
    await press('支付失败');
    expect([amount(), wallet.gift]).toEqual(['￥17', 500]);
  }
});

test('after a failed payment, gift cards can pay the same order', async () => {
  const wallet = standIn().world.wallets.of(customer);
  wallet.gift = 5000;
  await fillCheckout();
  await pay();
  await press('支付失败');
  await press(/^Tessivo礼品卡/, 'checkbox');
  await pay();
  await press('确认');
  expect([inView(), bag(), orders()]).toEqual([routes.code, [], ['paid']]);
  expect(wallet.gift).toBe(2800);
});
