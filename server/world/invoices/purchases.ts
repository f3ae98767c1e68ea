import { requestType } from '#/api/records/invoice';
import { type Wording, words } from '../../wording';
import type { Customer } from '../customers';
import type { CardPurchase } from '../giftCards/sales';
import { cardName, type Purchase as MembershipPurchase } from '../memberships';
import { say as wording } from '../menu/words';
import type { Order } from '../orders/order';
import { mallState, teaState } from '../orders/records';
import { day } from '../orders/timeline';
import { places } from '../shops/list';
import { sumOf } from '../sums';
import type { World } from '../world';
import { type Seller, sellerOf, trade } from './sellers';

export type Kind = (typeof requestType)[keyof typeof requestType];

interface Goods {
  name: Wording;
  quantity: number;
  /** Full address, or a path below the CDN's pictures. */
  picture?: string;
}

/** A purchase as it appears on an invoice. Amounts are in fen. */
export interface Purchase {
  kind: Kind;
  id: string;
  no: string;
  at: number;
  /** Name of the shop or of the card. */
  name: Wording;
  seller: Seller;
  /**
   * Without refunds, and without money from gift cards and wallets, which was invoiced when they
   * were bought or topped up.
   */
  amount: number;
  goods: Goods[];
  /** Whether the purchase is complete and no refund is under way. */
  isSettled: boolean;
}

/** Time after a purchase in which an invoice can be requested. */
const patience = 365 * day;

const drinks = words('现制饮品', '即製飲品', 'Freshly made drinks', 'ドリンク');
const giftCard = words(
  'Tessivo礼品卡',
  'Tessivo禮品卡',
  'Tessivo gift card',
  'Tessivoギフトカード',
);
const store = words('Zolvea百货', 'Zolvea百貨', 'Zolvea Store', 'Zolveaグッズ');

/** Splits what channels took for an order between its drinks and its goods. */
function sharesOf(world: World, order: Order) {
  const { refunds, orders } = world;
  const kept = orders.till.keptOf(order);
  const mallWorth =
    (order.mall?.payment ?? 0) -
    sumOf(order.mall?.lines ?? [], (line) => refunds.of(order, line)?.paid ?? 0);
  const teaWorth = (order.tea?.bill.payment ?? 0) - (refunds.of(order)?.paid ?? 0);
  const worth = teaWorth + mallWorth;
  const tea = worth ? Math.round((kept * teaWorth) / worth) : 0;
  return { tea, mall: kept - tea };
}

function drinksOf(world: World, order: Order): Purchase | undefined {
  const { tea, paidAt } = order;
  if (!tea || !paidAt || order.region !== 'CN') return undefined;
  const shop = places.find(({ id }) => id === tea.form.shop_id);
  const seller = shop && sellerOf(shop);
  if (!seller) return undefined;
  return {
    kind: requestType.teaOrder,
    id: String(order.id),
    no: order.no,
    at: order.createdAt,
    name: shop.name,
    seller,
    amount: sharesOf(world, order).tea,
    goods: tea.lines.map(({ quantity, pieces }) => ({
      name: drinks,
      quantity,
      picture: pieces[0]?.images[0]?.url,
    })),
    isSettled:
      teaState(order, world.clock.now()) === 'TRADE_CLOSED' && !world.refunds.isOpen(order),
  };
}

function goodsOf(world: World, order: Order): Purchase | undefined {
  const { mall, paidAt } = order;
  if (!mall || !paidAt) return undefined;
  const kept = mall.lines.filter((line) => world.refunds.of(order, line)?.paid === undefined);
  return {
    kind: requestType.mart,
    id: String(order.id),
    no: order.no,
    at: order.createdAt,
    name: store,
    seller: trade,
    amount: sharesOf(world, order).mall,
    goods: kept.map(({ good, picture, quantity }) => ({
      name: wording(good.name),
      picture: `goods/${picture}.png`,
      quantity,
    })),
    isSettled: mallState(order, world.clock.now()) === 'ACCEPTANCE' && !world.refunds.isOpen(order),
  };
}

const cardOf = ({ no, price, createdAt, refund }: CardPurchase): Purchase => ({
  kind: requestType.giftCard,
  id: no,
  no,
  at: createdAt,
  name: giftCard,
  seller: trade,
  amount: refund ? 0 : price,
  goods: [{ name: giftCard, quantity: 1 }],
  isSettled: true,
});

const membershipOf = ({ orderNo, price, at }: MembershipPurchase): Purchase => ({
  kind: requestType.memberCard,
  id: orderNo,
  no: orderNo,
  at,
  name: cardName,
  seller: trade,
  amount: price,
  goods: [{ name: cardName, quantity: 1 }],
  isSettled: true,
});

const isThere = (purchase: Purchase | undefined): purchase is Purchase => !!purchase;

/** A customer's purchases of one kind, newest first. With `nos`, only those with these numbers. */
export function purchasesOf(
  world: World,
  customer: Customer,
  kind: Kind,
  nos?: readonly string[],
): Purchase[] {
  const { orders, giftCardSales, memberships, platformOrders } = world;
  const isWanted = ({ no }: { no: string }) => !nos || nos.includes(no);
  // Includes orders that the customer has deleted from the lists.
  const all = () =>
    orders
      .everyones()
      .filter((order) => order.customer === customer && isWanted(order))
      .toReversed();
  switch (kind) {
    case requestType.teaOrder:
      return all()
        .map((order) => drinksOf(world, order))
        .filter(isThere);
    case requestType.mart:
      return all()
        .map((order) => goodsOf(world, order))
        .filter(isThere);
    case requestType.giftCard:
      return giftCardSales.boughtBy(customer).map(cardOf).filter(isWanted);
    case requestType.memberCard:
      return memberships.purchasesOf(customer).map(membershipOf).filter(isWanted);
    default:
      return platformOrders.of(customer).filter(isWanted);
  }
}

export const isTooOld = ({ at }: Purchase, now: number) => at < now - patience;
