import { postCreateOrder } from '#/api/order';
import type { ShopRegion } from '#/api/records/shop';
import { LangStore } from '#/lang/langStore';
import { forgetOverlays } from '#/platform/overlay';
import { phone } from '#/platform/phone';
import { pay } from '#/store/payment/cashier';
import { PaymentId, paymentMethods, paymentRegion } from '#/store/payment/methods';
import { stores } from '#/store/registry';
import { formOf, teaAtCheckout } from '#/testing/checkout';
import { signIn } from '#/testing/customer';
import { bagAt } from '#/testing/menuBag';
import { settled } from '#/testing/setup';
import { places } from '../shops/list';
import { cities, regions } from '../shops/places';

/** Ways that open a page of this app, or that a customer has to add first. */
const onPages: PaymentId[] = [PaymentId.ADD_CARD_PAYMENT, PaymentId.CARD_AOMEN_ALLPAY_MASTER];

const shopIn = (region: ShopRegion) =>
  places.find(({ city }) => cities[city].region === region)?.id ?? 0;

test.each(Object.keys(regions) as ShopRegion[])(
  'in %s, each way to pay opens an app of its own',
  async (region) => {
    signIn();
    await bagAt(shopIn(region), { 1001: 1 });
    const { data } = await postCreateOrder({ zolveaOrder: formOf(teaAtCheckout()) });
    const { order_no: orderNo = '', order_id: orderId = '' } = data ?? {};
    const { shop } = stores.shoppingBagStore;
    const ways = paymentMethods(paymentRegion(shop), {
      cards: [],
      isAlipayPayment: true,
      texts: LangStore.getLang('', 'common'),
    }).filter(({ id }) => !onPages.includes(id));

    const opened: unknown[] = [];
    const apps = phone.on('outside', ({ what, details }) => {
      if (what === 'Payment') opened.push((details as { method: string }).method);
    });
    for (const method of ways) {
      const price = { amount: teaAtCheckout().zolveaGoods.paymentPrice, currency: shop.currency };
      const lookUp = async () => 'unpaid' as const;
      void pay(
        { orderNo, orderId, price, lookUp, unknown: '', isWanted: () => true, onPaid: () => {} },
        { method },
      );
      await settled();
      forgetOverlays();
    }
    apps.remove();
    expect(ways).not.toEqual([]);
    expect(opened).toHaveLength(ways.length);
    expect(new Set(opened).size).toBe(ways.length);
  },
);
