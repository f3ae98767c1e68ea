import { type CourierCode, logisticsCompany } from '#/texts/couriers';

export const courierCodes = Object.keys(logisticsCompany) as CourierCode[];

/** Name of a courier as customers know it; empty for unknown codes. */
export function courierName(code: string | undefined): string {
  const known = courierCodes.find((courier) => courier === code);
  return known ? logisticsCompany[known] : '';
}
