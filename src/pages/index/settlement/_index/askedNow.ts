import { fetchCurrentOrder } from '#/api/order';
import type { CombinedOrder } from '#/api/records/checkout';
import { isServerTimeKnown, serverTime } from '#/api/serverTime';
import { type AskedOrder, signOf } from '#/rules/checkout/askedOrder';
import { soon } from '#/utils/asyncUtil';

/** Data to find an order that is sent now, in case the response is lost. */
export async function askedNow(forms: CombinedOrder): Promise<AskedOrder> {
  const sign = signOf(forms);
  if (isServerTimeKnown()) return { sign, at: serverTime() };
  const orders = await soon(fetchCurrentOrder(), undefined);
  const before = orders?.code === 0 ? orders.data?.records.map(({ no }) => no) : undefined;
  return { sign, at: serverTime(), before };
}
