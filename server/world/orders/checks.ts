import type { TeaOrderForm } from '#/api/records/checkout';
import type { Menus, Reader } from '../menu/menus';
import { activitiesOf } from '../menu/offers';
import { regions, type Shop } from '../shops/places';
import { isInReach } from '../shops/shops';
import { slotNotice, slotsOf } from '../shops/slots';
import { cents, delivery, inShopPrice, type Line, piecesOf } from './lines';
import { freshCups } from './queue';
import { refusals } from './refusals';

/** Refuses orders that the shop can't take at present. */
export function checkShop(shop: Shop, form: TeaOrderForm, lines: readonly Line[]) {
  const isDelivered = form.is_takeaway === delivery;
  if (!shop.is_enable || !shop.is_open) throw refusals.noShop();
  if (!shop.is_actived) {
    if (shop.is_busy) {
      if (!shop.is_support_premade) throw refusals.busy();
      if (freshCups(lines)) throw refusals.kitchenBusy();
    } else if (!shop.appointable || !form.pickup_time_period) throw refusals.closed();
  }
  if (isDelivered) {
    if (!shop.support_takeaway) throw refusals.noSuchWay();
    if (!shop.takeaway_status) throw refusals.busy();
    if (!isInReach(shop)) throw refusals.outOfReach();
  } else if (shop.only_takeaway) throw refusals.noSuchWay();
}

/** Checks the number of cups, the minimum price of deliveries, and what can't be delivered. */
export function checkSize(shop: Shop, form: TeaOrderForm, lines: readonly Line[]) {
  if (shop.limit_cup && freshCups(lines) > shop.limit_cup)
    throw refusals.tooManyCups(shop.limit_cup);
  if (form.is_takeaway !== delivery) return;
  const resting = piecesOf(lines).find(({ piece }) => !piece.support_takeaway);
  if (resting) throw refusals.notDelivered(resting.piece.name);
  const worth = lines.reduce((sum, { listed, quantity }) => sum + listed * quantity, 0);
  if (worth + cents(form.box_fee) < cents(shop.min_charge)) {
    throw refusals.tooSmall(String(shop.min_charge));
  }
}

/** Time chosen by the customer, in milliseconds; undefined for as soon as possible. */
export function wantedTime({ region_code }: Shop, period: string) {
  if (!period) return undefined;
  const utc = Date.parse(`${period.replace(' ', 'T')}:00Z`);
  return utc - regions[region_code].hoursFromUtc * 3_600_000;
}

export function checkSlot(
  menus: Menus,
  reader: Reader,
  { pickup_time_period, is_takeaway }: TeaOrderForm,
  lines: readonly Line[],
  now: number,
) {
  if (!pickup_time_period) return;
  const { shop } = reader;
  if (!shop.appointable) throw refusals.noBooking();
  const isWaiting = ({ pieces, set }: Line) =>
    set
      ? !menus.comboDetail(set.set_sku_no, set.activity_no, reader)?.appointable
      : !pieces.every(({ sku }) => sku.appointable);
  const unbookable = lines.filter(isWaiting);
  if (unbookable.length) throw refusals.notBookable(unbookable.map(({ name }) => name));
  const [day, time] = pickup_time_period.split(' ');
  const query = {
    shopId: shop.id,
    takeType: is_takeaway === delivery ? (2 as const) : (1 as const),
    comboMealBusniessTime: lines.flatMap(({ set }) => {
      const combo = set && menus.comboDetail(set.set_sku_no, set.activity_no, reader);
      if (!combo) return [];
      const { limit_days: limitDays, start_time: startTime, end_time: endTime } = combo;
      return [{ limitDays, startTime, endTime, activityNo: '', comboNo: set.set_sku_no }];
    }),
  };
  const slot = slotsOf(shop, query, now, () => [])
    .find(({ appointmentDay }) => appointmentDay === day)
    ?.timeDetailVos?.find(({ timeValue }) => timeValue === time);
  const isOver = Number(wantedTime(shop, pickup_time_period)) < now + slotNotice;
  if (isOver) throw refusals.slotOver();
  if (!slot?.orderFlag) throw refusals.noSuchSlot();
}

/** Refuses offers that have ended, or whose conditions the order doesn't meet. */
export function checkOffers(
  menus: Menus,
  { shop, ...reader }: Reader,
  { pickup_time_period }: TeaOrderForm,
  lines: readonly Line[],
) {
  const unitsWith = (isMeant: (line: Line) => boolean) =>
    lines.filter(isMeant).reduce((sum, { quantity }) => sum + quantity, 0);

  for (const { set } of lines) {
    if (!set) continue;
    const combo = menus.comboDetail(set.set_sku_no, set.activity_no, { shop, ...reader });
    if (!combo || (!combo.on_sale_time && !pickup_time_period)) throw refusals.offerOver();
    const cheaper = unitsWith(
      (line) => line.set?.set_sku_no === set.set_sku_no && line.reduced !== undefined,
    );
    if (cheaper > combo.user_left_count) throw refusals.offerOver();
  }

  const offered = menus.redemptionFor(
    lines.flatMap(({ pieces, set, offer }) =>
      set || offer === 'redemption' ? [] : pieces.map(({ id }) => id),
    ),
    shop,
  );
  const isOffered = ({ pieces }: Line) =>
    offered?.some(({ productId }) => Number(productId) === pieces[0]?.id);
  const redeemed = lines.filter(({ offer }) => offer === 'redemption');
  if (!redeemed.every(isOffered)) throw refusals.offerOver();

  const discounted = unitsWith(({ offer }) => offer === 'discount');
  const discount = activitiesOf(shop, reader.say).find(({ type }) => type === 2);
  if (!discounted || discount?.type !== 2) return;
  const { lower_count = 0, lower_pay = 0, max_count = 0 } = discount;
  const counting = unitsWith(
    ({ set, pieces: [piece] }) => !set && Number(piece?.sku.discount_price ?? -1) >= 0,
  );
  const worth = lines.reduce((sum, line) => sum + inShopPrice(line) * line.quantity, 0);
  const isEarned = counting >= lower_count && worth >= cents(lower_pay);
  if (!isEarned || (max_count && discounted > max_count)) throw refusals.offerOver();
}

/** Quantities by product id, including parts of sets and add-ons. */
export function neededPieces(lines: readonly Line[]) {
  const needed = new Map<number, { name: string; isSold: boolean; quantity: number }>();
  for (const { piece, quantity } of piecesOf(lines)) {
    const articles = [
      { article: piece, count: quantity },
      ...piece.addOns.map((addOn) => ({
        article: addOn.article,
        count: addOn.quantity * quantity,
      })),
    ];
    for (const { article, count } of articles) {
      const { id, name, sku } = article;
      const before = needed.get(id)?.quantity ?? 0;
      needed.set(id, { name, isSold: sku.is_enable, quantity: before + count });
    }
  }
  return needed;
}

export function checkStock(menus: Menus, shopId: number, lines: readonly Line[], day: string) {
  const short = [...neededPieces(lines)].flatMap(([id, { name, isSold, quantity }]) => {
    const stock = isSold ? menus.leftOf(shopId, id, day) : 0;
    return stock < quantity ? [{ skuName: name, stock }] : [];
  });
  if (short.length) throw refusals.short(short);
  const isOut = lines.some(({ pieces }) =>
    pieces.some(({ materials }) => materials.some(({ is_enable }) => !is_enable)),
  );
  if (isOut) throw refusals.gone();
}
