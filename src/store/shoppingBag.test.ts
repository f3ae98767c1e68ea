import { runInAction } from 'mobx';
import { type AppEventPayloads, AppEvents } from '#/adapter/appEvents';
import { UiFeedback } from '#/adapter/uiFeedback';
import type { ProductActivity } from '#/api/records/activity';
import type { DeliveryAddress } from '#/api/records/address';
import type { ProductSku } from '#/api/records/product';
import type { ShopRecord } from '#/api/records/shop';
import { getLoadingAsset } from '#/api/shop';
import { localStorageKeys as keys } from '#/config/names';
import { feedbackState } from '#/framework/feedbackState';
import { LangStore } from '#/lang/langStore';
import { onStoredElsewhere } from '#/platform/otherWindows';
import { getStorage, setStorage } from '#/platform/storageUtil';
import {
  type IShoppingBagItem,
  isCombo,
  isProduct,
  isRedeemed,
  type MallShoppingBagItem,
} from '#/rules/bag/records';
import { signIn } from '#/testing/customer';
import { combo, drink, goods, row, section, sku } from '#/testing/goods';
import { dice } from '#/testing/numbers';
import { keepOpen } from '#/testing/order';
import { settled, standIn } from '#/testing/setup';
import { addMallGoods } from './bag/mallGoods';
import type { CheckOptions } from './bag/menuCheck';
import { MenuProductCache } from './menu/menuProductCache';
import { openOrders } from './orders/openOrders';
import { ShoppingBagStore } from './shoppingBag';

jest.mock('#/platform/otherWindows');

const open = {
  id: 1,
  is_enable: true,
  is_open: true,
  is_actived: true,
  country_code: '156',
  city_code: '156440300',
  region_code: 'CN',
  support_takeaway: true,
  takeaway_status: 1,
  limit_cup: 20,
} as ShopRecord;
const address = { id: 5 } as DeliveryAddress;
const tea = '3-12----';
const earned = '/api/service-member/vip/activity/discount/rules-new';
const details = '/api/service-portal/vip/grayapi/v4/shop/product-info';

/** Sets the shop's response about the drink. */
const say = (change: Partial<ProductSku> = {}, delay = 0) =>
  standIn().switches.answer({
    path: details,
    delay,
    data: { products: [{ product_id: 12, specifications: [], videos: [], skus: [sku(change)] }] },
  });

let store: ShoppingBagStore;
const add = (item: IShoppingBagItem = drink(), activities: ProductActivity[] = []) => {
  store.bagOf().select(item.uniqueId);
  store.changeShoppingBagItem(activities, item.uniqueId, item.quantity, item);
};
const bag = () =>
  Object.fromEntries(store.shoppingBagList.map((item) => [item.uniqueId, item.quantity]));
const told = (name: keyof AppEventPayloads) => {
  const handler = jest.fn();
  AppEvents.getInstance().events.on(name, handler);
  return handler;
};

beforeEach(async () => {
  for (const key of [keys.shoppingBag, keys.mallFusionBag, keys.selectedBagItemUniqueIds])
    await setStorage(key, []);
  signIn();
  store = new ShoppingBagStore();
  await settled();
  await store.setShop(open);
});
afterEach(async () => {
  await settled();
});

describe('stored on the phone', () => {
  test('the bag is restored', async () => {
    add(drink({ quantity: 2 }));
    await settled();
    const next = new ShoppingBagStore();
    await settled();
    const [{ ids } = {}] = store.shoppingBagList;
    expect(next.selectedShoppingBagList).toEqual([{ ...drink({ quantity: 2 }), ids }]);
    expect(await getStorage(keys.shop)).toMatchObject({ id: 1 });
  });

  test('invalid entries are dropped, and nothing else', async () => {
    const { salePrice, ...unpriced } = goods();
    const broken = [null, { a: 1 }, 'x', { ...drink(), price: null }, { ...combo(), items: {} }];
    await setStorage(keys.shoppingBag, [...broken, drink(), combo()]);
    await setStorage(keys.mallFusionBag, [...broken, unpriced, goods()]);
    await setStorage(keys.selectedBagItemUniqueIds, { a: 1 });
    await setStorage(keys.failBagList, [null]);
    const next = new ShoppingBagStore();
    await settled();
    expect(next.shoppingBagList).toEqual([drink(), combo()]);
    expect(next.mallFusionBagList).toEqual([goods()]);
    expect(next.departmentfailBagList).toEqual([]);
  });

  test('entries added before the bag is loaded are merged into it', async () => {
    add();
    await settled();
    store = new ShoppingBagStore();
    add(drink({ quantity: 2 }));
    add(drink({ productId: 13 }));
    await settled();
    expect(bag()).toEqual({ [tea]: 3, '3-13----': 1 });
    expect(await getStorage(keys.shoppingBag)).toHaveLength(2);
  });

  test('a late change from another window doesn’t overwrite a newer one', async () => {
    const calls = jest.mocked(onStoredElsewhere).mock.calls;
    const hear = calls.findLast(([key]) => key === keys.shoppingBag)?.[2];
    await setStorage(keys.shoppingBag, [drink({ quantity: 3 })]);
    await keepOpen({ orderNo: 'M1', ordered: [drink({ quantity: 3 })] });
    await openOrders.all();
    hear?.([drink({ quantity: 2 })]);
    await settled();
    expect((await openOrders.now({ orderNo: 'M1' }))?.ordered).toMatchObject([{ quantity: 3 }]);
    expect(bag()).toEqual({ [tea]: 2 });
    expect(await getStorage(keys.shoppingBag)).toEqual([drink({ quantity: 3 })]);
    add();
    await settled();
    expect(await getStorage(keys.shoppingBag)).toMatchObject([drink({ quantity: 3 })]);
  });
});

describe('another shop', () => {
  const fee = { boxFeeStatus: 1, boxFee: 1, go: 1, selfTake: 1 } as const;

  test('ends delivery if it doesn’t deliver, and resets the menu', async () => {
    const reset = told('resetMenuList');
    store.setTakeoutAddress(address);
    await store.setShop({ ...open });
    expect([store.takeoutAddress, reset.mock.calls.length]).toEqual([address, 0]);
    // The menu of a group order asks for its shop each time it is shown.
    await store.setShop({ ...open }, { isParty: true });
    store.leaveParty();
    expect(reset.mock.calls).toHaveLength(0);
    await store.setShop({ ...open, id: 3, support_takeaway: false });
    expect([store.takeoutAddress, reset.mock.calls.length]).toEqual([null, 1]);
  });

  test('in a group order, keeps the customer’s own shop and address for later', async () => {
    store.setTakeoutAddress(address);
    await store.setShop({ ...open, id: 3, support_takeaway: false }, { isParty: true });
    // A late response for the customer's own menu, which lies below.
    await store.setShop({ ...open, name: 'Own shop' });
    expect([store.shop.id, store.takeoutAddress]).toEqual([3, null]);
    const [own, group] = [store.bagOf(), store.bagOf(true)];
    runInAction(() => {
      own.isChecked = true;
      group.isChecked = true;
    });
    store.leaveParty();
    expect([store.shop.name, store.takeoutAddress]).toEqual(['Own shop', address]);
    expect([own.isChecked, group.isChecked]).toEqual([false, true]);
  });

  test('speaks Chinese on the mainland, and elsewhere the language that the customer chose', async () => {
    await setStorage(keys.userLang, 'en-US');
    store = new ShoppingBagStore();
    const visits = [
      [() => store.setShop(open, { isParty: true }), 'zh-CN'],
      [() => store.leaveParty(), 'en-US'],
      [() => store.setShop(open), 'zh-CN'],
      [() => store.setShop({ ...open, id: 81, country_code: '702' }), 'en-US'],
    ] as const;
    for (const [visit, language] of visits) {
      await visit();
      await settled();
      await getLoadingAsset();
      const spoken = standIn().switches.calls.at(-1)?.headers['accept-language'];
      expect([LangStore._lang, spoken]).toEqual([language, language]);
    }
    expect(await getStorage(keys.userLang)).toBe('en-US');
  });

  test('preselects packing for delivery', async () => {
    store.setTakeoutAddress(address);
    await store.setShop({ ...open, id: 3, box_fee_vo: fee });
    expect(store.isSelectPackingFee).toBe(true);
    store.setTakeoutAddress(null);
    expect(store.isSelectPackingFee).toBe(false);
  });

  test('preselects packing for pickup, also after a delivery from elsewhere', () => {
    store.setTakeoutAddress(address);
    const box_fee_vo = { ...fee, goShowFlag: false, selfShowFlag: true };
    store.choosePlace({ ...open, id: 4, support_takeaway: false, box_fee_vo }, null);
    expect(store.isSelectPackingFee).toBe(true);
  });

  test('abroad, hides department-store goods, which are back in the bag at home', async () => {
    add();
    addMallGoods(store, [goods({ quantity: 1 })]);
    const counts = ({ mallBagTotalCount, selectedBagListCount }: ShoppingBagStore) => [
      mallBagTotalCount,
      selectedBagListCount,
    ];
    const inTokyo = { ...open, id: 3, country_code: '392' };
    await store.setShop(inTokyo);
    expect(counts(store)).toEqual([0, 1]);
    // Clearing the bag abroad only concerns the drinks.
    store.clearSelectedBagItems();
    add();
    store.clearShoppingBag();
    await settled();
    const next = new ShoppingBagStore();
    await next.setShop(inTokyo);
    await settled();
    expect(counts(next)).toEqual([0, 0]);
    await next.setShop(open);
    expect(counts(next)).toEqual([1, 1]);
  });
});

test('the total includes drinks, packing and department-store goods', async () => {
  await store.setShop({
    ...open,
    box_fee_vo: { boxFeeStatus: 1, boxFee: '1.5', go: 1, selfTake: 1, selfShowFlag: true },
  });
  add(drink({ quantity: 2, price: { originPrice: 18.1 } }));
  store.setMallFusionBagList([
    { uniqueId: '1-2', quantity: 1, salePrice: 990 } as MallShoppingBagItem,
  ]);
  expect(store.shoppingBagTotalPrice).toBe(39.2);
  store.setIsSelectPackingFee();
  expect(store.shoppingBagTotalPrice).toBe(36.2);
  store.setShoppingBagSelectedItemUniqueIds([
    ...store.shoppingBagSelectedItemUniqueIds,
    { type: 'mallFusion', uniqueId: '1-2' },
  ]);
  expect([store.shoppingBagTotalPrice, store.selectedBagListCount]).toEqual([46.1, 3]);
});

describe('a member discount with a minimum sum', () => {
  const deal: ProductActivity = {
    id: 7,
    type: 2,
    activity_name: 'Less from 45 on',
    discount_fee: 0.8,
    product_ids: [12],
    lower_pay: '45',
    max_count: 3,
  };
  const goods = {
    a: drink({ activityId: 7, price: { originPrice: 23, discountPrice: 18.4 } }),
    b: drink({ productId: 13, price: { originPrice: 22 } }),
    c: drink({ productId: 14, activityId: 7, price: { originPrice: 30, discountPrice: 24 } }),
    set: combo(),
    tart: drink({
      productId: 40,
      uniqueId: '3-40-----R9',
      redemptionNo: 'R9',
      price: { originPrice: 9, redemptionDiscountPrice: 4.5 },
    }),
  };
  type Good = keyof typeof goods;
  const activities = () => store.bagOf().activities.memberActivities;
  const keysOf = (name: Good) => {
    const { name: wanted } = goods[name];
    return store.shoppingBagList.flatMap((item) => (item.name === wanted ? item.uniqueId : []));
  };

  const taps: Record<string, (name: Good) => void> = {
    '+': (name) => {
      const item = goods[name];
      store.bagOf().select(item.uniqueId);
      if (item.type === 'IComboMealItem') store.changeComboMealItem(item.uniqueId, 1, item);
      else store.changeShoppingBagItem(activities(), item.uniqueId, 1, item);
    },
    '-': (name) => {
      const [key = ''] = keysOf(name);
      if (name === 'set') store.changeComboMealItem(key, -1);
      else store.changeShoppingBagItem(activities(), key, -1);
    },
    /** Selects an entry, or deselects it. */
    '?': (name) => {
      const [key = ''] = keysOf(name);
      const { selection, selectedKeys } = store.bagOf();
      store.setShoppingBagSelectedItemUniqueIds(
        selectedKeys.has(key)
          ? selection.filter(({ uniqueId }) => uniqueId !== key)
          : [...selection, { type: 'zolvea', uniqueId: key }],
      );
    },
    /** Removes an entry that was ordered. */
    '!': (name) => {
      const ordered = store.shoppingBagList.filter(({ uniqueId }) =>
        keysOf(name).includes(uniqueId),
      );
      store.clearSelectedBagItems({ ordered });
    },
  };
  const tap = (way: string) => {
    for (const step of way.split(' ')) taps[step.charAt(0)]?.(step.slice(1) as Good);
  };

  beforeEach(() => store.bagOf().activities.setMemberActivities([deal]));

  test.each<[way: string, total: number]>([
    ['+a', 23],
    ['+a +b', 40.4],
    ['+b +a', 40.4],
    ['+a +b -b', 23],
    ['+a +b !b', 23],
    ['+a +b ?b', 23],
    ['+a +b ?b ?b', 40.4],
    ['+a +a', 36.8],
    ['+a +a -a', 23],
    ['+a +set', 38.3],
    ['+a +set -set', 23],
    ['+a +a +a +a', 78.2],
    ['+a +a +a +a -a', 55.2],
    ['+a +a +a +a +c', 106.8],
    ['+c +a +a +a +a', 106.8],
    // Entries that aren't selected use up none of the discounts.
    ['+c +a +a +a ?c', 55.2],
    ['+a +a +a +a ?a', 23],
    // A redemption doesn't change the price of cups that are already discounted.
    ['+a +b +tart', 44.9],
    ['+a +b ?a +tart ?a', 44.9],
    // It ends with the next change of the drinks if a selected cup is discounted.
    ['+a +b +tart +b', 71.4],
    ['+a +b +tart -b', 27.5],
    ['+a ?a +b +tart +b', 48.5],
    ['+b +tart +a -b', 32],
  ])('%s costs %d', (way, total) => {
    tap(way);
    expect(store.shoppingBagTotalPrice).toBe(total);
  });

  test.each<Partial<ProductActivity>>([
    {},
    { lower_pay: '50' },
    { lower_pay: '0', lower_count: 2, max_count: 4 },
    { lower_pay: '0' },
  ])('with the terms %j, depends only on the selected entries, not on earlier steps', (terms) => {
    store.bagOf().activities.setMemberActivities([{ ...deal, ...terms }]);
    const { lower_pay, lower_count = 0, max_count } = { ...deal, ...terms };
    const roll = dice(5);
    const names = Object.keys(goods) as Good[];
    const ways = Object.keys(taps).flatMap((tapped) =>
      tapped === '!' ? [tapped] : Array(6).fill(tapped),
    );
    const sumOf = (amounts: number[]) => amounts.reduce((sum, amount) => sum + amount, 0);
    const done: string[] = [];
    for (let step = 0; step < 600; step += 1) {
      const next = `${ways[roll(ways.length)]}${names[roll(names.length)]}`;
      const before = store.shoppingBagList;
      done.push(next);
      tap(next);
      const units = store.selectedShoppingBagList.flatMap((item) =>
        Array<typeof item>(item.quantity).fill(item),
      );
      const full = sumOf(units.map(({ price }) => price.originPrice));
      const savings = units
        .flatMap(({ name }) => (name === goods.c.name ? 6 : name === goods.a.name ? 4.6 : []))
        .sort((one, other) => other - one);
      const isEarned = full >= Number(lower_pay) && savings.length >= lower_count;
      const off = isEarned ? sumOf(savings.slice(0, max_count)) : 0;
      const sets = units.filter((item) => isCombo(item) && item.price.discountPrice >= 0);
      const offers = units.filter((item) => isProduct(item) && isRedeemed(item));
      expect([done.slice(-9), store.shoppingBagTotalPrice]).toEqual([
        done.slice(-9),
        Math.round((full - off - 5.1 * sets.length - 4.5 * offers.length) * 100) / 100,
      ]);
      // After any other change of the drinks, only one of the two is left.
      const isChanged = /^[+-][abc]/.test(next) && store.shoppingBagList !== before;
      if (isChanged && off && offers.length) throw new Error(`Both after ${done.slice(-9)}`);
    }
  });
});

describe('the bag against a new menu', () => {
  const menu = [section([row({ category_id: 8 })])];

  test('products that are no longer sold are removed, and the customer is told', async () => {
    add();
    add(drink({ productId: 99, sname: 'Gone' }));
    say();
    await store.checkShoppingBagList(1, menu);
    expect(bag()).toEqual({ '8-12----': 1 });
    expect([store.selectedBagListCount, store.bagOf().isChecked]).toEqual([1, true]);
  });

  describe('a drink at a new price leaves the bag', () => {
    type Question = Parameters<typeof UiFeedback.showModal>[0];
    const dearer = async (options: CheckOptions = {}) => {
      const asked: Question[] = [];
      jest.spyOn(UiFeedback, 'showModal').mockImplementation((question) => {
        asked.push(question);
        return undefined;
      });
      say({ price: 20 });
      await store.checkShoppingBagList(store.shop.id ?? 0, menu, options);
      return asked;
    };
    afterEach(() => jest.restoreAllMocks());

    test('and returns if the customer wants it', async () => {
      add(drink({ quantity: 2 }));
      const [question] = await dearer();
      expect([bag(), question?.content]).toEqual([{}, 'Drink 12 regular：￥18 → ￥20']);
      question?.onConfirmPress?.();
      await settled();
      expect([bag(), store.shoppingBagTotalPrice]).toEqual([{ '8-12----': 2 }, 40]);
    });

    test('and stays out if not, or if the shop has changed since', async () => {
      add();
      const [first] = await dearer();
      first?.onCancelPress?.();
      await settled();
      add();
      const [second] = await dearer();
      await store.setShop({ ...open, id: 3 });
      second?.onConfirmPress?.();
      await settled();
      expect(bag()).toEqual({});
    });

    test('without its old price if that is another shop’s, and before those that are gone', async () => {
      add();
      add(drink({ productId: 99, uniqueId: '3-99----', sname: 'Gone' }));
      await store.setShop({ ...open, id: 81, currency: 4 });
      const asked = await dearer();
      expect(asked.map(({ content }) => content)).toEqual(['Drink 12 regular：$20.00']);
      asked[0]?.onConfirmPress?.();
      await settled();
      expect([bag(), asked[1]?.content]).toEqual([
        { '8-12----': 1 },
        expect.stringContaining('Gone'),
      ]);
    });

    test('a redemption returns at the regular price', async () => {
      const price = { originPrice: 18, redemptionDiscountPrice: 9 };
      add(drink({ uniqueId: '3-12-----R9', redemptionNo: 'R9', price }));
      const [question] = await dearer();
      expect(question?.content).toBe('Drink 12 regular：￥9 → ￥20');
      question?.onConfirmPress?.();
      await settled();
      expect([bag(), store.shoppingBagTotalPrice]).toEqual([{ '8-12----': 1 }, 20]);
    });

    test('for good if others of the group have chosen it', async () => {
      store.setPartyBagList([drink({ uId: 5 })]);
      const [question] = await dearer({ isParty: true, isShared: true });
      expect(question?.showCancel).toBe(false);
      question?.onConfirmPress?.();
      await settled();
      expect(store.partyBagList).toEqual([]);
    });
  });

  test('a product that two categories list leaves only with the units that have become dearer', async () => {
    const deal = { id: 7, type: 2, max_count: 1 } as ProductActivity;
    add(drink({ price: { discountPrice: 12 } }), [deal]);
    add(drink({ uniqueId: '8-12----', categoryId: 8, price: { discountPrice: 12 } }), [deal]);
    say();
    const twice = [section([row({ category_id: 8 })]), section([row()])];
    await store.checkShoppingBagList(1, twice);
    expect([bag(), store.shoppingBagTotalPrice]).toEqual([{ '8-12----': 1 }, 18]);
  });

  test('entries that change during the request are checked, too', async () => {
    const jelly = drink({ productId: 40, skuId: 400, name: 'Jelly', price: { originPrice: 5 } });
    const both = [
      section([row({ category_id: 8 }), row({ id: 40, skus: [sku({ id: 400, price: 5 })] })]),
    ];
    add(drink({ quantity: 2 }));
    say({}, 20);
    const check = store.checkShoppingBagList(1, both);
    add();
    store.changeShoppingBagItem([], '', 1, jelly, { selectedType: 'RE', pIds: [tea] });
    await settled();
    say();
    jest.advanceTimersByTime(30);
    await check;
    expect([bag(), store.bagOf().isChecked]).toEqual([{ '8-12----400': 1, '8-12----': 2 }, true]);

    say({ price: 20 }, 20);
    const dearer = store.checkShoppingBagList(1, both);
    store.changeShoppingBagItem([], '', 1, jelly, { selectedType: 'RE', pIds: ['8-12----'] });
    store.changeShoppingBagItem([], '', 1, jelly, { selectedType: 'RE', pIds: ['8-12----'] });
    await settled();
    say({ price: 20 });
    jest.advanceTimersByTime(30);
    await dearer;
    expect(bag()).toEqual({});
  });

  test.each([
    ['no answer', { code: 500001 }],
    ['an answer without data', { code: 0, data: null }],
    ['an answer without products', { code: 0, data: { products: [] } }],
  ])('%s about the details: the menu’s own data is used', async (_, answer) => {
    add(drink({ materialIds: ['4:5'], price: { originPrice: 20.5, materialPrice: 2.5 } }));
    add(drink({ productId: 99, sname: 'Gone' }));
    standIn().switches.answer({ path: details, ...answer });
    await store.checkShoppingBagList(1, menu);
    expect([store.shoppingBagTotalPrice, store.bagOf().isChecked]).toEqual([20.5, true]);
  });

  test('without details and prices in the menu, the bag stays as it is until the next check', async () => {
    add();
    standIn().switches.answer({ path: details, code: 500001 });
    const unpriced = [section([row({ skus: [] })])];
    await store.checkShoppingBagList(1, unpriced);
    expect([bag(), store.bagOf().isChecked]).toEqual([{ [tea]: 1 }, false]);
    say();
    await store.checkShoppingBagList(1, unpriced);
    expect([bag(), store.bagOf().isChecked]).toEqual([{ [tea]: 1 }, true]);
  });

  test.each([
    ['is no longer sold', { code: 1302 }, true],
    ['can’t be requested', { code: 1002, times: 2 }, false],
    ['has no details', { code: 0, data: {} }, false],
  ])(
    'a combo meal is removed only if the shop no longer sells it: it %s',
    async (_, answer, isGone) => {
      const set = combo();
      const sets = section(
        [
          row({
            combo_meal_no: set.comboMealNo,
            activity_no: set.activityNo,
            on_sale_time: true,
            show_price: 19.9,
          }),
        ],
        'ComboCategory',
      );
      store.changeComboMealItem(set.uniqueId, 1, set);
      standIn().switches.answer({
        path: '/api/service-portal/vip/grayapi/v4/shop/1/combo',
        ...answer,
      });
      await store.checkShoppingBagList(1, [sets]);
      expect([store.shoppingBagTotalCount, store.bagOf().isChecked]).toEqual([
        isGone ? 0 : 1,
        true,
      ]);
    },
  );

  test('a set has the reduced price as long as the customer may buy it, which another phone can change', async () => {
    const set = combo();
    const sold = {
      combo_meal_no: set.comboMealNo,
      activity_no: set.activityNo,
      on_sale_time: true,
    };
    const sets = section([row(sold)], 'ComboCategory');
    const partitions = [{ no: '1', products: [{ ...row(), specifications: [] }] }];
    const path = '/api/service-portal/vip/grayapi/v4/shop/1/combo';
    store.changeComboMealItem(set.uniqueId, 1, set);
    const priceWith = async (user_left_count: number) => {
      const data = { ...sold, price: 19.9, is_enable: 1, user_left_count, partitions };
      standIn().switches.answer({ path, data });
      await store.checkShoppingBagList(1, [sets]);
      return store.shoppingBagList.map(({ price }) => price.discountPrice);
    };
    expect([await priceWith(0), await priceWith(2)]).toEqual([[-1], [19.9]]);
  });

  test('a late response for an earlier menu is ignored', async () => {
    add();
    say({ price: 99 }, 20);
    const earlier = store.checkShoppingBagList(1, menu);
    await settled();
    say();
    await store.checkShoppingBagList(3, menu);
    jest.advanceTimersByTime(30);
    await earlier;
    expect(bag()).toEqual({ '8-12----': 1 });
  });

  test('a change of shops needs a new check, and cancels a running one', async () => {
    add();
    say();
    await store.checkShoppingBagList(1, menu);
    await store.setShop({ ...open, id: 3 });
    expect(store.bagOf().isChecked).toBe(false);

    say({ price: 99 }, 20);
    const late = store.checkShoppingBagList(3, menu);
    await store.setShop(open);
    await settled();
    jest.advanceTimersByTime(30);
    await late;
    expect([bag(), store.bagOf().isChecked]).toEqual([{ '8-12----': 1 }, false]);
  });

  test.each([
    ['begins', drink({ quantity: 2 }), 12, [12, 2]],
    ['is enough for one cup only', drink({ quantity: 2 }), 12, [12, 1], { max_count: 1 }],
    ['needs more cups', drink({ price: { discountPrice: 12 } }), 12, [-1, 1], { lower_count: 2 }],
  ])(
    'a member discount that %s',
    async (_, item, discount_price, cheapest, terms: Partial<ProductActivity> = {}) => {
      const activities = [{ id: 7, type: 2, ...terms } as ProductActivity];
      add(item);
      say({ discount_price });
      await store.checkShoppingBagList(1, [section([row({ activity_ids: [7] })])], { activities });
      const [first] = store.shoppingBagList;
      expect([first?.price.discountPrice, first?.quantity]).toEqual(cheapest);
      expect(store.selectedBagListCount).toBe(item.quantity);
    },
  );

  test('the member’s own goods of a group order are updated, too', async () => {
    const isParty = true;
    store.changeShoppingBagItem([], tea, 2, drink({ quantity: 2 }), { isParty });
    store.bagOf(isParty).select(tea);
    say();
    const named = section([row({ category_id: 8, name: 'お茶' })]);
    await store.checkShoppingBagList(1, [named], { isParty });
    expect(store.selectedPartyShoppingBagList).toMatchObject([
      { uniqueId: '8-12----', name: 'お茶', quantity: 2 },
    ]);
  });

  test('goods of `bagList` are checked without changing the bag', async () => {
    const bagList = [drink({ productId: 9 }), drink({ productId: 99, sname: 'Gone' })];
    const found = {
      ...bagList[0],
      name: 'Drink 12',
      sname: 'Drink 12 regular',
    } as IShoppingBagItem;
    say();
    const result = await store.checkShoppingBagList(1, menu, {
      bagList: [found, ...bagList.slice(1)],
    });
    expect(result).toMatchObject({
      invalidProducts: [{ uniqueId: '3-99----', name: 'Gone' }],
      needChangeProductsList: [
        { old_unique_id: '3-9----', new_product: { productId: 12, uniqueId: '8-12----' } },
      ],
    });
  });
});

describe('repeating an order', () => {
  const cache = MenuProductCache.getInstance();
  const cup = goods({ quantity: 1 });

  test('fills the bag at today’s prices', async () => {
    add(drink({ productId: 13 }));
    addMallGoods(store, [cup]);
    cache.setOMOItems(
      [
        drink({ uniqueId: '3-12---', quantity: 2, price: { originPrice: 21, materialPrice: 3 } }),
        drink({ productId: 99, sname: 'Gone' }),
      ],
      null,
    );
    standIn().switches.answer({ path: details, code: 500001 });
    await store.checkOneMoreOrder(1, [section([row()])], []);
    // The prices of the toppings were unknown, so the order waits.
    expect(bag()).toEqual({ '3-13----': 1 });

    say({ price: 20 });
    await store.checkOneMoreOrder(1, [section([row()])], []);
    expect(bag()).toEqual({ [tea]: 2 });
    // Department-store goods stay in the bag.
    expect([store.shoppingBagTotalPrice, store.selectedBagListCount]).toEqual([70, 3]);
    expect(cache.wish.drinks).toBeUndefined();
  });

  test('needs only the menu if there are no toppings', async () => {
    cache.setOMOItems([drink({ price: { originPrice: 16 } })], null);
    standIn().switches.answer({ path: details, code: 500001 });
    await store.checkOneMoreOrder(1, [section([row()])], []);
    expect([bag(), store.shoppingBagTotalPrice]).toEqual([{ [tea]: 1 }, 18]);
  });

  test('leaves the bag and its selection as they are if nothing is available', async () => {
    add(drink({ productId: 13 }));
    store.setShoppingBagSelectedItemUniqueIds([]);
    cache.setOMOItems([drink({ productId: 99, sname: 'Gone' })], null);
    say({});
    await store.checkOneMoreOrder(1, [section([row()])], []);
    expect([bag(), cache.wish.drinks]).toEqual([{ '3-13----': 1 }, undefined]);
    expect(store.selectedBagListCount).toBe(0);
  });

  test('doesn’t follow the customer into another shop', async () => {
    add(drink({ productId: 13 }));
    cache.setOMOItems([drink()], null);
    say({}, 20);
    const late = store.checkOneMoreOrder(1, [section([row()])], []);
    store.choosePlace({ ...open, id: 3 }, null);
    await settled();
    jest.advanceTimersByTime(30);
    await late;
    expect([bag(), cache.wish.drinks]).toEqual([{ '3-13----': 1 }, undefined]);
  });
});

describe('redemptions', () => {
  const cake = drink({
    productId: 40,
    uniqueId: '3-40-----R9',
    redemptionNo: 'R9',
    price: { redemptionDiscountPrice: 9 },
  });
  const offer = (data: unknown, more = {}) =>
    standIn().switches.answer({ path: earned, code: 0, data, times: 9, ...more });

  test.each<[what: string, data: unknown, expected: object]>([
    [
      'stay while they are earned',
      { discountProducts: [{ productId: '40' }], activityNo: 'R9' },
      { [tea]: 1, '3-40-----R9': 1 },
    ],
    [
      'leave when something else is offered',
      { discountProducts: [{ productId: 40 }], activityNo: 'R8' },
      { [tea]: 1 },
    ],
    ['leave silently if there are no offers', { activityNo: 'R9' }, { [tea]: 1 }],
    [
      'go back to the ordinary price when nothing is offered',
      { discountProducts: null },
      { [tea]: 1, '3-40-----0': 1 },
    ],
  ])('%s', async (_, data, expected) => {
    jest.setSystemTime(0);
    offer(data);
    add();
    add(cake);
    await store.getRedemptionsActivity();
    expect(bag()).toEqual(expected);
  });

  test('offers are for the latest selection', async () => {
    offer({ discountProducts: [{ productId: 1 }], activityNo: 'old' }, { delay: 20, times: 1 });
    add();
    offer({ discountProducts: [{ productId: 2 }], activityNo: 'new' });
    add(drink({ productId: 13 }));
    await store.getRedemptionsActivity();
    jest.advanceTimersByTime(30);
    await settled();
    jest.advanceTimersByTime(1200);
    const { offers } = store.bagOf();
    expect(offers.list).toMatchObject([{ productId: 2, activityNo: 'new', discountValue: '1' }]);
    store.clearShoppingBag();
    expect(offers.list).toEqual([]);
  });

  test('a discounted drink ends them, and the customer is told', () => {
    add(cake);
    add(drink({ activityId: 7, price: { discountPrice: 12 } }));
    expect(store.shoppingBagTotalPrice).toBe(30);
    expect(feedbackState.shown).toMatchObject({ kind: 'toast' });
    // A redemption can be taken again.
    add(cake);
    expect(store.shoppingBagTotalPrice).toBe(39);
  });
});

test('ordered goods leave the bag, others stay', () => {
  add();
  add(drink({ productId: 13 }));
  store.setShoppingBagSelectedItemUniqueIds([{ type: 'zolvea', uniqueId: tea }]);
  store.clearSelectedBagItems();
  expect(bag()).toEqual({ '3-13----': 1 });

  const party = store.bagOf(true);
  store.changeShoppingBagItem([], tea, 1, drink(), { isParty: true });
  party.select(tea);
  store.clearSelectedBagItems({ isParty: true });
  expect([party.list, store.shoppingBagTotalCount]).toEqual([[], 1]);
});

test('an offer that replaces free cups says so', async () => {
  const { activities, offers } = store.bagOf();
  const policy_rule = { cup: 3, free: 1 };
  activities.setOrderActivities([
    { id: 1, name: '', policy: 'CupFreeActivePolicy', policy_rule, valen: 3 },
  ]);
  add(drink({ quantity: 3 }));
  feedbackState.clear();
  const said = () => feedbackState.shown?.title;
  const bread = drink({
    productId: 20,
    uniqueId: '3-20-----R9',
    redemptionNo: 'R9',
    price: { redemptionDiscountPrice: 9 },
  });
  expect([store.shoppingBagTotalPrice, said()]).toEqual([54, undefined]);
  add(bread);
  expect([store.shoppingBagTotalPrice, said()]).toEqual([63, expect.stringMatching(/￥18/)]);
  offers.clear();
});

test('a combo meal edited to equal another one is merged with it', () => {
  const two = combo({ userLeftCount: 2 });
  const other = { ...two, uniqueId: 'C1-<#19.9#>-A1-3-13----' };
  for (const item of [two, other]) store.changeComboMealItem(item.uniqueId, 1, item);
  store.modifyComboMealItem(other.uniqueId, two);
  expect(bag()).toEqual({ [combo().uniqueId]: 2 });
});

test('equal combo meals are edited together', () => {
  store.setShoppingBagList([combo({ quantity: 2, userLeftCount: 2 })]);
  const uniqueId = 'C1-<#19.9#>-A1-3-13----';
  const items = [drink({ productId: 13 })];
  store.modifyComboMealItem(combo().uniqueId, combo({ uniqueId, items, userLeftCount: 2 }));
  expect(store.selectedShoppingBagList).toMatchObject([{ uniqueId, quantity: 2 }]);
});

test('a combo meal that is added beyond the limit is ordered at the full price, but none that was deselected', async () => {
  const set = combo({ quantity: 2, userLeftCount: 2 });
  store.setShoppingBagList([set]);
  const select = (wanted: (price: number) => boolean) =>
    store.setShoppingBagSelectedItemUniqueIds(
      store.shoppingBagList
        .filter(({ price }) => wanted(price.discountPrice))
        .map(({ uniqueId }) => ({ type: 'zolvea', uniqueId })),
    );
  const ordered = () =>
    store.selectedShoppingBagList.map(({ price, quantity }) => [price.discountPrice, quantity]);
  select(() => true);
  store.changeComboMealItem(set.uniqueId, 1);
  expect(ordered()).toEqual([
    [-1, 1],
    [19.9, 2],
  ]);
  select((price) => price > 0);
  store.changeComboMealItem(set.uniqueId, 1);
  expect(ordered()).toEqual([
    [-1, 1],
    [19.9, 2],
  ]);
  expect(store.shoppingBagTotalCount).toBe(4);
});

test('an edited combo meal costs what its page says, also if the limit has risen since', () => {
  const full = { userLeftCount: 0, dealPrice: 19.9, price: { discountPrice: -1 } };
  store.setShoppingBagList(['one', 'other'].map((uniqueId) => combo({ ...full, uniqueId })));
  store.modifyComboMealItem('one', combo());
  expect(store.selectedShoppingBagList).toMatchObject([{ price: { discountPrice: 19.9 } }]);
});
