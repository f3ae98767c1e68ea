/*
 * Checks draws on group orders from the first click to the money reaching the payer's wallet, and
 * the refund, notification and bill around them. Most tests fix the chance by setting `nextWinner`
 * before the draw, then move the order to a later state and let time pass. A cup costs 16 here, so
 * one cup for Ada and two for Ben make 48, of which 32 is Ben's share.
 */
import { selectPartyOrderInfo } from '#/api/party';
import { stores } from '#/store/registry';
import { paidParty, placeParty } from '#/testing/party';
import { standIn } from '#/testing/setup';
import type { Refusal } from '../routes';
import type { Customer } from './customers';

const shop_id = 15;
const minute = 60_000;

let master: Customer;
let friend: Customer;

beforeEach(() => {
  const { clock, customers } = standIn().world;
  clock.set(Date.parse('2026-12-23T12:00:00+08:00'));
  master = customers.add({ phone: '13800000001', name: 'Ada' });
  friend = customers.add({ phone: '13800000002', name: 'Ben' });
});

/**
 * `catchUp` must follow the clock change, since pay-backs are made there and not when the time is
 * set. With 0 minutes it runs the same work at the present time.
 */
const pass = (minutes: number) => {
  const { world } = standIn();
  world.clock.set(world.clock.now() + minutes * minute);
  world.catchUp();
};
const giftOf = (customer: Customer) => standIn().world.wallets.of(customer).gift;

/**
 * Returns the result of `run` if nothing is thrown, so a comparison with a code also fails when
 * the call unexpectedly succeeds.
 */
const refusalOf = (run: () => unknown) => {
  try {
    return run();
  } catch (error) {
    return (error as Refusal).code;
  }
};

test('a group order has one draw for all members, if it is paid and the shop takes part', () => {
  const { partyDraws: draws, customers } = standIn().world;
  const unpaid = placeParty([[master, 1]], { shop_id });
  expect(draws.rightsOf(master, unpaid.no)).toEqual({ allow_click: false });
  expect(refusalOf(() => draws.draw(master, unpaid.no))).toBe(4405);
  const elsewhere = paidParty([[master, 1]]);
  expect(draws.rightsOf(master, elsewhere.no)).toEqual({ allow_click: false });

  const cups: [Customer, number][] = [
    [master, 1],
    [friend, 2],
  ];
  const { id, no } = paidParty(cups, { shop_id });
  const stranger = customers.add({ phone: '13800000003' });
  expect(draws.rightsOf(stranger, no)).toEqual({ allow_click: false });
  expect(refusalOf(() => draws.draw(stranger, no))).toBe(4404);
  draws.nextWinner = friend.record.id;
  const drawn = draws.draw(master, no);
  expect(drawn).toMatchObject({
    has_free: true,
    status: 1,
    spell_users: [{ is_mine: true }, { free: 1, free_amount: 32, user_name: 'Ben' }],
  });
  // A second draw returns the stored result before it looks at `nextWinner`, so Ada can't replace
  // Ben as winner.
  draws.nextWinner = master.record.id;
  expect(draws.draw(master, no)).toEqual(drawn);
  // Ada drew, so Ben hasn't been told yet. Asking marks him as told, which is why the same call
  // gives false next.
  expect(draws.newsFor(friend, id)).toMatchObject({ first_notice: true, send_notice: false });
  expect(draws.newsFor(friend, id)).toMatchObject({ first_notice: false });
  expect(draws.rightsOf(friend, no).click_result?.spell_users).toMatchObject([
    { is_mine: false },
    { is_mine: true, free: 1 },
  ]);
});

// After pickup the draw returns Ben's 32. A cancelled order returns all 48 by itself, and the draw
// must add nothing to it.
test.each([
  ['picked up', 'TRADE_CLOSED', 3, 32],
  ['cancelled', 'CANCELED', 5, 48],
])('when the order is %s, its payer gets the right amount back once', (_, state, status, back) => {
  const { partyDraws: draws, orders } = standIn().world;
  const cups: [Customer, number][] = [
    [master, 1],
    [friend, 2],
  ];
  const { id, no, order } = paidParty(cups, { shop_id });
  draws.nextWinner = friend.record.id;
  draws.draw(friend, no);
  pass(0);
  expect(giftOf(master)).toBe(0);
  orders.bringTo(order, state);
  // The first pass goes beyond the one-minute wait after pickup. The second proves that `isSent`
  // prevents another payment.
  for (const _time of [1, 2]) pass(2);
  expect(giftOf(master)).toBe(back * 100);
  expect(draws.rightsOf(master, no).click_result?.status).toBe(status);
  expect(draws.newsFor(master, id).send_notice).toBe(status === 3);
});

test('a refund excludes what the draw has already paid back', () => {
  const { partyDraws: draws, orders, refunds } = standIn().world;
  const cups: [Customer, number][] = [
    [master, 1],
    [friend, 2],
  ];
  const { no, order } = paidParty(cups, { shop_id });
  draws.nextWinner = friend.record.id;
  draws.draw(friend, no);
  orders.bringTo(order, 'TRADE_CLOSED');
  // The draw has to pay out before the refund is requested, because a refund under way holds the
  // pay-back. Then 4800 - 3200 leaves 1600 to refund.
  pass(2);
  const refund = refunds.ask(order, { reason: '', words: '', pictures: [] });
  expect(refunds.worth(refund)).toBe(1600);
  refunds.bringTo(refund, 'REFUNDED');
  expect([refunds.worth(refund), giftOf(master)]).toEqual([1600, 4800]);
});

test('members who want to know the result are notified when another member draws', () => {
  const { partyDraws: draws, pushes } = standIn().world;
  const { id, no } = paidParty(
    [
      [master, 1],
      [friend, 1],
    ],
    { shop_id },
  );
  for (const customer of [master, friend]) draws.setCurious(customer, id, true);
  // 0 matches no member's id and so gives no winner, while undefined would leave the result to
  // chance.
  draws.nextWinner = 0;
  draws.draw(master, no);
  const told = pushes.sent.filter(({ title }) => title === '开奖了');
  expect(told).toMatchObject([{ alias: String(friend.record.id), text: '这次没有人抽中免单' }]);
});

test('after a cancellation, the bill tells members that they owe nothing', async () => {
  const cups: [Customer, number][] = [
    [master, 1],
    [friend, 2],
  ];
  const { id, order } = paidParty(cups);
  stores.user.setToken(standIn().world.customers.logIn(friend));
  const bill = async () => (await selectPartyOrderInfo(id)).data;
  expect(await bill()).toMatchObject({ payment: 48, activity: [] });
  standIn().world.orders.cancel(order);
  // The whole 48 appears as a discount, which brings the payment down to 0.
  expect(await bill()).toMatchObject({ payment: 0, activity: [{ discount_fee: 48 }] });
});
