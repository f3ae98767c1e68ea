/*
 * Tests the rules of group orders: who may see, join, change and lock them, and when an order
 * placed for one is accepted. `group` builds the usual cast and calls go straight to `parties`,
 * while placing and cancelling orders goes through the API helpers. `codeOf` turns refusals into
 * numbers that can be compared.
 */
import { postCancelOrder } from '#/api/order';
import { serverRoot } from '#/config/settings';
import type { IShoppingBagItem } from '#/rules/bag/records';
import { signIn } from '#/testing/customer';
import { ordered, placeOrder } from '#/testing/order';
import { standIn } from '#/testing/setup';
import type { Refusal } from '../routes';

/**
 * The bag id is the article number as text, so tests can name a drink by '10411' when they drop or
 * replace it.
 */
const drink = (skuId: number, quantity = 1) =>
  JSON.stringify([{ type: 'IShoppingBagItem', uniqueId: `${skuId}`, skuId, quantity }]);

/**
 * Gives 0 when nothing is thrown. An error without a code gives undefined, which equals no
 * expected number, so a crash still fails the test.
 */
const codeOf = (run: () => unknown) => {
  try {
    run();
    return 0;
  } catch (error) {
    return (error as Refusal).code;
  }
};

/** A group order with its master and a friend, and a customer who isn't in it. */
function group() {
  const { parties, customers } = standIn().world;
  const friend = customers.add({ phone: '13800000002' });
  const stranger = customers.add({ phone: '13800000003' });
  const master = signIn();
  const { uniqueId } = parties.start(master, { shop_id: 1 });
  parties.join(friend, uniqueId);
  return { parties, master, friend, stranger, uniqueId };
}

// The columns are the state, the code a stranger gets on joining, and the code a member gets on
// looking. A locked group order takes nobody new but stays visible to its members.
test.each([
  ['open', 0, 0],
  ['locked', 4013, 0],
  ['called off', 4008, 4008],
  ['over', 4014, 4014],
])('who can join and see a group order that is %s', (state, join, see) => {
  const { parties, master, friend, stranger, uniqueId } = group();
  if (state === 'locked') parties.lock(master, uniqueId);
  if (state === 'called off') parties.callOff(master, uniqueId);
  // Starting a second group order ends the master's first one.
  if (state === 'over') parties.start(master, { shop_id: 4 });
  expect(codeOf(() => parties.join(stranger, uniqueId))).toBe(join);
  expect(codeOf(() => parties.detailOf(friend, uniqueId))).toBe(see);
});

test('while the master is paying, members can finish choosing but not leave the group order', () => {
  const { parties, master, friend, uniqueId } = group();
  parties.choose(friend, uniqueId, { isChoosing: true, products: drink(1) });
  parties.lock(master, uniqueId);
  // Starting another group order means leaving this one first, which the lock forbids.
  expect(codeOf(() => parties.start(friend, { shop_id: 1 }))).toBe(4013);
  // The master has chosen nothing and so has status 0; the friend has a drink and is no longer
  // choosing, which gives 2.
  expect(parties.comeBack(friend, uniqueId)).toMatchObject([{ status: 0 }, { status: 2 }]);
});

test('a group order is unlocked ten minutes after its master went to the checkout', () => {
  const { parties, master, friend, uniqueId } = group();
  const { clock } = standIn().world;
  const pass = (minutes: number) => clock.set(clock.now() + minutes * 60_000);
  parties.lock(master, uniqueId);
  pass(9);
  // The master returns to the checkout.
  parties.lock(master, uniqueId);
  // 18 minutes have passed since the first lock but only 9 since the second, which is the one that
  // counts. One more minute reaches the limit of ten exactly, and that is enough to unlock.
  pass(9);
  expect(codeOf(() => parties.exit(friend, uniqueId))).toBe(4013);
  pass(1);
  expect(parties.detailOf(friend, uniqueId).status).toBe(0);
  expect(codeOf(() => parties.start(friend, { shop_id: 1 }))).toBe(0);
});

test('customers can be in one group order only, and can’t change those of others', () => {
  const { parties, master, friend, stranger, uniqueId } = group();
  const { uniqueId: other } = parties.start(stranger, { shop_id: 1 });
  expect(codeOf(() => parties.join(friend, other))).toBe(4005);
  // Someone outside the group order and a member who isn't its master get the same code, as if it
  // didn't exist.
  expect(codeOf(() => parties.choose(stranger, uniqueId, {}))).toBe(4004);
  expect(codeOf(() => parties.lock(friend, uniqueId))).toBe(4004);
  expect(codeOf(() => parties.callOff(friend, uniqueId))).toBe(4004);
  parties.exit(friend, uniqueId);
  parties.join(friend, other);
  expect(parties.runningOf(friend)).toMatchObject({ uniqueId: other });
  expect(codeOf(() => parties.detailOf(friend, uniqueId))).toBe(4004);
  expect(parties.runningOf(master)).toMatchObject({ uniqueId });
});

test('the order must contain exactly what the members chose, and can be placed once', async () => {
  const { parties, master, friend, uniqueId } = group();
  parties.choose(master, uniqueId, { products: drink(10411) });
  parties.choose(friend, uniqueId, { products: drink(10411, 2) });
  // Places an order for both members' shares of one drink at 16 each, so `order(1, 2)` has a
  // quantity of 3 and a total of 48.
  const order = (mine: number, theirs: number) =>
    placeOrder({
      spell_unique_id: uniqueId,
      total_fee: 16 * (mine + theirs),
      products: [
        ordered(10411, mine + theirs, {
          spell_users: [
            { spell_user_id: master.record.id, spell_quantity: mine },
            { spell_user_id: friend.record.id, spell_quantity: theirs },
          ],
        }),
      ],
    });
  parties.lock(master, uniqueId);
  expect(codeOf(() => parties.choose(friend, uniqueId, { products: '' }))).toBe(4013);
  // The friend chose two drinks but the order gives them one, so the shares don't agree.
  expect(await order(1, 1)).toMatchObject({ code: 1135 });

  const first = await order(1, 2);
  expect(first).toMatchObject({ code: 0 });
  // Once an order has been placed, even the master can't unlock; the order has to be cancelled
  // first.
  expect(codeOf(() => parties.unlock(master, uniqueId))).toBe(4013);
  expect(await order(1, 3)).toMatchObject({ code: 1135 });

  // The order is cancelled, and the group orders again.
  await postCancelOrder({ orderNo: first.no, reason: '' });
  expect(parties.runningOf(friend)).toMatchObject({ status: 0, orderNo: '' });
  expect(await order(1, 2)).toMatchObject({ code: 0 });
});

test('drinks that the shop no longer sells are removed or replaced', () => {
  const { parties, master, friend, uniqueId } = group();
  parties.choose(master, uniqueId, { products: drink(10411) });
  parties.choose(friend, uniqueId, { products: drink(10421) });
  // Members are listed in the order they joined, so the last one is the friend.
  const { userMainId = 0 } = parties.choicesFor(friend, uniqueId).data.at(-1) ?? {};
  const change = { user_main_id: userMainId, old_unique_id: '10421' };
  const [moved] = JSON.parse(drink(10431));
  const { version } = parties.of(master, uniqueId);
  // The second round finds no drink with the old id any more, so the version rises by one and not
  // by two.
  for (const _ of [1, 2]) {
    parties.replace(friend, uniqueId, [{ ...change, new_product: JSON.stringify(moved) }]);
  }
  expect(parties.of(master, uniqueId).version).toBe(version + 1);
  parties.drop(master, uniqueId, ['10411']);
  expect(parties.choicesFor(friend, uniqueId)).toMatchObject({
    successNum: 1,
    data: [
      { status: 0, products: '' },
      { status: 2, products: drink(10431), isMine: true },
    ],
  });
});

test('a made-up friend chooses a drink that can be ordered', async () => {
  const { parties, master, uniqueId } = group();
  await fetch(`${serverRoot}/control/parties/${uniqueId}/friend`, { method: 'POST', body: '{}' });
  // The made-up friend has joined last.
  const friend = parties.choicesFor(master, uniqueId).data.at(-1);
  const [choice] = JSON.parse(friend?.products ?? '') as IShoppingBagItem[];
  parties.lock(master, uniqueId);
  const { skuId = 0, materialIds = [], price } = choice ?? {};
  const answer = await placeOrder({
    spell_unique_id: uniqueId,
    total_fee: price?.originPrice,
    products: [
      ordered(skuId, 1, {
        material_ids: materialIds.map((key) => Number(key.split(':')[1])),
        spell_users: [{ spell_user_id: friend?.userId ?? 0, spell_quantity: 1 }],
      }),
    ],
  });
  expect(answer).toMatchObject({ code: 0 });
});
