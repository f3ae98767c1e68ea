import { act, screen } from '@testing-library/react-native';
import { routes } from '#/config/routes';
import { navigateBack, reLaunch } from '#/framework/stack';
import { holdAgainstMenu } from '#/store/bag/presentMenu';
import { stores } from '#/store/registry';
import { bagAt } from '#/testing/menuBag';
import {
  amount,
  cancel,
  chooseCoupon,
  chooseOther,
  customer,
  detail,
  fillCheckout,
  letDeliver,
  orders,
  pay,
  prepay,
  submit,
} from '#/testing/paying';
import { pressBack } from '#/testing/pressBack';
import { delayAnswerOf, loseAnswerOf, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import { inView, later, openCheckout, takeCoupon, topLayer } from '#/testing/wholeApp';

/** What the payment app asks for; undefined if it isn't open. */
const asked = () => topLayer()?.texts.find((text) => /^￥/.test(text));

test('a coupon that was used elsewhere leaves the order, and the next tap pays without it', async () => {
  await fillCheckout();
  const coupon = await chooseCoupon();
  coupon.isUsed = true;
  await pay();
  await press('知道了');
  expect([inView(), orders()]).toEqual([routes.settlement, []]);
  await pay();
  await press('确认支付');
  expect([inView(), orders()]).toEqual([routes.code, ['paid']]);
});

describe('after the payment of ￥17 for an order with a coupon has failed, the next one', () => {
  const usable = '/api/service-coupon/couponLibrary/order-usable-list';
  const openMenu = async (ms = 3000) => {
    await act(() => reLaunch(routes.menu));
    await later(ms);
  };

  beforeEach(async () => {
    await fillCheckout();
    await chooseCoupon();
    await pay();
    expect(asked()).toBe('￥17');
    await press('支付失败');
  });

  test.each<[string, () => Promise<unknown>]>([
    [
      'the response to the cancellation is lost',
      async () => {
        loseAnswerOf(cancel);
        await openMenu();
        await openCheckout();
      },
    ],
    [
      'the cancellation takes 3 s',
      async () => {
        delayAnswerOf(cancel, 3000);
        await openMenu(100);
        await openCheckout();
        await later();
      },
    ],
    [
      'the customer taps while the checkout cancels it',
      async () => {
        await act(() => navigateBack());
        delayAnswerOf(cancel, 5000);
        await openCheckout();
      },
    ],
    [
      'the list of coupons fails',
      async () => {
        await openMenu();
        standIn().switches.answer({ path: usable, none: true, times: 9 });
        await openCheckout();
      },
    ],
    [
      'the shop refuses another one in between',
      async () => {
        await openMenu();
        await openCheckout();
        await later();
        standIn().switches.answer({ path: submit, code: 1242 });
        await pay();
        await pressBack();
        await openMenu();
        await openCheckout();
      },
    ],
  ])('costs no more without a word if %s', async (_, goOn) => {
    await goOn();
    await pay();
    await later(6000);
    expect(asked()).not.toBe('￥22');
  });

  test('begins at once if it is for something else', async () => {
    await openMenu();
    await chooseOther();
    await openCheckout();
    await pay();
    expect(asked()).toMatch(/^￥/);
  });

  test('costs what the checkout shows, though the coupon arrives while the order is made', async () => {
    await openMenu();
    // The second request looks for the coupon.
    delayAnswerOf(usable, 8000, 2);
    await openCheckout();
    await pay();
    expect(asked()).toBeUndefined();
    delayAnswerOf(submit, 9000);
    await pay();
    await later(7000);
    const total = amount();
    await later(3000);
    expect([total, asked()]).toEqual(['￥22', '￥22']);
  });

  test('has the coupon, though that arrives after the shop has refused an order', async () => {
    await openMenu();
    delayAnswerOf(usable, 8000, 2);
    await openCheckout();
    await pay();
    standIn().switches.answer({ path: submit, code: 1242 });
    await pay();
    await pressBack();
    await later(9000);
    await pay();
    expect(asked()).toBe('￥17');
  });

  test('has the coupon that the customer has chosen since', async () => {
    const { id } = standIn().world.coupons.give(customer, {
      ...{ kind: 'welcome', days: [0, 5], terms: { off: 10 } },
    });
    await openMenu();
    standIn().switches.answer({ path: usable, delay: 2500, times: 2 });
    await openCheckout();
    const chosen = takeCoupon(id);
    await later(6000);
    await chosen;
    await pay();
    expect(asked()).toBe('￥12');
  });
});

test('whoever paid more to have their drink made first reads that the coupon isn’t chosen again', async () => {
  // A drink with a member price, which the coupon ends.
  await act(() => bagAt(1, { 1012: 1 }));
  await act(() => holdAgainstMenu(stores));
  await openCheckout();
  const { id } = standIn().world.coupons.give(customer, { kind: 'priority', days: [0, 5] });
  await takeCoupon(id);
  await pay();
  await press('支付失败');
  await act(() => navigateBack());
  await later(3000);
  await openCheckout();
  screen.getByText('订单有变化，优惠券已放回');
});

describe('after a cooler bag was added to an order with a coupon, the payment', () => {
  const addCoolerBag = async (off: number) => {
    letDeliver({ isPacked: false });
    await fillCheckout(1, [5]);
    const { id } = standIn().world.coupons.give(customer, {
      ...{ kind: 'welcome', days: [0, 5], terms: { off } },
    });
    await takeCoupon(id);
    await pay();
    await press('需要');
    await later(2500);
  };

  test('goes on', async () => {
    await addCoolerBag(5);
    expect(asked()).toBe('￥112');
  });

  test('waits for another tap if the coupon would save another amount now, and is put back', async () => {
    await addCoolerBag(200);
    expect(asked()).toBeUndefined();
    screen.getByText('订单有变化，优惠券已放回');
    const total = amount();
    await pay();
    expect([total, asked()]).toEqual(['￥117', '￥117']);
  });
});

test('an order that costs nothing isn’t replaced without a question', async () => {
  await fillCheckout();
  const { id } = standIn().world.coupons.give(customer, {
    ...{ kind: 'welcome', days: [0, 5], terms: { off: 22 } },
  });
  await takeCoupon(id);
  standIn().switches.answer({ path: prepay, none: true, times: 2 });
  await pay();
  await pressBack();
  await act(() => reLaunch(routes.menu));
  await later(3000);
  standIn().switches.answer({ path: detail, delay: 2500 });
  await openCheckout();
  await pay();
  await later(3000);
  screen.getByText('您有一笔订单还未支付，还需支付￥0');
  expect(orders()).toEqual(['unpaid']);
});
