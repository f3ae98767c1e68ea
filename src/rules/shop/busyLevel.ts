import type { ShopRecord } from '#/api/records/shop';
import { LangStore } from '#/lang/langStore';
import { together } from '#/lang/phrases';
import { menuTexts } from '#/texts/menu';
import { ShopState } from './shopState';

const { Busy, BusySupportPreMade } = ShopState;

/** Number of cups in preparation at which a shop without its own limit is full. */
const usualLimit = 132;
const leastShown = 10;

const calm = '#A5D785';
const lively = '#F8DC8A';
const full = '#F18787';

/** How busy a shop is, in percent; above 100 if it exceeds its limit. */
export function busyPercent(shop: ShopRecord, state: ShopState) {
  if (state === Busy || state === BusySupportPreMade) return 90;
  const { busy_max_cup_status, busy_max_cup_limit = 0, making_cups_count = 0 } = shop;
  // Adds 10% to the shop's own limit. Multiplying by 1.1 would round some halves down.
  const own = busy_max_cup_status ? Math.round((busy_max_cup_limit * 11) / 10) : 0;
  return Math.max(leastShown, Math.round((making_cups_count / (own || usualLimit)) * 100));
}

export function busyColor(percent: number, state: ShopState) {
  if (state === BusySupportPreMade) return lively;
  if (state === Busy || percent > 90) return full;
  return percent > 50 ? lively : calm;
}

/** "3单/12杯制作中". Shows at least one cup, because the bar is never empty either. */
export function busyText({ making_order_count = 0, making_cups_count = 0 }: ShopRecord) {
  const orders = Math.max(1, making_order_count);
  const cups = Math.max(1, making_cups_count);
  const { store_make_count_unit, store_make_count_cup } = LangStore.getLang('', 'index');
  const { take_status_making } = LangStore.getLang('', 'code');
  return (
    LangStore.template(menuTexts.making, { orders, cups }) ||
    together(orders, store_make_count_unit, '/', cups, store_make_count_cup, take_status_making)
  );
}
