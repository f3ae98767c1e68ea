import { askAgainIfBusy, asksForLogin, isBusy, isTurnedAway } from '#/api/client';
import {
  ORDER_TYPE,
  SeckillOrderStatus,
  type SeckillPartInReply,
  type SeckillPartInRequest,
  SeckillProductType,
} from '#/api/records/seckill';
import { getSeckillLineUpCheck, getSeckillOrderList } from '#/api/seckill';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { reasonOf } from '#/kit/reason';
import { LangStore } from '#/lang/langStore';
import { seckillTexts } from '#/texts/seckill';

/** The result of trying to take part in a flash sale. */
export interface PlaceResult {
  /** Message for the customer. If there is a `link` too, it opens after `readingTime`. */
  says?: string;
  /** The place in the queue, or an order that waits for payment. */
  link?: string;
  /** Code of the response. If it asks for a login, nothing else is set. */
  code?: number | string;
  /** The price or the stock has probably changed. */
  isOutdated?: boolean;
}

/** Milliseconds that a message stays before its link opens. */
export const readingTime = 2000;

/**
 * Whether the customer already has an order for this item that is queued or unpaid. Undefined if
 * unknown.
 */
async function isInLine({ activityNo, skuId }: SeckillPartInRequest) {
  const ask = () => getSeckillOrderList({ orderType: ORDER_TYPE.ALL });
  const { code, data } = await askAgainIfBusy(ask);
  if (code !== 0) return undefined;
  const { LINE_UP, WAIT_PAY } = SeckillOrderStatus;
  return data?.secKillOrderVoList.some(
    (order) =>
      order.activityNo === activityNo &&
      order.skuId === String(skuId) &&
      (order.orderClientType === LINE_UP || order.orderClientType === WAIT_PAY),
  );
}

/**
 * Requests a place in the queue of a flash sale. The request is never repeated, since each may take
 * a place. If the response is lost or unreadable, the customer's orders show whether there is one.
 * If they can't be loaded either, their page opens anyway.
 */
export async function takePlace(order: SeckillPartInRequest): Promise<PlaceResult> {
  const answer = await getSeckillLineUpCheck(order);
  const { code, data } = answer;
  if (asksForLogin(code)) return { code };
  if (code === 0 && data) return { code, ...outcomeOf(data, order) };
  if (isTurnedAway(code)) return { code, says: seckillTexts.crowded, isOutdated: false };
  if (isBusy(code) && (await isInLine(order)) !== false) {
    const { activityNo } = order;
    return { code, link: url(routes.seckillHome, { tabType: 'orders', tabIndex: 0, activityNo }) };
  }
  const says = reasonOf(answer) ?? LangStore.getLang('').common_error;
  return { code, says, isOutdated: !isBusy(code) };
}

function outcomeOf(
  place: SeckillPartInReply,
  { activityNo, productType }: SeckillPartInRequest,
): PlaceResult {
  const { isPartIn: result, secKillToken, traceId, skuId, lintUpWaitTime, msg } = place;
  const isInQueue = result === '0' || result === '4';
  if (isInQueue && secKillToken && traceId && skuId) {
    const wish = { skuNo: skuId, activityNo, productType, lintUpWaitTime };
    return { link: url(routes.seckillLineUp, { secKillToken, traceId, ...wish }) };
  }
  if (result === '3') {
    const unpaid = { tabType: 'orders', tabIndex: 2, payWait: true, activityNo };
    return { says: msg || seckillTexts.won, link: url(routes.seckillHome, unpaid) };
  }
  const isCard = productType === SeckillProductType.giftCard;
  const reasons: Record<string, string | undefined> = {
    1: seckillTexts.crowded,
    2: isCard ? seckillTexts.cardsLimitReached : seckillTexts.goodsLimitReached,
  };
  const reason = reasons[result];
  return { says: msg || reason || seckillTexts.failed, isOutdated: !reason };
}
