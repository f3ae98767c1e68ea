import { inTurn } from '#/platform/inTurn';
import { signIn } from '#/testing/customer';
import { pass } from '#/testing/steps';
import { oneByOne } from '#/utils/asyncUtil';
import { like } from '#/utils/shape';
import { LastPurchase } from './lastPurchase';

const { navigator } = globalThis;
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
  const order = (kind: string) => {
    const standing = async () => 'unpaid' as const;
    const last = new LastPurchase(kind, like({ no: '' }), standing, () => {});
    const create = () => {
      asked.push(kind);
      return new Promise<never>(() => {});
    };
    void last.find({ isSame: () => false, askShares: async () => ({ code: 0 }), create });
  };
  order('card');
  await pass(100);
  order('card');
  order('top-up');
  void inTurn(async () => asked.push('drink'));
  await pass(1000);
  expect(asked.sort()).toEqual(['card', 'drink', 'top-up']);
});
