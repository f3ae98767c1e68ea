import type { PickupDay, PickupQuery } from '#/api/records/checkout';
import type { ShopRecord } from '#/api/records/shop';
import { regions } from './places';

const minute = 60_000;
const day = 1440 * minute;
const daysAhead = 3;
/** Minutes between two slots, and before the first. */
const step = 30;
/** So long before its time a slot closes. */
export const slotNotice = step * minute;

const minutesOf = (time: string) => {
  const [hours = 0, minutes = 0] = time.split(':').map(Number);
  return hours * 60 + minutes;
};
const timeOf = (minutes: number) => new Date(minutes * minute).toISOString().slice(11, 16);

type SoldSet = PickupQuery['comboMealBusniessTime'][number];

const isSold = ({ limitDays, startTime, endTime }: SoldSet, weekday: number, time: string) =>
  (!limitDays?.length || limitDays.includes(weekday)) &&
  (!startTime || startTime <= time) &&
  (!endTime || time <= endTime);

/** When an order can be fetched or delivered: while the shop is open and sells all its sets. */
export function slotsOf(
  { appointable, business_time_list, delivery_fee, region_code }: ShopRecord,
  { takeType, comboMealBusniessTime: sets = [] }: PickupQuery,
  now: number,
  bookableOn: (day: string) => PickupDay['inventoryVos'],
): PickupDay[] {
  const hours = business_time_list.find((times) => times?.type === takeType);
  if (!appointable || !hours) return [];
  const [opens, closes] = [minutesOf(hours.openAt), minutesOf(hours.closeAt)];
  const times = Array.from({ length: Math.floor((closes - opens) / step) }, (_, index) =>
    timeOf(opens + index * step),
  );
  // What the shop's own clock shows, read as UTC.
  const local = now + regions[region_code].hoursFromUtc * 60 * minute;
  return Array.from({ length: daysAhead }, (_, ahead) => {
    const midnight = local - (local % day) + ahead * day;
    const date = new Date(midnight);
    const appointmentDay = date.toISOString().slice(0, 10);
    const isAhead = (time: string) => midnight + (minutesOf(time) - step) * minute >= local;
    return {
      appointmentDay,
      // The last one stays, so that the day does.
      timeDetailVos: times
        .filter((time) => isAhead(time) || time === times.at(-1))
        .map((timeValue) => ({
          timeValue,
          orderFlag:
            isAhead(timeValue) &&
            sets.every((set) => isSold(set, date.getUTCDay() || 7, timeValue)),
          ...(takeType === 2 && { deliverFee: Number(delivery_fee) }),
        })),
      inventoryVos: bookableOn(appointmentDay),
    };
  });
}
