import type { PickupDay, PickupQuery } from '#/api/records/checkout';
import { regions, type Shop } from './places';

const minute = 60_000;
const day = 1440 * minute;
const daysAhead = 3;
/** Minutes between two slots. The first slot is at least as far ahead. */
const step = 30;
/** Milliseconds before its time at which a slot closes. */
export const slotNotice = step * minute;

const minutesOf = (time: string) => {
  const [hours = 0, minutes = 0] = time.split(':').map(Number);
  return hours * 60 + minutes;
};
const timeOf = (minutes: number) => new Date(minutes * minute).toISOString().slice(11, 16);

/** Times of a day at which the shop is open. After midnight it may still be open since the day before. */
function timesWithin(opens: number, closes: number) {
  const minutes = closes > opens ? closes - opens : closes - opens + day / minute;
  return Array.from({ length: Math.floor(minutes / step) }, (_, index) =>
    timeOf(opens + index * step),
  ).sort();
}

type SoldSet = PickupQuery['comboMealBusniessTime'][number];

const isSold = ({ limitDays, startTime, endTime }: SoldSet, weekday: number, time: string) =>
  (!limitDays?.length || limitDays.includes(weekday)) &&
  (!startTime || startTime <= time) &&
  (!endTime || time <= endTime);

/** Times for pickup or delivery on the next days, within the shop's hours and those of the sets. */
export function slotsOf(
  { appointable, business_time_list, delivery_fee, region_code }: Shop,
  { takeType, comboMealBusniessTime: sets = [] }: PickupQuery,
  now: number,
  bookableOn: (day: string) => PickupDay['inventoryVos'],
): PickupDay[] {
  const hours = business_time_list.find((times) => times?.type === takeType);
  if (!appointable || !hours) return [];
  const times = timesWithin(minutesOf(hours.openAt), minutesOf(hours.closeAt));
  // The shop's local time, read as UTC.
  const local = now + regions[region_code].hoursFromUtc * 60 * minute;
  return Array.from({ length: daysAhead }, (_, ahead) => {
    const midnight = local - (local % day) + ahead * day;
    const date = new Date(midnight);
    const appointmentDay = date.toISOString().slice(0, 10);
    const isAhead = (time: string) => midnight + (minutesOf(time) - step) * minute >= local;
    return {
      appointmentDay,
      timeDetailVos: times.filter(isAhead).map((timeValue) => ({
        timeValue,
        orderFlag: sets.every((set) => isSold(set, date.getUTCDay() || 7, timeValue)),
        ...(takeType === 2 && { deliverFee: Number(delivery_fee) }),
      })),
      inventoryVos: bookableOn(appointmentDay),
    };
  });
}
