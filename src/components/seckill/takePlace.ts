import { askAgainIfBusy, asksForLogin, isBusy } from '#/api/client';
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
import { recordOf } from '#/utils/shape';

/** What became of the wish to take part in a flash sale. */
export interface Outcome {
  /** What the customer reads. Where there is a link too, they read it for `readingTime` before it leads on. */
  says?: string;
  /** To their place in the queue, or to what they have won already. */
  link?: string;
  /** Of the answer. Where that asks for a login, there is nothing else. */
  code?: number | string;
}

/** Milliseconds. */
export const readingTime = 2000;

const placeIn = recordOf<SeckillPartInReply>({ secKillToken: '', traceId: '', skuId: '', msg: '' });

/**
 * Whether one of the customer's orders is for the same, and waits for its turn or its payment; undefined: nobody knows.
 */
async function isInLine({ activityNo, skuId }: SeckillPartInRequest) {
  const { data } = await askAgainIfBusy(() => getSeckillOrderList({ orderType: ORDER_TYPE.ALL }));
  const { LINE_UP, WAIT_PAY } = SeckillOrderStatus;
  return data?.secKillOrderVoList?.some(
    (order) =>
      order.activityNo === activityNo &&
      order.skuId === String(skuId) &&
      (order.orderClientType === LINE_UP || order.orderClientType === WAIT_PAY),
  );
}

/**
 * Asks for a place in the queue of a flash sale. It is asked for once: each question may take a place. Where the answer
 * was lost, the customer's orders tell whether there is one; where they can't be read, they open all the same.
 */
export async function takePlace(order: SeckillPartInRequest): Promise<Outcome> {
  const answer = await getSeckillLineUpCheck(order);
  const { code } = answer;
  if (asksForLogin(code)) return { code };
  const place = code === 0 ? placeIn(answer.data) : undefined;
  if (place) return { code, ...outcomeOf(place, order) };
  if (isBusy(code) && (await isInLine(order)) !== false) {
    const { activityNo } = order;
    return { code, link: url(routes.seckillHome, { tabType: 'orders', tabIndex: 0, activityNo }) };
  }
  return { code, says: reasonOf(answer) ?? LangStore.getLang('').common_error };
}

function outcomeOf(
  place: SeckillPartInReply,
  { activityNo, productType }: SeckillPartInRequest,
): Outcome {
  const { secKillToken, traceId, skuId, lintUpWaitTime, msg } = place;
  const result = String(place.isPartIn);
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
  return { says: msg || reasons[result] || seckillTexts.failed };
}
