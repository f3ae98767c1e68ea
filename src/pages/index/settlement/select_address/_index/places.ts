import type { AppEventPayloads } from '#/adapter/appEvents';
import type { AddressComponent, MapPlace } from '#/api/records/place';
import type { Position } from '#/platform/mapProps';

export interface PlaceEntry {
  id: string;
  name: string;
  address: string;
  /** "longitude,latitude" */
  location: string;
  citycode?: string;
  country?: string;
  city?: string;
  province?: string;
  adcode?: string;
}

export const currentId = '9999999';

export const defaultPoint: Position = { latitude: 22.519455, longitude: 113.941844 };

const isLatin = (part: string) => /^[\0-\u024f]+$/.test(part);

const gapBetween = (before: string, after: string) =>
  isLatin(before.slice(-1) + after.charAt(0)) ? ' ' : '';

/**
 * Joins the parts of an address, passed from the widest to the narrowest. The order is reversed in
 * Latin letters. A city with the same name as its province is written only once.
 */
export function joinAddress(...parts: string[]): string {
  const named = parts.filter(Boolean);
  // House numbers may begin the name of their street: 1号路1号.
  const own = named.filter(
    (part, index) => /^\d/.test(part) || !named[index - 1]?.startsWith(part),
  );
  if (!own.length) return '';
  if (!own.every(isLatin))
    return own.reduce((wider, part) => wider + gapBetween(wider, part) + part);
  // No comma between a house number and its street.
  const commaBehind = (part: string) => (/^\d+\w?$/.test(part) ? '' : ',');
  return own.reduce((wider, part) => `${part}${commaBehind(part)} ${wider}`);
}

export const regionOf = ({ citycode, country, city, province, adcode }: AddressComponent) => ({
  citycode,
  country: country || '中国',
  city,
  province,
  adcode,
});

export const entriesOf = (places: MapPlace[], component: AddressComponent): PlaceEntry[] =>
  places.map(({ id, name, address, location }) => ({
    ...regionOf(component),
    id,
    name,
    address: joinAddress(component.province, component.city, component.district, address),
    location,
  }));

/** Returns 0, 0 for a place without a location. */
export function positionOf({ location }: Pick<PlaceEntry, 'location'>): Position {
  const [longitude = 0, latitude = 0] = location
    .split(',')
    .map((part) => Number.parseFloat(part) || 0);
  return { latitude, longitude };
}

export const resultOf = (entry: PlaceEntry): AppEventPayloads['rnSelectAddress'][0] => {
  const { name, city = '', province, adcode, address, citycode, country } = entry;
  return { name, city, province, adcode, address, citycode, country, ...positionOf(entry) };
};
