import type { PointsRecord } from '#/api/records/points';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { inYuan, together } from '#/lang/phrases';
import type { Texts } from '#/lang/texts';
import { memberTexts } from '#/texts/member';

/** The server's codes for what earned or spent points (`method`). */
const order = 1;
const mallReturn = 3;
const other = 4;
const memberDay = 6;
const refund = 10;
const mallExchange = 11;
const cardRefund = 12;
const cover = 17;

const spending = [refund, mallExchange, cardRefund, cover];
const ofOrders = [order, memberDay, refund];
/** No other movements lead anywhere. */
const withDetails = [...ofOrders, ...spending, mallReturn];

const labels: Record<number, keyof Texts<'member'>> = {
  2: 'my_points_label_activity',
  3: 'my_points_label_mall',
  5: 'my_points_label_upgrade',
  6: 'my_points_label_memberday',
  7: 'my_points_label_mission',
  9: 'my_points_label_points',
  11: 'my_points_label_mall_exchange',
  17: 'my_points_label_theme_exchange',
};

const storeClient = 6;

/** The server sends refunds and exchanges as positive numbers. */
export const pointsOf = ({ method, scoreChange }: PointsRecord) =>
  scoreChange && spending.includes(method) ? -Math.abs(scoreChange) : scoreChange;

export function labelOf(record: PointsRecord, texts: Texts<'member'>) {
  const { method, payment, description } = record;
  if (method === order) return together(texts.my_points_consume, inYuan(payment));
  if (method === refund || method === cardRefund)
    return together(memberTexts.refunded, inYuan(payment));
  if (method === other) return description;
  const label = labels[method];
  return label ? texts[label] : '';
}

export function placeOf({ method, shopName, client }: PointsRecord, texts: Texts<'member'>) {
  if (method === mallReturn || method === mallExchange) return texts.my_points_shopName_mall;
  if (method === other || !shopName) return '';
  return client === storeClient ? memberTexts.store : shopName;
}

/** Pages with details; each is opened on top of the one before. */
export function pagesOf({ method, client, orderNo, sourceType }: PointsRecord): string[] {
  const pages: string[] = [];
  if (!withDetails.includes(method)) return pages;
  if (ofOrders.includes(method) && orderNo) {
    if (client === 1) pages.push(url(routes.teaOrderDetail, { orderNo }));
    if (client === storeClient) pages.push(url(routes.mallOrderDetail, { orderNo }));
  }
  if (sourceType.includes('MemberCardRecord')) pages.push(routes.purchaseCardRecord);
  else if (method === mallExchange || method === mallReturn) pages.push(routes.myExchange);
  else if (method === cover) pages.push(routes.themeManagement);
  return pages;
}
