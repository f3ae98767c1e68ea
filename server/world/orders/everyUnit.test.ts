import { postCreateOrder } from '#/api/order';
import type { ComboDetailReply, MenuReply } from '#/api/records/menu';
import type { ProductSku } from '#/api/records/product';
import { getComboMealDetail, getStoreMenu } from '#/api/shop';
import { loadProduct } from '#/components/sheet/loadProduct';
import { feedbackState } from '#/framework/feedbackState';
import { rowShape } from '#/pages/index/_menu/list/rowShape';
import { mergeSame } from '#/rules/bag/changes';
import { entryOf, productEntry } from '#/rules/bag/entry';
import { isCombo, isProduct, type TeaBagItem } from '#/rules/bag/records';
import { chosenPrices, unitPrice } from '#/rules/bag/unitPrice';
import {
  type ComboChoice,
  comboEntry,
  detailOf,
  isInStock,
  partitionNo,
} from '#/rules/menu/comboChoice';
import { MenuData, type MenuProductRow } from '#/rules/menu/menuData';
import {
  type AccessoryGroup,
  accessoryItemActionReGenerateProductDetailData,
  type ProductDetailData,
} from '#/rules/menu/productDetail';
import { ShopState } from '#/rules/shop/shopState';
import { holdAgainstMenu } from '#/store/bag/presentMenu';
import { stores } from '#/store/registry';
import { enterShop, formOf, numberIn, teaAtCheckout } from '#/testing/checkout';
import { signIn } from '#/testing/customer';
import { standIn } from '#/testing/setup';
import { enableBoundaryChecking } from '#/utils/decimalMath';
import * as offers from '../menu/offers';
import { places } from '../shops/list';
import { cities } from '../shops/places';
import { sumOf } from '../sums';
import * as bills from './bill';
import { unitPrice as chargeFor } from './lines';

const { shoppingBagStore: bags } = stores;

/** Ten o’clock in Shenzhen, on a Wednesday, when every set is sold. */
const morning = Date.parse('2026-12-23T02:00:00Z');

// What the customer reads

/** A price with tax, written as in the bag. Japanese shops leave the tax out there. */
const asInBag = (price: number) =>
  bags.money(bags.isShowUnIncludeTaxPrice ? Math.round(price / 1.1) : price);

function onRow(row: MenuProductRow) {
  const { currency, shownTax } = bags;
  const { now, before } = rowShape(row, { texts: {}, currency, shownTax, textScale: 1 }).price;
  return now ?? before;
}

const paid = (price: TeaBagItem['price']) => bags.money(unitPrice(price, bags.shownTax).paid);

/** The prices in the bag, by the keys of their entries. */
const readBag = () =>
  new Map(bags.selectedShoppingBagList.map((item) => [item.uniqueId, paid(chosenPrices(item))]));

// What the customer can choose

/** One unit, and the price at the place where the customer chooses it. */
interface Unit {
  place: 'row' | 'sheet' | 'set';
  price: string;
  entry: TeaBagItem;
}

/** The sheet after a tap on each option, one at a time. */
const tapEach = (detail: ProductDetailData, type: AccessoryGroup['type']) =>
  detail.accessoryList
    .filter((group) => group.type === type)
    .flatMap((group) => group.value.map((value) => ({ group, value })))
    .filter(({ value }) => !value.invalid)
    .map(({ group, value }) => {
      const next = accessoryItemActionReGenerateProductDetailData(group, value, detail, false);
      return next && typeof next === 'object' ? next : detail;
    });

/** Each size by itself, and with each option. */
function choicesOf(detail: ProductDetailData) {
  const sizes = tapEach(detail, 'specifications');
  return (sizes.length ? sizes : [detail]).flatMap((size) => [size, ...tapEach(size, 'materials')]);
}

async function unitsOfProduct(row: MenuProductRow): Promise<Unit[]> {
  const { detail } = await loadProduct({ opening: 1, row }, bags, bags.bagOf());
  if (!detail) throw new Error(`The sheet of ${row.name} doesn't load`);
  const how = { shopId: bags.shop.id };
  // Only products without options go into the bag from the row. Others open their sheet.
  const entry = row.is_single_specification ? productEntry(row, {}, how) : entryOf(detail, how);
  return [
    { place: 'row', price: onRow(row), entry },
    ...choicesOf(detail).map((choice): Unit => {
      return { place: 'sheet', price: paid(choice.price), entry: entryOf(choice, how) };
    }),
  ];
}

/** The set with all combinations of its products. Its row shows the lowest price. */
async function unitsOfSet(row: MenuProductRow): Promise<Unit[]> {
  const { combo_meal_no: comboMealNo = '', activity_no: activityNo = '' } = row;
  const { id: shopId = 0 } = bags.shop;
  const { data } = await getComboMealDetail({ shopId, comboMealNo, activityNo });
  const set = data as ComboDetailReply;
  const way = { isAppointment: false, isTakeaway: false };
  const choices = set.partitions.reduce<ComboChoice[]>(
    (before, part) =>
      part.products.filter(isInStock).flatMap((product) => {
        const chosen = { [partitionNo(part)]: detailOf(product, way) };
        return before.map((choice) => ({ ...choice, ...chosen }));
      }),
    [{}],
  );
  const priced = choices
    .map((choice) => comboEntry(set, choice, bags.shop))
    .map((entry) => ({ entry, price: unitPrice(entry.price, 'inShop').paid }))
    .sort((a, b) => a.price - b.price);
  return [
    ...priced.slice(0, 1).map(({ entry }): Unit => {
      return { place: 'row', price: asInBag(numberIn(onRow(row))), entry };
    }),
    ...priced.map(({ entry, price }): Unit => ({ place: 'set', price: asInBag(price), entry })),
  ];
}

async function everyUnitAt(shopId: number) {
  const reply = (await getStoreMenu({ shopId, menuType: false })).data as MenuReply;
  const { currency } = enterShop(shopId, reply);
  const rows = new MenuData(reply, currency).productsArr.flatMap(({ data }) => data);
  const units: Unit[] = [];
  for (const row of rows.filter(({ has_stock }) => has_stock)) {
    units.push(...(await (row.is_combo_product ? unitsOfSet(row) : unitsOfProduct(row))));
  }
  return units;
}

/** Orders the bag, and returns what the shop charges for a unit of each entry. */
async function orderBag() {
  const billOf = jest.spyOn(bills, 'billOf');
  const tea = teaAtCheckout();
  const { code, msg } = await postCreateOrder({ zolveaOrder: formOf(tea) });
  const [lines = []] = billOf.mock.lastCall ?? [];
  const items = [...tea.items.filter(isCombo), ...tea.items.filter(isProduct)];
  const charged = new Map(
    lines.map((line, place) => [items[place]?.uniqueId, asInBag(chargeFor(line) / 100)]),
  );
  const sum = sumOf(lines, (line) => chargeFor(line) * line.quantity) / 100;
  return { charged, sum, refusal: code === 0 ? undefined : msg };
}

// The shops

/** Parts of the menus that no switch of the stand-in server changes. */
interface MenuParts {
  skus: (...of: unknown[]) => ProductSku[];
  setsLeft: () => number;
}
const menuParts = () => standIn().world.menus as unknown as MenuParts;

/** Lets one order hold every unit at its reduced price. */
function liftLimits(shopId: number) {
  const { shops, menus } = standIn().world;
  shops.setState(shopId, ShopState.SupportTakeaway);
  shops.change(shopId, { limit_cup: 9999 });
  menus.leftOf = () => 9999;
  menuParts().setsLeft = () => 9999;

  const { activitiesOf } = offers;
  const unlimited = { lower_count: 0, lower_pay: 0, max_count: 0 };
  jest
    .spyOn(offers, 'activitiesOf')
    .mockImplementation((...of) =>
      activitiesOf(...of).map((offer) => (offer.type === 2 ? { ...offer, ...unlimited } : offer)),
    );
}

/** `size` is 0 for regular cups and for products without sizes. */
function rewriteSkus(change: (sku: ProductSku, size: number) => Partial<ProductSku>) {
  const menus = menuParts();
  const skus = menus.skus.bind(menus);
  menus.skus = (...of) => skus(...of).map((sku, size) => ({ ...sku, ...change(sku, size) }));
}

const nameSizesAlike = () =>
  rewriteSkus(({ specifications, name }) => ({ name: specifications || name }));

const noMemberPrice = { discount_price: undefined, un_include_discount_price: undefined };
const dropMemberPriceOfLargeCups = () => rewriteSkus((_, size) => (size ? noMemberPrice : {}));

function putOtherOfferFirst() {
  const { menus } = standIn().world;
  const menuOf = menus.menuOf.bind(menus);
  menus.menuOf = (...of) => {
    const { activities = [], ...menu } = menuOf(...of);
    const other = { id: 301, type: 2 as const, activity_name: '', discount_fee: '0.9' };
    return { ...menu, activities: [{ ...other, product_ids: [] }, ...activities] };
  };
}

/** A set of these costs 15% less. */
function endAtHalfCents() {
  const { menus } = standIn().world;
  for (const coffee of [1141, 1143, 1146, 1147]) menus.setPrice(1, coffee, 25.5);
  for (const bread of [1201, 1205, 1206]) menus.setPrice(1, bread, 20);
}

const kindOf = ({ id, city }: (typeof places)[number]) => {
  if (offers.hasMemberPrices(id)) return cities[city].region;
  return offers.hasFreeCups(id) ? 'free cups' : 'no offers';
};

/** A shop of each region with member prices, one with free cups, and one without offers. */
const shopsOfEachKind = places.filter(
  (place, index) => places.findIndex((other) => kindOf(other) === kindOf(place)) === index,
);

afterEach(() => jest.restoreAllMocks());

test.each<[shopId: number, menu: string, write: () => void]>([
  ...shopsOfEachKind.map(({ id }): [number, string, () => void] => [id, 'as it is', () => {}]),
  [1, 'whose sizes are called alike', nameSizesAlike],
  [101, 'with member prices for regular cups only', dropMemberPriceOfLargeCups],
  [1, 'with another offer before the member prices', putOtherOfferFirst],
  [1, 'with prices that end at half a cent', endAtHalfCents],
])('every unit costs what the customer reads: shop %i, a menu %s', async (shopId, _, write) => {
  standIn().world.clock.set(morning);
  enableBoundaryChecking(false);
  await bags.restored;
  signIn();
  liftLimits(shopId);
  write();
  const units = await everyUnitAt(shopId);
  const bag = bags.bagOf();
  bags.clearShoppingBag();
  bag.select(...units.map(({ entry }) => entry.uniqueId));
  bag.change(mergeSame(units.map(({ entry }) => entry)));

  const inBag = readBag();
  const total = bags.money(bag.totalPrice);
  const gone = await holdAgainstMenu(stores);
  const checked = readBag();
  const totalWithTax = bags.totalWithTax();
  const { charged, sum, refusal } = await orderBag();
  const faults = units.flatMap(({ place, price, entry }) => {
    const [held, kept, cost] = [inBag, checked, charged].map((all) => all.get(entry.uniqueId));
    if (held === price && kept === price && cost === price) return [];
    const options = isProduct(entry) ? entry.attrs : '';
    return [{ place, name: entry.name, options, price, held, kept, cost }];
  });
  expect({
    faults: faults.slice(0, 5),
    gone,
    message: feedbackState.shown,
    refusal,
    total,
    totalWithTax,
    places: new Set(units.map(({ place }) => place)),
  }).toEqual({
    faults: [],
    gone: [],
    total: bags.money(sumOf(units, ({ price }) => numberIn(price))),
    totalWithTax: sum,
    places: new Set(['row', 'sheet', 'set']),
  });
});
