import type { AppEventPayloads } from '#/adapter/appEvents';
import type { AddressComponent, MapPlace, MapText } from '#/api/records/place';
import type { Position } from '#/platform/mapProps';

/** A place that the customer can pick. */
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

export const textOf = (value: MapText | undefined) => (typeof value === 'string' ? value : '');

const isLatin = (letter = '') => /[\w#,.]/.test(letter);

/**
 * The parts of an address from the widest to the narrowest. Cities that are provinces are named once, and
 * words in Latin letters don't run into each other.
 */
export function joinAddress(...parts: (MapText | undefined)[]): string {
  let joined = '';
  let last = '';
  for (const part of parts.map(textOf)) {
    if (!part || last.startsWith(part)) continue;
    joined += isLatin(joined.at(-1)) && isLatin(part[0]) ? ` ${part}` : part;
    last = part;
  }
  return joined;
}

/** What every place of an answer shares. */
export const regionOf = (component: AddressComponent) => ({
  citycode: textOf(component.citycode),
  country: textOf(component.country) || '中国',
  city: textOf(component.city),
  province: textOf(component.province),
  adcode: textOf(component.adcode),
});

export const entriesOf = (places: MapPlace[], component: AddressComponent): PlaceEntry[] =>
  places.map(({ id = '', name = '', address, location }) => ({
    ...regionOf(component),
    id,
    name,
    address: joinAddress(component.province, component.city, component.district, address),
    location: textOf(location),
  }));

/** Of a place without a location nothing is known but its name: it counts as 0, 0. */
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
