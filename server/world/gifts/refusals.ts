/*
 * Makes the refusals that are thrown when a gift can't be shown, locked or exchanged, each with a
 * code and a text in four languages.
 */
import { Refusal } from '../../routes';
import { type Wording, words } from '../../wording';
import { refusals as orders } from '../orders/refusals';

/**
 * Returns a function, so every throw gets a new Refusal. Two reasons share the code 403, so only
 * their text tells them apart; the one for addresses borrows its wording from the orders.
 */
const because = (code: number, text: Wording) => () => new Refusal(code, text);

/** Reasons why a customer can't have a gift. The app has its own text for most codes. */
export const refusals = {
  soldOut: because(
    2001,
    words('礼品已兑完', '禮品已兌完', 'This gift has run out', 'この商品は品切れです'),
  ),
  limit: because(
    2002,
    words(
      '兑换次数已达上限',
      '兌換次數已達上限',
      "You've reached the limit for this gift",
      '交換回数の上限に達しています',
    ),
  ),
  failed: because(
    2003,
    words('兑换失败', '兌換失敗', "It couldn't be redeemed", '交換できませんでした'),
  ),
  short: because(2004, words('积分不足', '積分不足', 'Not enough points', 'ポイントが足りません')),
  frozen: because(
    2005,
    words('积分已冻结', '積分已凍結', 'Your points are on hold', 'ポイントが一時停止されています'),
  ),
  gone: because(
    2006,
    words('礼品已下架', '禮品已下架', 'This gift is gone', 'この商品は取り扱いを終了しました'),
  ),
  notTheirs: because(
    403,
    words(
      '您暂时不能兑换此礼品',
      '您暫時未能兌換此禮品',
      "You can't redeem this gift right now",
      '現在この商品とは交換できません',
    ),
  ),
  outOfReach: because(403, orders.outOfReach().wording),
};
