import { type CourierCode, logisticsCompany } from '#/api/records/logistics';
import { getLang } from '#/store/orderConstants';

export const courierCodes = Object.keys(logisticsCompany) as CourierCode[];

/** As customers know it; empty for one that nobody knows. */
export function courierName(code: string | undefined): string {
  const known = courierCodes.find((courier) => courier === code);
  return known ? (getLang('logistics')[`logistics_${known}`] ?? logisticsCompany[known]) : '';
}
