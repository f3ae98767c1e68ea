import { type CourierCode, logisticsCompany } from '#/texts/couriers';

export const courierCodes = Object.keys(logisticsCompany) as CourierCode[];

/** As customers know it; empty for one that nobody knows. */
export function courierName(code: string | undefined): string {
  const known = courierCodes.find((courier) => courier === code);
  return known ? logisticsCompany[known] : '';
}
