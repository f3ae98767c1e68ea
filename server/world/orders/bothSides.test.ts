import '../../../src/app/session';
import { getOrderUsableCoupon } from '../../../src/api/member';
import { postCreateOrder } from '../../../src/api/order';
import type { ComboDetailReply, MenuReply } from '../../../src/api/records/menu';
import type { ProductInfo } from '../../../src/api/records/product';
import type { ShopRecord } from '../../../src/api/records/shop';
import { getComboMealDetail, getProductDetail, getStoreMenu } from '../../../src/api/shop';
import { comboEntry, firstChoices } from '../../../src/pages/index/combo/_index/choice';
import { comboPrice } from '../../../src/pages/index/combo/_index/price';
import { couponQueryOf } from '../../../src/pages/index/settlement/_utils/couponQuery';
import { getZolveaOrderParams } from '../../../src/pages/index/settlement/_utils/orderForms';
import { priceTeaOrder } from '../../../src/pages/index/settlement/_utils/prices';
import { type ModeType, modeType } from '../../../src/pages/index/settlement/_utils/records';
import { productDiscountOf } from '../../../src/store/activity';
import { shareDiscount } from '../../../src/store/bag/changes';
import { getDeliveryFee } from '../../../src/store/bag/deliveryFee';
import { entryOf } from '../../../src/store/bag/entry';
import { originPriceOf, packingFeesOf } from '../../../src/store/bag/prices';
import type { TeaBagItem } from '../../../src/store/bag/records';
import {
  accessoryItemActionReGenerateProductDetailData,
  generateProductDetailData,
  type ProductDetailData,
} from '../../../src/store/menu/productDetail';
import { signIn } from '../../../src/testing/customer';
import { standIn } from '../../../src/testing/setup';
import { enableBoundaryChecking } from '../../../src/utils/decimalMath';
import { aroundTheCorner } from '../addresses';
import type { Customer } from '../customers';

/** In Shenzhen, on a Wednesday. */
const noon = Date.parse('2026-12-23T04:00:00Z');

/** The same numbers at every run. */
function dice(seed: number) {
  let state = seed;
  return (sides: number) => {
    state = (state * 48_271) % 2_147_483_647;
    return state % sides;
  };
}

type Roll = ReturnType<typeof dice>;

const pick = <T>(list: readonly T[], roll: Roll) => list[roll(list.length)] as T;

/** Taps on the product's sheet, wherever it lets one. */
function tapped(detail: ProductDetailData, roll: Roll, isTakeaway: boolean) {
  let now = detail;
  for (let taps = roll(6); taps > 0 && now.accessoryList.length; taps -= 1) {
    const group = pick(now.accessoryList, roll);
    const value = pick(group.value, roll);
    if (value.invalid) continue;
    const next = accessoryItemActionReGenerateProductDetailData(group, value, now, isTakeaway);
    if (next && typeof next === 'object') now = next;
  }
  return now;
}

async function menuOf(shopId: number) {
  const menu = (await getStoreMenu({ shopId, menuType: false })).data as MenuReply;
  const rows = (menu.categories ?? []).flatMap(({ id, products }) =>
    products.map((product) => ({ ...product, category_id: id })),
  );
  const productIds = rows.map(({ id }) => id).join();
  const details = (await getProductDetail({ shopId, productIds })).data?.products as ProductInfo[];
  const products = rows
    .filter(({ is_enable, support_takeaway }) => is_enable && support_takeaway)
    .map((row) => ({ ...row, ...details.find(({ product_id }) => product_id === row.id) }));
  const sets = await Promise.all(
    (menu.combo_meal_category?.combo_meals ?? [])
      .filter(({ on_sale_time, is_support_takeaway }) => on_sale_time && is_support_takeaway)
      .map(async ({ combo_meal_no: comboMealNo, activity_no: activityNo }) => {
        const { data } = await getComboMealDetail({ shopId, comboMealNo, activityNo });
        return data as ComboDetailReply;
      }),
  );
  return { menu, products, sets };
}

type Menu = Awaited<ReturnType<typeof menuOf>>;

function bagOf({ menu, products, sets }: Menu, shopId: number, roll: Roll, isTakeaway: boolean) {
  const { activities = [] } = menu;
  const drinks = Array.from({ length: 1 + roll(4) }, () => {
    const product = pick(products, roll);
    const detail = generateProductDetailData(
      { specifications: [], videos: [], ...product, skus: product.skus ?? [] },
      false,
      isTakeaway,
    );
    const quantity = 1 + roll(3);
    return entryOf(tapped(detail, roll, isTakeaway), { quantity, shopId }, activities);
  });
  const list: TeaBagItem[] = [...drinks];
  const combo = roll(3) ? undefined : sets[0];
  if (combo) {
    const choice = firstChoices(
      combo.partitions,
      { isAppointment: false, isTakeaway },
      () => undefined,
    );
    const parts = Object.values(choice).map(({ price }) => price);
    list.push(comboEntry(combo, choice, comboPrice(combo, parts, []).total, shopId));
  }
  const discount = productDiscountOf(activities);
  return discount ? [...shareDiscount(list, discount, originPriceOf(list)).list] : list;
}

async function formOf(
  shop: ShopRecord,
  customer: Customer,
  { menu }: Menu,
  items: TeaBagItem[],
  mode: ModeType,
  roll: Roll,
) {
  const isTakeaway = mode === modeType.TAKEOUT;
  const { activities = [], actived = [] } = menu;
  const starLevel = customer.record.star_level;
  const packing = packingFeesOf(items, shop.box_fee_vo, isTakeaway).boxFee;
  const boxFee = roll(2) ? Math.max(0, packing) : 0;
  const deliveryFee = isTakeaway ? getDeliveryFee({ shop, items, activities, starLevel }) : 0;
  const query = couponQueryOf({ items, mode, shopId: shop.id, boxFee, deliveryFee });
  const usable = (await getOrderUsableCoupon(query)).data ?? [];
  const coupons = usable.length && !roll(3) ? [pick(usable, roll)] : [];
  const { latitude, longitude } = shop;
  const address = isTakeaway
    ? standIn().world.addresses.add(customer, {
        ...aroundTheCorner(customer),
        latitude,
        longitude,
      })
    : null;
  const goods = priceTeaOrder({
    items,
    mode,
    boxFee,
    deliveryFee,
    coupons,
    activities: actived,
    isJapan: shop.region_code === 'JP',
  });
  return getZolveaOrderParams({
    goods,
    shop,
    mode,
    boxFee,
    slot: { date: '', timeId: '', timeValue: '', orderFlag: true },
    phone: '13800000001',
    address,
    remark: '',
    estimate: {
      mins: 1,
      takeaway_mins: 1,
      total_orders: 1,
      total_cups: 1,
      expect_cups: 1,
      efficiency: 1,
      wait_time: 1,
      expect_time: 1,
      shop_limit_time: 1,
    },
    location: { longitude: 0, latitude: 0 },
    memberActivities: activities,
    starLevel,
  });
}

/** Mainland, Hong Kong, Macau, Singapore, Japan; with free cups and with member prices. */
const shops = [1, 3, 13, 21, 31, 61, 71, 81, 101, 103];

test('whatever is ordered, the app and the shop ask the same for it', async () => {
  const { world } = standIn();
  world.clock.set(noon);
  enableBoundaryChecking(false);
  const roll = dice(7);
  const orders: unknown[] = [];
  for (const shopId of shops) {
    // There is enough for all, and no order is too small or too large.
    world.shops.change(shopId, { limit_cup: 99, min_charge: 0 });
    const shop = world.shops.find(shopId, { say: (wording) => wording['zh-CN'] }) as ShopRecord;
    const menu = await menuOf(shopId);
    for (let round = 0; round < 40; round += 1) {
      // Some offers are for one day and customer.
      const customer = signIn({ phone: `13${shopId}${round}` });
      customer.record.star_level = roll(7);
      const modes =
        shop.region_code === 'JP'
          ? [modeType.CANTEEN, modeType.SELFOUT, modeType.TAKEOUT]
          : [modeType.STORE, modeType.TAKEOUT];
      const mode = pick(shop.support_takeaway ? modes : modes.slice(0, -1), roll);
      const items = bagOf(menu, shopId, roll, mode === modeType.TAKEOUT);
      const form = await formOf(shop, customer, menu, items, mode, roll);
      const { code, msg } = await postCreateOrder({ zolveaOrder: form });
      orders.push(code ? { shopId, round, msg } : 'taken');
    }
  }
  expect(orders).toEqual(Array(shops.length * 40).fill('taken'));
});
