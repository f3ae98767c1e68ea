import type { PickupDay } from '../../../src/api/records/checkout';
import type { ShopRecord } from '../../../src/api/records/shop';

const days = 3;
const step = 30;
const two = (value: number) => String(value).padStart(2, '0');
const minutesOf = (time: string) => {
  const [hours = 0, minutes = 0] = time.split(':').map(Number);
  return hours * 60 + minutes;
};

const dateOf = (time: Date) =>
  `${time.getFullYear()}-${two(time.getMonth() + 1)}-${two(time.getDate())}`;

/** When an order can be picked up, or delivered: from half an hour from now on, while the shop is open. */
export function slotsOf(
  { business_time_list, delivery_fee }: ShopRecord,
  takeType: 1 | 2,
  now: number,
): PickupDay[] {
  const hours = business_time_list.find(({ type }) => type === takeType) ?? business_time_list[0];
  if (!hours) return [];
  const [opens, closes] = [minutesOf(hours.openAt), minutesOf(hours.closeAt)];
  const earliest = new Date(now + step * 60_000);
  const today = earliest.getHours() * 60 + earliest.getMinutes();
  return Array.from({ length: days }, (_, day) => ({
    appointmentDay: dateOf(new Date(now + day * 86_400_000)),
    timeDetailVos: Array.from({ length: Math.floor((closes - opens) / step) }, (__, index) => {
      const time = opens + index * step;
      return {
        timeValue: `${two(Math.floor(time / 60))}:${two(time % 60)}`,
        orderFlag: day > 0 || time >= today,
        ...(takeType === 2 && { deliverFee: Number(delivery_fee) }),
      };
    }),
    inventoryVos: [],
  }));
}
