import AsyncStorage from '@react-native-async-storage/async-storage';
import { type ModalOptions, UiFeedback } from '#/adapter/uiFeedback';
import { postOrderpayment } from '#/api/payment';
import { followLeftOrders } from '#/app/leftOrders';
import { LeftOrders } from '#/components/payment/LeftOrders';
import { LangStore } from '#/lang/langStore';
import { CurrentOrders } from '#/pages/code/_code/CurrentOrders';
import { unitsOf } from '#/rules/bag/prices';
import { isProduct, type TeaBagItem } from '#/rules/bag/records';
import { orderStates } from '#/rules/checkout/orderStates';
import { type NumberedOrder, openOrders } from '#/store/openOrders';
import { stores } from '#/store/registry';
import { settleOrders } from '#/store/settleOrders';
import { goodsAtCheckout, pageStub, teaAtCheckout } from '#/testing/checkout';
import { signIn } from '#/testing/customer';
import { bagAt } from '#/testing/menuBag';
import { numbers } from '#/testing/numbers';
import { loseAnswerOf, settled, standIn } from '#/testing/setup';
import { CheckoutOrder } from './_index/CheckoutOrder';
import { CupSticker } from './_index/CupSticker';
import { Outcome } from './_index/Outcome';
import type { CheckoutParts } from './_index/parts';
import type { Readiness } from './_index/Readiness';

const { shoppingBagStore: bags } = stores;
const submit = '/api/service-order/vip/mart/combine/submit';

/** Lets time pass until a promise has ended. */
async function during<T>(promise: Promise<T>): Promise<T> {
  let isOver = false;
  const end = () => {
    isOver = true;
  };
  promise.then(end, end);
  while (!isOver) await jest.advanceTimersByTimeAsync(200).then(settled);
  return promise;
}

/** Opens the checkout, without its page. */
function visitCheckout() {
  const [tea, mall] = [teaAtCheckout(), goodsAtCheckout()];
  const parts = { checkout: pageStub, tea, mall, sticker: new CupSticker(pageStub) };
  const outcome = new Outcome(pageStub, tea, mall);
  const readiness = { tellRefusal: () => {} } as unknown as Readiness;
  const order = new CheckoutOrder(
    parts as unknown as CheckoutParts,
    readiness,
    outcome,
    new LeftOrders(),
  );
  return { outcome, order, hasPaid: false };
}

afterEach(() => {
  jest.restoreAllMocks();
});

/** Each drink that was put into the bag is there, or in one order that is paid or waits in the list. */
test.each(Array.from({ length: 60 }, (_, seed) => seed))(
  'whatever closes, fails or gets lost, nothing is paid twice, forgotten or gone (%i)',
  async (seed) => {
    await AsyncStorage.clear();
    const next = numbers(seed + 1);
    const one = <T>(list: readonly T[]) => list[Math.floor(next() * list.length)] as T;
    const { world, switches } = standIn();
    const customer = signIn();
    await LangStore.setLang('zh-CN');
    await during(bagAt(1, { 1041: 1, 1042: 1 }));
    const menu = [...bags.shoppingBagList];
    bags.clearShoppingBag();

    const story: string[] = [];
    const said: string[] = [];
    jest
      .spyOn(UiFeedback, 'showToast')
      .mockImplementation(async ({ title }) => void said.push(title));
    jest.spyOn(UiFeedback, 'showModal').mockImplementation((options: ModalOptions) => {
      const answer = one(['onConfirmPress', 'onCancelPress', 'onClose'] as const);
      story.push(`(${options.content} ${answer})`);
      setTimeout(() => options[answer]?.(), 100);
      return undefined;
    });

    let put = 0;
    let visit = visitCheckout();
    let desk: { order: NumberedOrder; reference: string } | undefined;
    const references: string[] = [];
    /** Orders whose goods have left the bag, although they weren't paid. */
    const putOff = new Set<string>();

    const steps = {
      async fill() {
        const entry = one(menu);
        bags.changeShoppingBagItem([], entry.uniqueId, 1, { ...entry, quantity: 1 });
        bags.bagOf().select(...bags.shoppingBagList.map(({ uniqueId }) => uniqueId));
        put += 1;
      },
      /** A new menu has the drinks in another category, and so gives them other keys. */
      async move() {
        const bag = bags.bagOf();
        const category = one(['901', '902']);
        const key = (uniqueId: string) => uniqueId.replace(/^\d+/, category);
        const moved = bag.list.filter(isProduct).map((item): [string, TeaBagItem] => {
          const originUniqueId = key(item.originUniqueId);
          return [item.uniqueId, { ...item, uniqueId: key(item.uniqueId), originUniqueId }];
        });
        bag.replace(new Map(moved.filter(() => next() < 0.5)));
      },
      async pay() {
        if (desk || !bags.selectedBagListCount) return;
        if (next() < 0.5) visit = visitCheckout();
        const fate = one(['', '', 'the answer is lost', 'it never arrives']);
        if (fate) story.push(`(${fate})`);
        if (fate === 'the answer is lost') loseAnswerOf(submit);
        if (fate === 'it never arrives') switches.answer({ path: submit, none: true });
        const since = said.length;
        const order = await during(visit.order.findOrCreate());
        const isTold = said.slice(since).includes('支付成功');
        expect({ isTold, after: story }).toEqual({ isTold: isTold && visit.hasPaid, after: story });
        if (!order) return;
        const request = { orderNo: order.orderNo, trade_type: 'APP', is_app: 1 } as const;
        const { data } = await during(postOrderpayment(request));
        const { prepayId: reference } = (data?.[0]?.preCreateData ?? {}) as { prepayId?: string };
        if (!reference) return;
        references.push(reference);
        desk = { order, reference };
        visit.hasPaid = true;
      },
      async end() {
        if (!desk) return;
        const { order, reference } = desk;
        desk = undefined;
        const end = one(['paid', 'paid', 'failed', 'declined', 'putOff'] as const);
        story.push(`(${end})`);
        const isPaid = end === 'paid' && world.payments.notice(reference, end);
        if (isPaid) await during(visit.outcome.onPaid(order));
        else await during(openOrders.report(end === 'paid' ? 'failed' : end, order));
        // The checkout leads to the orders.
        if (isPaid || end === 'putOff') visit = visitCheckout();
      },
      async closeApp() {
        if (desk && next() < 0.5) world.payments.notice(desk.reference, 'paid');
        desk = undefined;
        visit = visitCheckout();
        await during(followLeftOrders());
        await jest.advanceTimersByTimeAsync(5000).then(settled);
      },
      /** The customer pays in another app, some time later. */
      payLate: async () => void world.payments.notice(references.at(-1) ?? '', 'paid'),
      openMenu: () => during(settleOrders()),
      lookAtOrders: () => during(new CurrentOrders().list.refresh()),
      async wait() {
        await jest.advanceTimersByTimeAsync(one([5000, 60_000, 16 * 60_000])).then(settled);
        world.catchUp();
      },
    };

    for (let time = 0; time < 30; time += 1) {
      const step = one(Object.keys(steps) as (keyof typeof steps)[]);
      story.push(step);
      await steps[step]();
      for (const { state, orderNo } of await openOrders.all())
        if (state === 'listed') putOff.add(orderNo ?? '');
      if (desk || !['closeApp', 'openMenu'].includes(step)) continue;
      await settled();

      const open = await openOrders.all();
      const orders = world.orders.of(customer);
      const unpaid = orders.filter(({ paidAt, canceledAt }) => !paidAt && !canceledAt);
      const known = open.map(({ orderNo }) => orderNo ?? '');
      const forgotten = unpaid.filter(({ no }) => !known.includes(no)).map(({ no }) => no);
      const leftOver = open.filter(({ state }) => orderStates[state].ifUnpaid === 'free');
      const isOut = ({ no, paidAt }: (typeof orders)[number]) => paidAt || putOff.has(no);
      const out = orders.filter(isOut).flatMap(({ tea }) => tea?.lines ?? []);
      const found = { forgotten, leftOver, inBag: bags.shoppingBagTotalCount };
      const wanted = { forgotten: [], leftOver: [], inBag: put - unitsOf(out) };
      expect({ found, after: story.join('; ') }).toEqual({
        found: wanted,
        after: story.join('; '),
      });
    }
  },
);
