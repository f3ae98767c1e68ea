import type { ShopRecord } from '#/api/records/shop';

interface Combo {
  appointable?: boolean;
  /** When it can be ordered for later: 1 always, 2 during pickup hours, others outside them. */
  appointment_type?: number;
  on_sale_time?: boolean;
  /** Format "YYYY-MM-DD HH:mm:ss". */
  current_time?: string;
}

export interface ComboShop {
  shopClosedAndSupportAppoint: boolean;
  shopIsInService: boolean;
  shop: Partial<Pick<ShopRecord, 'id' | 'currency' | 'appointable' | 'business_time_list'>>;
}

export function canBookCombo(
  { appointable, appointment_type = 1, on_sale_time, current_time = '' }: Combo,
  { shopClosedAndSupportAppoint, shopIsInService, shop }: ComboShop,
): boolean {
  const isOffered =
    !!appointable &&
    (shopClosedAndSupportAppoint || (!on_sale_time && !!shop.appointable && shopIsInService));
  if (!isOffered || appointment_type === 1) return isOffered;
  const pickup = shop.business_time_list?.find((times) => times?.type === 1);
  const [, time] = current_time.split(' ');
  if (!pickup || !time) return false;
  const { openAt, closeAt } = pickup;
  const [hasOpened, isBeforeEnd] = [`${openAt}:00` <= time, time <= `${closeAt}:00`];
  const closesAfterMidnight = !!closeAt && closeAt <= openAt;
  const isOpen = closesAfterMidnight ? hasOpened || isBeforeEnd : hasOpened && isBeforeEnd;
  return isOpen === (appointment_type === 2);
}

/** Whether it can be ordered, for now or for later. A closed shop only takes orders for later. */
export const canOrderCombo = (combo: Combo, shop: ComboShop) =>
  canBookCombo(combo, shop) || (!!combo.on_sale_time && !shop.shopClosedAndSupportAppoint);
