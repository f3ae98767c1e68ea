import { when } from 'mobx';
import { getMallProductDetail } from '#/api/mall';
import { getOrderUsableCoupon } from '#/api/member';
import { fetchCurrentOrder, getOrderDetail, postCreateOrder } from '#/api/order';
import type { CombinedOrder } from '#/api/records/checkout';
import type { OrderCoupon, OrderCouponQuery } from '#/api/records/coupon';
import type { MallItem } from '#/api/records/mall';
import type { ComboDetailReply, MenuReply } from '#/api/records/menu';
import type { OrderRecord } from '#/api/records/order';
import type { ProductInfo } from '#/api/records/product';
import {
  getComboMealDetail,
  getProductDetail,
  getRedemptionActivity,
  getStoreMenu,
} from '#/api/shop';
import type { MallShare } from '#/pages/index/settlement/_index/MallShare';
import type { TeaShare } from '#/pages/index/settlement/_index/TeaShare';
import { hasRedemption } from '#/rules/bag/changes';
import { entryOf } from '#/rules/bag/entry';
import { addOnsOf } from '#/rules/bag/keys';
import { mallEntry } from '#/rules/bag/mallEntry';
import { atRedemptionPrice, type Redemption } from '#/rules/bag/offers';
import { mallPriceOf } from '#/rules/bag/prices';
import { isCombo, isProduct } from '#/rules/bag/records';
import { hasDiscount } from '#/rules/bag/shares';
import { findAsked, signOf } from '#/rules/checkout/askedOrder';
import { hasConflict } from '#/rules/checkout/couponConflict';
import { combinedOrder, getMallORderParams } from '#/rules/checkout/orderForms';
import { modeType } from '#/rules/checkout/records';
import { comboEntry, detailOf, isInStock, partitionNo } from '#/rules/menu/comboChoice';
import {
  accessoryItemActionReGenerateProductDetailData,
  generateProductDetailData,
  type ProductDetailData,
} from '#/rules/menu/productDetail';
import { priceLines } from '#/rules/orders/priceLines';
import { productDiscountOf } from '#/store/activity';
import { addMallGoods } from '#/store/bag/mallGoods';
import { getLang } from '#/store/orderConstants';
import { stores } from '#/store/registry';
import { enterShop, formOf, goodsAtCheckout, numberIn, teaAtCheckout } from '#/testing/checkout';
import { signIn } from '#/testing/customer';
import { dice } from '#/testing/numbers';
import { standIn } from '#/testing/setup';
import { enableBoundaryChecking, minus, plus } from '#/utils/decimalMath';
import { aroundTheCorner } from '../addresses';
import { monthlyGifts, openingGifts } from '../memberGifts';
import { sharesOf } from '../partyBills';
import { sumOf } from '../sums';
import { cents } from './lines';
import type { TeaPart } from './tea';

const bags = stores.shoppingBagStore;

/** Noon in Shenzhen, on a Wednesday. */
const noon = Date.parse('2026-12-23T04:00:00Z');

type Roll = ReturnType<typeof dice>;

const pick = <T>(list: readonly T[], roll: Roll) => list[roll(list.length)] as T;

/** Taps random options on the product's sheet. */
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

/** Puts units of a set with random products into the bag, also beyond the customer's limit. */
function addSet(combo: ComboDetailReply, units: number, roll: Roll) {
  const way = { isAppointment: false, isTakeaway: !!bags.takeoutAddress };
  const choice = combo.partitions.map((partition) => {
    const offered = partition.products.filter(
      (product) => isInStock(product) && product.support_takeaway,
    );
    return [
      partitionNo(partition),
      tapped(detailOf(pick(offered, roll), way), roll, way.isTakeaway),
    ];
  });
  const entry = comboEntry(combo, Object.fromEntries(choice), bags.shop);
  for (let left = units; left > 0; left -= 1) {
    bags.changeComboMealItem(entry.uniqueId, 1, entry);
  }
}

/** Fills the app's bag with drinks, and sometimes with sets or a product at a reduced price. */
async function fillBag({ menu, products, sets }: Menu, shopId: number, roll: Roll) {
  const { activities = [], actived = [] } = menu;
  const isTakeaway = !!bags.takeoutAddress;
  const selectAll = () =>
    bags.bagOf().select(...bags.shoppingBagList.map(({ uniqueId }) => uniqueId));
  const entryFor = (product: Menu['products'][number], quantity: number, offer?: Redemption) => {
    const sold = { specifications: [], videos: [], ...product, skus: product.skus ?? [] };
    const offered = offer ? atRedemptionPrice(sold, offer, bags.currency) : sold;
    const detail = generateProductDetailData(offered, false, isTakeaway);
    return entryOf(tapped(detail, roll, isTakeaway), { quantity, shopId });
  };
  const add = (...wanted: Parameters<typeof entryFor>) => {
    const entry = entryFor(...wanted);
    bags.changeShoppingBagItem(activities, entry.uniqueId, entry.quantity, entry);
    selectAll();
  };
  bags.clearShoppingBag();
  const offeredIds = actived[0]?.limit_product_ids ?? productDiscountOf(activities)?.product_ids;
  const counting = products.filter(({ id }) => offeredIds?.includes(id));
  const shelf = counting.length && roll(3) ? counting : products;
  for (let left = 1 + roll(4); left > 0; left -= 1) add(pick(shelf, roll), 1 + roll(3));

  const addOn = products.find(({ skus }) => skus?.some((sku) => sku.support_reverse_election));
  const cup = bags.selectedShoppingBagList
    .filter(isProduct)
    .find(({ productId }) => standIn().world.menus.takesAddOn(productId));
  if (addOn && cup && !roll(3)) {
    const way = { selectedType: 'RE' as const, pIds: [cup.uniqueId] };
    bags.changeShoppingBagItem(activities, '', 1 + roll(2), entryFor(addOn, 1), way);
  }

  if (sets.length && !roll(3)) {
    const combo = pick(sets, roll);
    for (let left = 1 + roll(2); left > 0; left -= 1) addSet(combo, 1 + roll(3), roll);
    selectAll();
  }

  if (roll(3)) return;
  const drinks = bags.selectedShoppingBagList.filter(isProduct);
  const { data } = await getRedemptionActivity({
    shopId: String(shopId),
    region: bags.shop.region_code ?? '',
    categoryIds: drinks.map(({ categoryId }) => String(categoryId)),
    productIds: drinks.map(({ productId }) => String(productId)),
  });
  const { discountProducts, discountValue = '1', activityNo = '' } = data ?? {};
  const offered = products.find(({ id }) =>
    discountProducts?.some(({ productId }) => Number(productId) === id),
  );
  if (!offered) return;
  add(offered, 1, { redemption_no: activityNo, redemption_discount_value: discountValue });
}

/** Chooses coupons that can be combined. */
async function someCoupons(query: OrderCouponQuery, roll: Roll) {
  const usable = (await getOrderUsableCoupon(query)).data ?? [];
  const chosen: OrderCoupon[] = [];
  for (const coupon of usable) if (roll(2) && !hasConflict(coupon, chosen)) chosen.push(coupon);
  return chosen;
}

/** The drinks at the checkout, sometimes with coupons. */
async function checkout(roll: Roll) {
  const tea = teaAtCheckout();
  if (tea.isJapanShop && !bags.takeoutAddress && roll(2)) tea.onSelectMode(modeType.SELFOUT);
  if (!!roll(2) !== bags.isSelectPackingFee) tea.onSelectPacking();
  if (!tea.couponQuery || roll(2)) return tea;
  tea.takeCoupons(await someCoupons(tea.couponQuery, roll));
  return tea;
}

/** Goods that a customer may buy any number of. */
async function goodsOnSale() {
  const { goods, scarce } = standIn().world;
  scarce.clear();
  const unlimited = goods.onSale().filter(({ limit }) => !limit);
  const details = await Promise.all(
    unlimited.map(({ itemNo }) => getMallProductDetail({ itemNo })),
  );
  return details.flatMap(({ data }) => data ?? []);
}

/** Puts goods of the department store into the bag, every other time those of an offer. */
function addGoods(items: readonly MallItem[], roll: Roll) {
  const shelf = roll(2) ? items : items.filter(({ activities }) => activities?.activityNo);
  for (let left = 1 + roll(3); left > 0; left -= 1) {
    const item = pick(shelf, roll);
    const variant = item.skuInfoList.length ? pick(item.skuInfoList, roll) : undefined;
    addMallGoods(bags, [mallEntry(item, variant, 1 + roll(2), item.activities)]);
  }
}

/** The goods at the checkout, sometimes with coupons. */
async function checkoutOfGoods(roll: Roll) {
  const mall = goodsAtCheckout();
  await mall.price();
  if (!mall.items.length || roll(2)) return mall;
  mall.takeCoupons(await someCoupons(mall.couponQuery, roll));
  await when(() => mall.isPriced);
  return mall;
}

/** Whether the amounts on the order's page add up to the payment. */
async function addsUp(orderNo: string) {
  const { data } = await getOrderDetail(orderNo);
  const order = data?.orderInfo as OrderRecord;
  const sum = priceLines(order, getLang()).reduce(
    (total, { price }) => plus(total, numberIn(price)),
    0,
  );
  return sum === Number(order.payment);
}

/** Whether the goods cost what the bag says, and the order's page adds up to their payment. */
async function goodsAddUp(orderNo: string, { items, mallGoods }: MallShare) {
  const { storeOrderInfo: order } = (await getOrderDetail(orderNo)).data ?? {};
  if (!order) return !items.length;
  const off = sumOf(order.activities ?? [], ({ discountFee }) => cents(discountFee));
  return (
    Number(order.totalFee) === mallPriceOf(items) &&
    cents(order.totalFee) + cents(order.logisticsFee) - off === cents(order.payment) &&
    Number(order.payment) === mallGoods.paymentPrice
  );
}

/** Whether the bag has named the same price, which has no delivery yet and still includes free cups. */
function isAsInBag({ mode, chosenCoupons, zolveaGoods }: TeaShare, { items }: MallShare) {
  // A coupon ends other offers, and in Japan less tax is due on what is taken away.
  if (chosenCoupons.length || mode === modeType.SELFOUT) return true;
  const { paymentPrice, deliveryPrice } = zolveaGoods;
  const inBag = minus(bags.totalWithTax(), bags.bagOf().freeCupSaving);
  return plus(inBag, deliveryPrice) === plus(paymentPrice, mallPriceOf(items));
}

/** Whether the app finds the order by its contents, as it does when the response was lost. */
async function isFound(orderNo: string, forms: CombinedOrder) {
  const { data } = await fetchCurrentOrder();
  const asked = { sign: signOf(forms), at: noon };
  return findAsked(data?.records ?? [], asked)?.no === orderNo;
}

/** Whether the shares of a group order are whole coins and add up to its price. */
function isShared(orderNo: string, roll: Roll) {
  const { orders, customers } = standIn().world;
  const part = orders.byName(orderNo)?.tea as TeaPart;
  const friends = Array.from({ length: 1 + roll(9) }, () => customers.add({}));
  const shared = <Ordered extends { quantity: number }>(ordered: Ordered): Ordered => {
    const units = Array.from({ length: ordered.quantity }, () => pick(friends, roll).record.id);
    const spell_users = units.map((spell_user_id) => ({ spell_user_id, spell_quantity: 1 }));
    return { ...ordered, spell_users };
  };
  const { products, set_products } = part.form;
  const form = {
    ...part.form,
    products: products.map(shared),
    set_products: set_products.map(shared),
  };
  const totals = sharesOf({ ...part, form }, friends).map(({ total }) => total);
  const coin = part.region === 'JP' ? 100 : 1;
  return (
    totals.every((total) => total >= 0 && total % coin === 0) &&
    sumOf(totals, (total) => total) === part.bill.payment
  );
}

/** Coupons that the paid membership gives. */
const memberGifts = [...openingGifts, ...Object.values(monthlyGifts).flat()].map(([gift]) => gift);

/** Shops in all five regions, with free cups and with member prices. */
const shops = [1, 3, 13, 15, 21, 31, 61, 71, 81, 101, 103];

/** What must occur among the orders. */
const kinds: Record<string, (tea: TeaShare, mall: MallShare) => boolean> = {
  coupons: ({ chosenCoupons }) => chosenCoupons.length > 0,
  'several coupons': ({ chosenCoupons }) => chosenCoupons.length > 1,
  redemptions: ({ items }) => hasRedemption(items),
  'a redemption and a member price': ({ items }) => hasRedemption(items) && hasDiscount(items),
  'free cups': ({ zolveaGoods }) => zolveaGoods.activityLists.some(({ discount }) => discount),
  sets: ({ items }) => items.some(isCombo),
  'sets with a coupon': ({ items, chosenCoupons }) => items.some(isCombo) && !!chosenCoupons.length,
  'sets beyond the limit': ({ items }) =>
    items.some(
      (item) => isCombo(item) && Number(item.dealPrice) >= 0 && item.price.discountPrice < 0,
    ),
  'add-ons': ({ items }) => items.some(({ uniqueId }) => addOnsOf(uniqueId).length),
  'goods that are sent free': (_, { items, mallGoods }) =>
    items.length > 0 && !mallGoods.deliveryPrice,
  'goods with postage': (_, { mallGoods }) => mallGoods.deliveryPrice > 0,
  'goods in variants': (_, { items }) => items.some(({ sku }) => sku),
  'goods with an offer': (_, { mallGoods }) => mallGoods.mallActivityLists.length > 0,
  'goods with a coupon': (_, { mallGoods }) => mallGoods.mallCoupons.length > 0,
  'goods with both': (_, { mallGoods }) =>
    mallGoods.mallActivityLists.length > 0 && mallGoods.mallCoupons.length > 0,
};

test('the app and the server calculate the same price for random orders', async () => {
  const { world } = standIn();
  world.clock.set(noon);
  enableBoundaryChecking(false);
  await bags.restored;
  const roll = dice(7);
  const shares = dice(11);
  /** The first round with each fault. */
  const faults: Record<string, number> = {};
  const seen = new Map(Object.keys(kinds).map((kind) => [kind, 0]));
  signIn();
  const goods = await goodsOnSale();
  for (const shopId of shops) {
    // Members pay a part of the delivery fee, which ends at half a coin.
    const delivery_fee = shopId > 100 ? '385' : '9.05';
    // Lifts the limits that would refuse some of the random orders.
    world.shops.change(shopId, { limit_cup: 99, min_charge: 0, delivery_fee });
    const menu = await menuOf(shopId);
    const shop = enterShop(shopId, menu.menu);
    for (let round = 0; round < 40; round += 1) {
      // A new customer for each order, because some offers are limited to one per customer and day.
      const customer = signIn({ phone: `13${shopId}${round}`, star_level: roll(7) });
      world.coupons.give(customer, { ...pick(memberGifts, roll), region: shop.region_code });
      const { latitude, longitude } = shop;
      const place = { ...aroundTheCorner(customer), latitude, longitude };
      const isDelivered = shop.support_takeaway && roll(2);
      bags.setTakeoutAddress(isDelivered ? world.addresses.add(customer, place) : null);
      bags.setDepartmentAddress(world.addresses.add(customer, aroundTheCorner(customer)));
      await fillBag(menu, shopId, roll);
      if (bags.sellsMallGoods && roll(2)) addGoods(goods, roll);
      const tea = await checkout(roll);
      const mall = await checkoutOfGoods(roll);
      for (const [kind, isKind] of Object.entries(kinds)) {
        if (isKind(tea, mall)) seen.set(kind, (seen.get(kind) ?? 0) + 1);
      }
      const forms = combinedOrder(formOf(tea), getMallORderParams(mall.mallGoods, ''));
      const { code, msg, data } = await postCreateOrder(forms);
      const { order_no = '' } = data ?? {};
      const wrong = code
        ? [`refused: ${msg}`]
        : [
            !(await addsUp(order_no)) && 'its page doesn’t add up',
            !(await goodsAddUp(order_no, mall)) && 'its goods don’t add up',
            !(await isFound(order_no, forms)) && 'it isn’t found by its contents',
            !isShared(order_no, shares) && 'a group can’t share it',
            !isAsInBag(tea, mall) && 'the bag says another price',
          ];
      for (const fault of wrong) if (fault) faults[`shop ${shopId}: ${fault}`] ??= round;
      // The shop doesn't run out of anything.
      if (code === 0) world.orders.cancel(world.orders.find(customer, order_no));
    }
  }
  expect(faults).toEqual({});
  // Each kind of order must have occurred at least ten times.
  expect([...seen].filter(([, count]) => count < 10)).toEqual([]);
});
