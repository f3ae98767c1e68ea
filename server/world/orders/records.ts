import type {
  MallOrderItem,
  MallOrderRecord,
  OrderActivity,
  OrderAddress,
  OrderDelivery,
  OrderItem,
  OrderRecord,
  OrderRefund,
  OrderSet,
  OrderShop,
  OrderStatus,
  PrintedCupSticker,
} from '#/api/records/order';
import { cdnOf, type Sent } from '../../routes';
import { words } from '../../wording';
import { offer } from '../mall/goods';
import type { MallLine } from '../mall/prices';
import type { Region } from '../menu/prices';
import { readerAt } from '../menu/reader';
import { say as wording } from '../menu/words';
import { isRefunded, isUnderWay, type Refund } from '../refunds/refund';
import { stickerTemplates } from '../stickers';
import { sumOf } from '../sums';
import type { World } from '../world';
import { buttonsOf, reminderOf } from './buttons';
import { counterFields } from './counter';
import { delivery, type Line, type Piece } from './lines';
import type { Order } from './order';
import { type Asker, hasPriority, type TeaPart } from './tea';
import { minute, stepAt, type TeaState, wholeMinute } from './timeline';

const currencies: Record<Region, string> = {
  CN: 'CNY',
  HK: 'HKD',
  MO: 'MOP',
  SG: 'SGD',
  JP: 'JPY',
};

export const currencyOf = ({ region }: Pick<Order, 'region'>) => currencies[region];

/** Amounts are sent as texts with two decimals, or none for yen. */
export const amount = (hundredths: number, { region }: Pick<Order, 'region'>) =>
  (hundredths / 100).toFixed(region === 'JP' ? 0 : 2);

const offerNames = {
  discount: words('会员折扣', '會員折扣', 'Member discount', '会員割引'),
  redemption: words('换购', '換購', 'Add-on', '特別価格'),
  set: words('套餐优惠', '套餐優惠', 'Set price', 'セット割引'),
};

const rider = (delivery_name: string, delivery_phone: string) => ({
  delivery_name,
  delivery_phone,
});

const riders: Record<Region, ReturnType<typeof rider>[]> = {
  CN: [rider('陈师傅', '13900000021'), rider('林师傅', '13900000022')],
  HK: [rider('陳師傅', '+852 5500 0021'), rider('黃師傅', '+852 5500 0022')],
  MO: [rider('何師傅', '+853 6600 0021'), rider('梁師傅', '+853 6600 0022')],
  SG: [rider('Wei Ming', '+65 8000 0021'), rider('Farid', '+65 8000 0022')],
  JP: [rider('田中', '090-0000-0021'), rider('鈴木', '090-0000-0022')],
};

/** Number with which the shop calls the customer. */
export const pickupNo = ({ id }: Order) => String(id).slice(-4);

export const riderOf = ({ id, region }: Order) =>
  riders[region][id % 2] as ReturnType<typeof rider>;

/** The ordered product with its texts in the reader's language. */
export function names(piece: Piece, teller: Asker, shopId: number): Piece {
  const reader = readerAt(teller, shopId);
  const now = reader && teller.world.menus.articleOf(piece.sku.id, reader);
  if (!now) return piece;
  const values = now.sku.materials.flatMap((group) => group.values);
  return {
    ...piece,
    ...now,
    materials: piece.materials.map((material) => ({
      ...material,
      name: values.find(({ id }) => id === material.id)?.name ?? material.name,
    })),
  };
}

function itemOf(order: Order, part: TeaPart, line: Line, asked: Piece, teller: Asker): OrderItem {
  const piece = names(asked, teller, part.form.shop_id);
  const listed = amount(line.listed * line.quantity, order);
  const offer = line.offer && line.reduced !== undefined ? line.offer : undefined;
  return {
    id: piece.sku.id,
    category_id: piece.categoryId,
    product_id: piece.id,
    sku_id: piece.sku.id,
    name: piece.name,
    sname: piece.sku.name,
    show_trademark: piece.show_trademark,
    quantity: line.quantity,
    price: listed,
    total_fee: listed,
    discount_price: offer ? amount((line.reduced ?? 0) * line.quantity, order) : 0,
    activity_name: offer ? teller.say(offerNames[offer]) : '',
    activity_type: offer === 'redemption' ? 1 : 0,
    images: piece.images,
    specifications: piece.size
      ? [
          {
            specification_id: piece.size.group,
            specification_value_id: piece.size.id,
            name: piece.size.name,
            value: piece.size.name,
          },
        ]
      : [],
    attributes: [],
    materials: [
      ...piece.materials.map((material) => ({
        material_group_id: material.groupId,
        material_id: material.id,
        name: material.name,
        price: material.price,
      })),
      ...piece.addOns.map(({ article, quantity }) => ({
        name: quantity > 1 ? `${article.name} x${quantity}` : article.name,
        price: article.sku.price,
      })),
    ],
  };
}

function setOf(order: Order, part: TeaPart, line: Line, teller: Asker): OrderSet {
  const reader = readerAt(teller, part.form.shop_id);
  const combo =
    reader && teller.world.menus.comboDetail(line.set?.set_sku_no ?? '', undefined, reader);
  return {
    set_url: combo?.image,
    set_name: combo?.name ?? line.name,
    total_price: amount(line.listed * line.quantity, order),
    discount_price: amount((line.reduced ?? line.listed) * line.quantity, order),
    quantity: line.quantity,
    items: line.pieces.map((piece) => ({
      ...itemOf(order, part, { ...line, offer: undefined }, piece, teller),
      discount_price: 0,
    })),
  };
}

/** Discounts and priority coupons that aren't shown with a single product. */
function savings(order: Order, { bill, coupons, lines }: TeaPart, say: Asker['say']) {
  const sets = sumOf(lines, ({ set, listed, reduced, quantity }) =>
    set && reduced !== undefined ? (listed - reduced) * quantity : 0,
  );
  const rows: OrderActivity[] = coupons
    .filter(({ type }) => type >= 4)
    .map(({ name }) => ({ type_num: 4, coupon_name: say(name) }));
  if (sets > 0) {
    rows.push({ type_num: 0, coupon_name: say(offerNames.set), discount_fee: amount(sets, order) });
  }
  if (bill.free?.amount) {
    const { name, amount: off } = bill.free;
    rows.push({ type_num: 0, coupon_name: name, discount_fee: amount(off, order) });
  }
  return rows;
}

/** The department store's pages don't know DELIVERY_MAKE_COMPLETED. */
const overallState = (state: TeaState): OrderStatus =>
  state === 'DELIVERY_MAKE_COMPLETED' ? 'WAIT_SELLER_SEND_GOODS' : state;

/** Whether nothing more will happen with an order. */
export function isClosed(order: Order, now: number) {
  const { tea, mall, paidAt, canceledAt } = order;
  const isTeaClosed = !tea || ['TRADE_CLOSED', 'CANCELED'].includes(teaState(order, now));
  const isMallClosed = !mall || ['ACCEPTANCE', 'CANCELED'].includes(mallState(order, now));
  return !!canceledAt || (!!paidAt && isTeaClosed && isMallClosed);
}

/** Whether an order is in the history. Deliveries stay among the current ones for an hour. */
export function isOver(order: Order, now: number) {
  const { tea, canceledAt } = order;
  if (canceledAt || tea?.form.is_takeaway !== delivery) return isClosed(order, now);
  return isClosed(order, now) && now >= (stepAt(tea.course, now)?.at ?? 0) + 60 * minute;
}

export const teaState = (order: Order, now: number): TeaState => {
  if (order.canceledAt) return 'CANCELED';
  return (order.tea && stepAt(order.tea.course, now)?.state) ?? 'WAIT_BUYER_PAY';
};

export const mallState = (order: Order, now: number): OrderStatus => {
  if (order.canceledAt) return 'CANCELED';
  return (order.mall && stepAt(order.mall.course, now)?.state) ?? 'WAIT_BUYER_PAY';
};

const addressOf = ({ address }: TeaPart): OrderAddress | undefined =>
  address && {
    address_id: address.id,
    address: address.address,
    description: address.description,
    name: address.name,
    sex: address.sex,
    phone: address.phone,
    latitude: address.latitude,
    longitude: address.longitude,
  };

export const begunAt = ({ course }: TeaPart, state: TeaState, now: number) =>
  course.find((step) => step.state === state && step.at <= now)?.at;

function deliveryOf(
  order: Order,
  part: TeaPart,
  { world, localTime }: Asker,
): OrderDelivery | undefined {
  if (part.form.is_takeaway !== delivery) return undefined;
  const now = world.clock.now();
  const rider = stepAt(part.course, now)?.rider;
  const reachedAt = begunAt(part, 'TRADE_CLOSED', now);
  return {
    delivery_status: rider ?? 'PENDING',
    company: rider ? 1 : 0,
    ...(rider && riderOf(order)),
    out_delivery_no: rider && `SF20${order.id}`,
    reached_at: reachedAt ? localTime(reachedAt) : undefined,
    address: addressOf(part),
  };
}

/** Values of `order_refund_status`. States that aren't listed become WAIT_EXAMINE. */
const refundSigns: Partial<Record<OrderRefund, OrderRecord['order_refund_status']>> = {
  NO_REFUND: undefined,
  CANCEL: undefined,
  REFUNDED: 'FULL_REFUND',
  REFUSED: 'REFUSED',
  REFUND_FAIL: 'REFUSED',
};

/** Cancelling an order that was paid refunds it without a request. */
const isPaidBack = ({ paidAt, canceledAt, payment }: Order) =>
  !!paidAt && !!canceledAt && payment > 0;

/** Refund state of the drinks. */
const teaRefund = (order: Order, { refunds }: World) =>
  isPaidBack(order) ? 'REFUNDED' : refunds.stateOf(order);

export function refundFields(order: Order, world: World): Partial<OrderRecord> {
  const refund = teaRefund(order, world);
  const sign = refund in refundSigns ? refundSigns[refund] : 'WAIT_EXAMINE';
  return {
    refund_status: refund,
    order_refund_status: sign,
    ...(refund === 'REFUNDED' && !order.mall && { status: 'TRADE_CLOSED' }),
  };
}

/** The promised time, and the minutes from the start of making until then. */
function promiseOf({ course, making, promisedAt }: TeaPart) {
  const begun = course.find(({ state }) => state === 'WAIT_SELLER_SEND_GOODS')?.at;
  if (!promisedAt || !begun) return { minutes: making };
  const at = wholeMinute(promisedAt);
  return { at, minutes: Math.max(1, Math.ceil((at - begun) / minute)) };
}

function priceFields(order: Order, part: TeaPart, say: Asker['say']): Partial<OrderRecord> {
  const { bill, lines, taxes } = part;
  const listed = sumOf(lines, (line) => line.listed * line.quantity);
  const couponsOff = sumOf(bill.coupons, (off) => off);
  const tax = sumOf(taxes, (line) => line.tax);
  return {
    total_fee: amount(listed, order),
    delivery_fee: amount(bill.delivery, order),
    box_fee: amount(bill.packing, order),
    coupon_fee: amount(Math.min(couponsOff, bill.goods + bill.delivery + bill.packing), order),
    activity: savings(order, part, say),
    ...(tax > 0 && {
      taxPrice: amount(tax, order),
      taxInfo: taxes.map((line) =>
        say(taxText(line.rate, yenText(line.amount), yenText(line.tax))),
      ),
    }),
  };
}

function teaFields(order: Order, part: TeaPart, teller: Asker): Partial<OrderRecord> {
  const { world, say, localTime } = teller;
  const now = world.clock.now();
  const state = teaState(order, now);
  const { form, lines } = part;
  const buttons = buttonsOf(order, state, world);
  const isDelivered = form.is_takeaway === delivery;
  const printedAt = begunAt(part, 'WAIT_SELLER_SEND_GOODS', now);
  const promise = promiseOf(part);
  return {
    order_status: state,
    status: overallState(state),
    ...refundFields(order, world),
    spell_unique_id: form.spell_unique_id ?? '',
    spell_user_info: world.parties
      .byId(form.spell_unique_id ?? '')
      ?.members.map(({ customer: { record } }) => ({
        imageUrl: record.avatar_url || picturesAt(teller)('index/ic_comment_default_avatar'),
      })),
    is_takeaway: isDelivered,
    is_premade: lines.every(({ pieces }) => pieces.every(({ is_premade }) => is_premade)),
    prior: hasPriority(part.coupons) ? 1 : 0,
    predict_time: promise.minutes,
    pickup_time_period: form.pickup_time_period,
    printedAt: printedAt ? localTime(printedAt) : undefined,
    takeaway_time_immediately_show: isDelivered && promise.at ? localTime(promise.at) : undefined,
    pickup_no: order.paidAt ? pickupNo(order) : undefined,
    button: buttons.map((code, sort) => ({ code, sort })),
    is_can_refund: buttons.includes('apply_refund'),
    orderReminderStatus: reminderOf(!!part.isHurried, state),
    is_comment: world.orderComments.has(order),
    shop: shopOf(form.shop_id, teller),
    items: lines.flatMap((line) =>
      line.set ? [] : line.pieces.map((piece) => itemOf(order, part, line, piece, teller)),
    ),
    set_items: lines.filter(({ set }) => set).map((line) => setOf(order, part, line, teller)),
    ...priceFields(order, part, say),
    remarks: form.remarks,
    ...counterFields(part, state, order, picturesAt(teller)),
    posCupStickerVO: stickerOf(part, teller),
    address: addressOf(part),
    delivery: deliveryOf(order, part, teller),
  };
}

/** Turns a picture's path into its address. */
export const picturesAt = (teller: Pick<Asker, 'origin'>) => (path: string) =>
  `${cdnOf(teller)}/img/${path}.png`;

/** The sticker that the customer had printed for the cups. */
function stickerOf(
  { form: { pos_print_info: info, pos_print_template_id } }: TeaPart,
  teller: Asker,
): PrintedCupSticker | undefined {
  const template = stickerTemplates(picturesAt(teller), teller.say).find(
    ({ cupStickersId }) => cupStickersId === Number(pos_print_template_id),
  );
  return info && template
    ? { bgImage: template.bgImage, option: template.option, info }
    : undefined;
}

function shopOf(shopId: number, teller: Asker): OrderShop | undefined {
  const shop = teller.world.shops.find(shopId, teller);
  if (!shop) return undefined;
  const { id, name, address, city, district, contact_phone } = shop;
  const { latitude, longitude, currency, country_code } = shop;
  return {
    id,
    name,
    address,
    city,
    district,
    contact_phone,
    latitude,
    longitude,
    currency,
    country_code,
  };
}

const yenText = (hundredths: number) => `￥${(hundredths / 100).toLocaleString('en')}`;

const taxText = (rate: number, total: string, tax: string) =>
  words(
    `${rate}%税率：${total}（消费税${tax}）`,
    `${rate}%稅率：${total}（消費稅${tax}）`,
    `${rate}% rate: ${total} (tax ${tax})`,
    `${rate}%対象${total}（消費税${tax}）`,
  );

const goodPicture = (teller: Asker, name: string) => picturesAt(teller)(`goods/${name}`);

/** An order as it appears in lists. */
export function orderRecord(order: Order, teller: Asker): Sent<OrderRecord> {
  const { world } = teller;
  const { tea, mall, gift, cash, paidAt, canceledAt } = order;
  const part = tea && teaFields(order, tea, teller);
  const areDrinksOver = ['TRADE_CLOSED', 'CANCELED'].includes(part?.order_status ?? '');
  // An order that is cancelled before all of it was paid has no payment.
  const hasShare = gift + cash > 0 && (paidAt || !canceledAt);
  return {
    id: order.id,
    no: order.no,
    client: tea?.form.client ?? mall?.form.client,
    refund_status: 'NO_REFUND',
    cancelCountdown: world.orders.secondsToPay(order),
    is_takeaway: false,
    created_at: teller.localTime(order.createdAt),
    payment: amount(order.payment, order),
    button: [],
    spell_user_info: [],
    items: [],
    set_items: [],
    storeItems: [],
    activity: [],
    taxInfo: [],
    currency_type: currencyOf(order),
    trade_type: order.tradeType,
    // Also while the rest has yet to be paid through a channel.
    ...(hasShare && {
      trade_type: 'CENTER',
      packagePayment: { giftcard: amount(gift, order), ipaynow: amount(cash, order) },
    }),
    status: mallStatus(order, world),
    ...part,
    orderType: tea ? (mall ? 'M' : 'O') : 'S',
    // Once the drinks are done or refunded, the order shows the state of its parcel.
    ...(mall && areDrinksOver && { status: mallStatus(order, world) }),
    ...(mall && {
      refund_status: overallRefund(order, world),
      storeItems: mall.lines.map(({ good, skuId, quantity, picture }) => ({
        itemId: good.itemNo,
        sku_id: skuId,
        quantity,
        images: [{ url: goodPicture(teller, picture) }],
      })),
      orderLogisticsVO: parcelOf(order, world.clock.now()),
    }),
  };
}

/** An order on the page of its drinks, which shows their state and price alone. */
export const teaRecord = (order: Order, teller: Asker): Sent<OrderRecord> => ({
  ...orderRecord(order, teller),
  ...(order.tea && {
    status: overallState(teaState(order, teller.world.clock.now())),
    refund_status: teaRefund(order, teller.world),
    payment: amount(order.tea.bill.payment, order),
  }),
});

/** Courier and tracking number of the department store's parcel. */
export const shipmentOf = (orderId: number) => ({
  shippingCode: 'shunfeng' as const,
  shippingNo: `SF10${orderId}`,
});

/** Empty until the parcel has been sent. */
const parcelOf = (order: Order, now: number) =>
  ['GOODS_DELIVERY', 'ACCEPTANCE'].includes(mallState(order, now)) ? shipmentOf(order.id) : {};

/** The refund of each kind of goods. */
const goodsRefunds = (order: Order, { refunds }: World) =>
  order.mall?.lines.map((line) => refunds.of(order, line)) ?? [undefined];

/** State of several refunds of an order together. */
function together(order: Order, refunds: (Refund | undefined)[]): OrderRefund {
  if (isPaidBack(order) || refunds.every(isRefunded)) return 'REFUNDED';
  if (refunds.every((refund) => isRefunded(refund) || isUnderWay(refund))) return 'REFUNDING';
  return refunds.some(isRefunded) ? 'PARTIAL_REFUND' : 'NO_REFUND';
}

/** Refund state of an order with goods, for lists. */
function overallRefund(order: Order, world: World): OrderRefund {
  const { tea } = order;
  const goods = goodsRefunds(order, world);
  const all = tea ? [world.refunds.of(order), ...goods] : goods;
  const states = [together(order, all), together(order, goods)];
  return states.find((state) => state !== 'NO_REFUND') ?? world.refunds.stateOf(order);
}

/** Refund state of all goods, for the order's page. That shows the refund of each kind itself. */
function mallRefund(order: Order, world: World): OrderRefund {
  const all = together(order, goodsRefunds(order, world));
  return all === 'PARTIAL_REFUND' ? 'NO_REFUND' : all;
}

/** The app shows orders whose goods have arrived, or were all refunded, as completed. */
function mallStatus(order: Order, world: World): OrderStatus {
  const state = mallState(order, world.clock.now());
  const isDone = state === 'ACCEPTANCE' || mallRefund(order, world) === 'REFUNDED';
  return isDone ? 'TRADE_CLOSED' : state;
}

export function goodRecord(order: Order, line: MallLine, teller: Asker) {
  const { say, world } = teller;
  const { good, skuId, picture, price, quantity } = line;
  const variant = good.skus.find((sku) => sku.skuId === skuId)?.name ?? ['', '', '', ''];
  const refund = world.refunds.of(order, line);
  return {
    id: order.id * 100 + (order.mall?.lines.indexOf(line) ?? 0),
    itemNo: good.itemNo,
    skuId,
    itemName: say(wording(good.name)),
    itemAttribute: say(wording(variant)),
    thumbnail: goodPicture(teller, picture),
    itemCount: quantity,
    payFee: amount(price, { region: 'CN' }),
    originalPrice: amount(price, { region: 'CN' }),
    status: mallStatus(order, world),
    refund_status: refund?.state ?? 'NO_REFUND',
    refundOrderNo: refund?.no,
    refundBtnShow: world.refunds.isPossible(order, line),
  } satisfies Sent<MallOrderItem>;
}

/** The department store's part of an order, for the order's page. */
export function mallRecord(order: Order, teller: Asker): Sent<MallOrderRecord> | undefined {
  const { mall } = order;
  if (!mall) return undefined;
  const { say, world } = teller;
  const { address, bill, form } = mall;
  const now = world.clock.now();
  const status = mallStatus(order, world);
  const discounts = [
    { discountCode: offer.no, discountName: say(wording(offer.name)), fee: bill.offer },
    ...bill.coupons.map(({ no, name, off }) => ({
      discountCode: no,
      discountName: say(name),
      fee: off,
    })),
  ];
  return {
    no: order.no,
    status,
    refund_status: mallRefund(order, world),
    cancelCountdown: world.orders.secondsToPay(order),
    payment: amount(mall.payment, { region: 'CN' }),
    totalFee: amount(bill.goods, { region: 'CN' }),
    logisticsFee: amount(bill.shipping, { region: 'CN' }),
    orderMessage: form.remark,
    orderTime: teller.localTime(order.createdAt),
    activities: discounts
      .filter(({ fee }) => fee > 0)
      .map(({ fee, ...discount }) => ({
        ...discount,
        discountFee: amount(fee, { region: 'CN' }),
      })),
    orderItemDOList: mall.lines.map((line) => goodRecord(order, line, teller)),
    orderLogisticsVO: {
      consignee: address.name,
      consigneeMobile: address.phone,
      address: `${address.complete_address} ${address.description}`,
      ...parcelOf(order, now),
    },
  };
}
