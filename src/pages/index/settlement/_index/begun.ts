import { GetRoutePassParamSingleton, handed } from '#/adapter/routePassParams';
import { tabMemory } from '#/platform/tabMemory';
import type { CheckoutChoices } from '#/rules/checkout/records';
import { stores } from '#/store/registry';
import { like } from '#/utils/shape';

/** What the customer has chosen at a checkout. It survives a reload. */
export interface Begun extends CheckoutChoices {
  /** Key of the page's frame, which differs each time a checkout is opened. */
  page: string;
  /** Whether coupons are being chosen for the drinks or for the department store's goods. */
  couponsFor: 'tea' | 'mall';
}

const key = 'checkout';
const choices: Parameters<typeof like<CheckoutChoices>>[0] = {
  mode: 'store',
  remark: '',
  mallRemark: '',
  slot: { date: '', timeValue: '', timeId: '' },
  coupons: { tea: [{ name: '' }], mall: [{ name: '' }] },
};
const sound = like<Begun>({ ...choices, page: '', couponsFor: 'tea' });
const soundChoices = like<CheckoutChoices>(choices);

/** What was chosen at this checkout before a reload, or for the unpaid order that it returns to. */
export function begunAt(page: string): Begun | undefined {
  const begun = tabMemory.read(key, sound);
  if (begun?.page === page) return begun;
  const earlier = handed('checkoutChoices', soundChoices);
  GetRoutePassParamSingleton().checkoutChoices = null;
  return earlier && { ...earlier, page, couponsFor: 'tea' };
}

export const keepBegun = (begun: Begun | null) => tabMemory.write(key, begun);

stores.user.onCustomerChange(() => keepBegun(null));
