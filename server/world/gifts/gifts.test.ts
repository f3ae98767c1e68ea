import { signIn } from '#/testing/customer';
import { numbers } from '#/testing/numbers';
import { standIn } from '#/testing/setup';
import { Refusal } from '../../routes';
import { aroundTheCorner } from '../addresses';
import type { Customer } from '../customers';
import { sumOf } from '../sums';
import { gifts as catalogue } from './catalogue';

const minute = 60_000;
const madeFirst = { id: 502, score: 50 };
const freeDrink = { id: 507, score: 400 };
const mug = { id: 509, score: 800, white300: 5091, green450: 5094 };
const postcards = { id: 510, score: 260 };

const world = () => standIn().world;
const wait = (minutes: number) => world().clock.set(world().clock.now() + minutes * minute);

function member(points: number, phone = '13800000001') {
  const customer = signIn({ phone });
  world().points.add(customer, { source: 'activity', points: points - 200 });
  return customer;
}

/** Exchanges points for a gift. Parcels go to the customer's first address. */
function exchange(customer: Customer, id: number, sku_id: number | null = null) {
  const { addresses, gifts } = world();
  const address = addresses.of(customer)[0] ?? addresses.add(customer, aroundTheCorner(customer));
  gifts.exchange(customer, { id, sku_id, address_id: address.id });
}

/** Code of the refusal, or 0 if there is none. */
function codeOf(act: () => unknown) {
  try {
    act();
    return 0;
  } catch (error) {
    if (error instanceof Refusal) return error.code;
    throw error;
  }
}

beforeEach(() => world().clock.set(Date.parse('2026-12-23T02:00:00Z')));

test.each<
  [why: string, id: number, sku: number | null, prepare: (customer: Customer) => void, number]
>([
  [
    'another customer has locked the last piece',
    postcards.id,
    null,
    () => {
      world().gifts.change(postcards.id, { left: 1 });
      world().gifts.lock(member(300, '13800000002'), postcards.id, null);
    },
    2001,
  ],
  ['this variant has run out', mug.id, 5094, () => {}, 2001],
  [
    'the customer has reached its limit',
    freeDrink.id,
    null,
    (customer) => {
      world().gifts.lock(customer, freeDrink.id, null);
      exchange(customer, freeDrink.id);
    },
    2002,
  ],
  ['nothing was chosen', mug.id, null, () => {}, 2003],
  [
    'there aren’t enough points',
    mug.id,
    mug.white300,
    (customer) => {
      world().points.add(customer, { source: 'other', points: -900 });
    },
    2004,
  ],
  [
    'the points are on hold',
    madeFirst.id,
    null,
    (customer) => {
      world().points.setFrozen(customer, true);
    },
    2005,
  ],
  [
    'it is offered no longer',
    madeFirst.id,
    null,
    () => {
      world().gifts.change(madeFirst.id, { isOffered: false });
    },
    2006,
  ],
  ['it is for paying members', 551, null, () => {}, 403],
])('a gift can’t be locked: %s', (_, id, sku, prepare, code) => {
  const customer = member(1500);
  prepare(customer);
  expect(codeOf(() => world().gifts.lock(customer, id, sku))).toBe(code);
});

test('a lock reserves the last piece for ten minutes', () => {
  const [first, second] = [member(300), member(300, '13800000002')];
  const { gifts, points } = world();
  gifts.change(postcards.id, { left: 1 });
  gifts.lock(first, postcards.id, null);
  wait(9);
  expect(codeOf(() => gifts.lock(second, postcards.id, null))).toBe(2001);
  const reader = { say: () => '', localTime: String, cdn: '' };
  const leftFor = (customer: Customer) =>
    gifts.list(customer, false, reader).find(({ id }) => id === postcards.id)?.store;
  expect([first, second].map(leftFor)).toEqual([1, 0]);
  wait(2);
  gifts.lock(second, postcards.id, null);
  expect(codeOf(() => exchange(first, postcards.id))).toBe(2003);
  exchange(second, postcards.id);
  expect([first, second].map(points.of)).toEqual([300, 40]);
});

test('each lock allows one exchange', () => {
  const customer = member(1000);
  const { gifts, points } = world();
  const again = () => exchange(customer, madeFirst.id);
  gifts.lock(customer, madeFirst.id, null);
  again();
  expect(codeOf(again)).toBe(2003);
  expect(points.of(customer)).toBe(950);
  gifts.lock(customer, madeFirst.id, null);
  again();
  expect(points.of(customer)).toBe(900);

  // There aren't enough points for the last gift, so the earlier locks end.
  gifts.lock(customer, madeFirst.id, null);
  gifts.lock(customer, 512, null);
  gifts.lock(customer, 511, null);
  expect(codeOf(again)).toBe(2003);
  expect(gifts.exchangedBy(customer)).toEqual([madeFirst.id, madeFirst.id]);
});

test('cancelling a parcel returns the points and the piece, and doesn’t count towards the limit', () => {
  const customer = member(1000);
  const { gifts, points } = world();
  const keyring = 511;
  gifts.change(keyring, { left: 2 });
  for (const _ of [1, 2]) {
    gifts.lock(customer, keyring, null);
    exchange(customer, keyring);
  }
  expect(codeOf(() => gifts.lock(customer, keyring, null))).toBe(2002);
  const [parcel] = gifts.underWay();
  gifts.bringTo(parcel?.no ?? '', 'cancelled');
  expect(points.of(customer)).toBe(550);
  gifts.lock(customer, keyring, null);
  exchange(customer, keyring);
  expect(points.of(customer)).toBe(100);
});

const covers = { V2: 100, V3: 200 };

/** Two members who want the same few gifts, and do random things. */
function wanderers(seed: number) {
  const next = numbers(seed);
  const one = <T>(list: readonly T[]) => list[Math.floor(next() * list.length)] as T;
  const both = ['13800000001', '13800000002'].map((phone) => ({
    customer: signIn({ phone }),
    earned: 200,
    covers: new Set<keyof typeof covers>(),
  }));
  const { gifts, points } = world();
  const wanted = [502, 507, 508, 509, 510];
  for (const id of wanted) gifts.change(id, { left: 2 });
  const skuOf = (id: number) => (id === 508 || id === 509 ? id * 10 + one([1, 2, 3]) : null);
  let latest: [id: number, sku: number | null] = [502, null];

  const steps = {
    lock({ customer }: (typeof both)[0]) {
      const id = one(wanted);
      latest = [id, skuOf(id)];
      gifts.lock(customer, ...latest);
    },
    exchange: ({ customer }: (typeof both)[0]) => exchange(customer, ...latest),
    dress(member: (typeof both)[0]) {
      const cover = one(['V2', 'V3'] as const);
      if (world().covers.exchange(member.customer, cover) === '0') member.covers.add(cover);
    },
    earn(member: (typeof both)[0]) {
      const amount = one([20, 150, 400]);
      member.earned += amount;
      points.add(member.customer, { source: 'mission', points: amount });
    },
    cancel() {
      const parcel = one(gifts.underWay());
      if (parcel) gifts.bringTo(parcel.no, 'cancelled');
    },
    hold: ({ customer }: (typeof both)[0]) => points.setFrozen(customer, next() < 0.2),
    wait: () => wait(one([1, 4, 11])),
  };
  const names = Object.keys(steps) as (keyof typeof steps)[];
  const often = ['lock', 'exchange', 'exchange'] as const;
  return {
    both,
    wanted,
    go() {
      const name = one([...names, ...often]);
      const code = codeOf(() => steps[name](one(both)));
      return `${name} ${code}`;
    },
  };
}

/** Errors in the points and gifts of both members. */
function faultsOf({ both, wanted }: ReturnType<typeof wanderers>) {
  const { gifts, points, coupons } = world();
  const reader = { say: () => '', localTime: String };
  const rowOf = (id: number) => catalogue.find((gift) => gift.id === id);
  const faults = both.flatMap(({ customer, earned, covers: own }) => {
    const had = gifts.exchangedBy(customer);
    const balance = points.of(customer);
    const spent = sumOf(had, (id) => rowOf(id)?.score ?? 0) + sumOf([...own], (no) => covers[no]);
    // These two methods record spent points without a sign.
    const recorded = sumOf(points.recordsOf(customer, reader), ({ method, scoreChange = 0 }) =>
      method === 11 || method === 17 ? -scoreChange : scoreChange,
    );
    const drinks = had.filter((id) => id === freeDrink.id).length;
    const held = coupons
      .of(customer)
      .filter(({ terms }) => terms.name['en-US'] === rowOf(freeDrink.id)?.name[2]);
    const wrong = {
      'has spent more than there was': earned < spent,
      'has other points than were earned and not spent': balance !== earned - spent,
      'has records that don’t add up': balance !== recorded,
      'has locked more than there is': gifts.lockedBy(customer) > balance,
      'has had a gift too often': drinks > 1,
      'has a coupon without its points, or none for them': held.length !== drinks,
    };
    return Object.entries(wrong).flatMap(([fault, is]) => (is ? fault : []));
  });
  const stores = both.map(({ customer }) => gifts.list(customer, false, { ...reader, cdn: '' }));
  for (const id of wanted) {
    const pieces = id === 508 ? 4 : id === 509 ? 6 : 2;
    const gone = both.flatMap(({ customer }) => gifts.exchangedBy(customer));
    const left = Math.max(
      ...stores.map((store) => store.find((gift) => gift.id === id)?.store ?? 0),
    );
    if (gone.filter((other) => other === id).length + left > pieces) faults.push(`${id} has grown`);
  }
  return faults;
}

test.each(Array.from({ length: 20 }, (_, index) => index + 1))(
  'points and gifts match after any sequence of actions (%i)',
  (seed) => {
    const walk = wanderers(seed);
    const done: string[] = [];
    while (done.length < 150) {
      done.push(walk.go());
      const faults = faultsOf(walk);
      expect({ done, faults }).toEqual({ done, faults: [] });
    }
  },
);
