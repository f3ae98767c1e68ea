import AsyncStorage from '@react-native-async-storage/async-storage';
import type { PrepayEntry } from '#/api/records/payment';
import { inTurn } from '#/platform/inTurn';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { signIn } from '#/testing/customer';
import { pass } from '#/testing/steps';
import { oneByOne } from '#/utils/asyncUtil';
import { like } from '#/utils/shape';
import { LastPurchase } from './lastPurchase';
import { lastPurchaseKey, type PurchaseKind } from './lastPurchaseKey';
import { orderIsOver, type Standing } from './standing';

// Orders of several windows, which only browsers have.
jest.mock('#/platform/inTurn', () => jest.requireActual('../../platform/inTurn.web'));

const { navigator } = globalThis;
beforeEach(() => AsyncStorage.clear());
afterEach(() => {
  Object.assign(globalThis, { navigator });
});

/** Simulates the locks that the windows of a browser share. */
function shareLocks() {
  const locks = new Map<string, ReturnType<typeof oneByOne>>();
  const request = (name: string, run: () => Promise<unknown>) => {
    const lock = locks.get(name) ?? oneByOne();
    locks.set(name, lock);
    return lock(run);
  };
  Object.assign(globalThis, { navigator: { locks: { request } } });
}

test('an order that hangs holds back the next of its kind in every window, but no other purchase', async () => {
  signIn();
  shareLocks();
  const asked: string[] = [];
  /** Orders from a window of its own, without ever getting a response. */
  const order = (kind: PurchaseKind) => {
    const standing = async () => 'unpaid' as const;
    const last = new LastPurchase(kind, like({ no: '' }), standing, () => {});
    const create = () => {
      asked.push(kind);
      return new Promise<never>(() => {});
    };
    void last.find({ isSame: () => false, askShares: async () => ({ code: 0 }), create });
  };
  order('openCardOrder');
  await pass(100);
  order('openCardOrder');
  order('openRecharge');
  void inTurn(async () => asked.push('drink'));
  await pass(1000);
  expect(asked.sort()).toEqual(['drink', 'openCardOrder', 'openRecharge']);
});

const minute = 60_000;
const day = 24 * 60 * minute;
const cake = { no: 'first', of: 'cake' };

async function lastIs(standing: Standing, payment: { begunAt?: number } = {}) {
  signIn();
  await setStorage(lastPurchaseKey('openCardOrder'), { ...cake, ...payment });
  return new LastPurchase(
    'openCardOrder',
    like({ no: '', of: '' }),
    async () => standing,
    () => {},
  );
}

/** What the server says to another payment of the first order. */
const answers = {
  possible: { code: 0, data: [] },
  'not needed': { code: 0, data: [{ payType: 'APP', zeroPay: true } as PrepayEntry] },
  refused: { code: 1161 },
  'too late': { code: orderIsOver },
};

test.each<[begun: string, ago: number, of: string, answer: keyof typeof answers, end: string]>([
  ['never', 0, 'cake', 'possible', 'first'],
  ['never', 0, 'moon', 'possible', 'second'],
  ['five minutes ago', 5 * minute, 'cake', 'possible', 'none'],
  ['five minutes ago', 5 * minute, 'moon', 'possible', 'none'],
  ['yesterday', day, 'moon', 'possible', 'second'],
  ['yesterday', day, 'cake', 'possible', 'first'],
  ['yesterday', day, 'cake', 'not needed', 'first, which is paid'],
  ['yesterday', day, 'cake', 'refused', 'none'],
  ['yesterday', day, 'cake', 'too late', 'second'],
])(
  'the server can’t say how an order of cake stands, whose payment began %s (%i): whoever wants %s, with a payment %s, gets %s',
  async (_, ago, of, answer, end) => {
    const last = await lastIs(undefined, ago ? { begunAt: Date.now() - ago } : {});
    const found = await last.find({
      isSame: (order) => order.of === of,
      askShares: async () => answers[answer],
      create: async () => ({ order: { no: 'second', of } }),
    });
    if (!found || 'refusal' in found) expect(end).toBe('none');
    else expect('paid' in found ? `${found.paid.no}, which is paid` : found.order.no).toBe(end);
  },
);

test('an attempt that the customer has left doesn’t end the doubts about the payment before it', async () => {
  const begunAt = Date.now() - 5 * minute;
  const last = await lastIs('unpaid', { begunAt });
  const payment = {
    price: { amount: 5, currency: 'CNY' },
    unknown: '',
    shares: async () => answers.possible,
    onPaid: () => {},
  };
  await last.pay({ ...cake, begunAt }, payment, undefined, async ({ shares }) => {
    await shares();
    return 'putOff';
  });
  expect(await getStorage(lastPurchaseKey('openCardOrder'))).toMatchObject({ begunAt });
});
