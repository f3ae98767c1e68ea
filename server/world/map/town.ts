import type { Wording } from '../../wording';
import { words } from '../../wording';
import { type Place as Shop, places as shops } from '../shops/list';
import { type CityName, cities, cityAt } from '../shops/places';
import { greens, isGreen, isWet } from './land';
import { buildingAt, houseNumber, streetName } from './names';
import { chance, distance, type Globe, type Point, toGlobe, toPlane } from './plane';
import {
  type Axis,
  crossingAt,
  gap,
  lane,
  lineBefore,
  onStreet,
  placeOfLine,
  rankOf,
  toGrid,
} from './streets';

/** Blocks after which a street's name changes. */
const named = 24;

/** A building, shop, park or hill that has a name and an address. */
export interface Sight {
  id: string;
  name: Wording;
  type: string;
  color: string;
  at: Point;
  address: Wording;
}

export const regionAt = (point: Point) => {
  const { latitude, longitude } = toGlobe(point);
  return cityAt(`${longitude},${latitude}`);
};

const onPlane = ({ at: [latitude, longitude] }: Shop) => toPlane({ latitude, longitude });

/** Reads the street's name from a shop's address. */
function streetOf({ address }: Shop) {
  const native = address['zh-CN'].match(/^([^\d]+?)\s*\d/)?.[1];
  const english = address['en-US'].match(/\d ([A-Z][^,]*)$/)?.[1];
  return native && english && { native, english };
}

/** The nearest line before a position that is a named street, not a lane. */
function streetLine(axis: Axis, at: number) {
  let line = lineBefore(axis, at);
  while (rankOf(line) === lane) line -= 1;
  return line;
}

const stretchOf = (axis: Axis, line: number, across: number) =>
  `${axis}:${line}:${Math.floor(across / named)}`;

/** Names of the streets that have a shop, taken from its address. */
const known = new Map<string, Wording>();
for (const shop of shops) {
  const street = streetOf(shop);
  if (!street) continue;
  const { axis, line, across } = nearestStreet(toGrid(onPlane(shop)));
  const key = stretchOf(axis, line, across);
  const { native, english } = street;
  if (!known.has(key)) {
    const isLatin = shop.city === 'singapore';
    known.set(key, words(native, native, english, isLatin ? english : native));
  }
}

export function nameOfStreet(axis: Axis, line: number, across: number): Wording | undefined {
  const stretch = Math.floor(across / named);
  const name = known.get(stretchOf(axis, line, across));
  if (name) return name;
  const region = regionAt(onStreet(axis, line, (stretch + 0.5) * named))?.region;
  return region && streetName(region, rankOf(line) < 2, axis, Math.floor(line / 2), stretch);
}

/** The street that a point's address names, and the position along it. */
function nearestStreet({ x, y }: Point) {
  const [north, east] = [streetLine(0, x), streetLine(1, y)];
  return x - placeOfLine(0, north) < y - placeOfLine(1, east)
    ? { axis: 0 as const, line: north, across: lineBefore(1, y), from: x, along: y }
    : { axis: 1 as const, line: east, across: lineBefore(0, x), from: y, along: x };
}

/** Width of a plot in metres. Each has its own house number. */
const front = 15;

/** Street and house number of a point. Houses in the second row have the even numbers. */
function streetAt(point: Point) {
  const { axis, line, across, from, along } = nearestStreet(toGrid(point));
  const street = nameOfStreet(axis, line, across);
  const length = named * gap;
  const house = Math.floor((along - Math.floor(along / length) * length) / front);
  const number = 2 * house + (lineBefore(axis, from) === line ? 1 : 2);
  return street && { street, number: houseNumber(String(number)) };
}

const nowhere = words('', '', '', '');

/** The house number follows the street in Chinese and Japanese. */
function addressOf(point: Point): Wording {
  const address = streetAt(point);
  if (!address) return nowhere;
  const { street, number } = address;
  return words(
    street['zh-CN'] + number['zh-CN'],
    street['zh-HK'] + number['zh-HK'],
    `${number['en-US']} ${street['en-US']}`,
    /[a-z]/i.test(street['ja-JP'])
      ? `${number['ja-JP']} ${street['ja-JP']}`
      : street['ja-JP'] + number['ja-JP'],
  );
}

const shopBlocks = new Set(
  shops.map((shop) => {
    const { x, y } = toGrid(onPlane(shop));
    return `${lineBefore(0, x)}:${lineBefore(1, y)}`;
  }),
);

/** Whether a block belongs to a small park of four blocks. */
export function isPark(column: number, row: number): boolean {
  const [x, y] = [Math.floor(column / 2), Math.floor(row / 2)];
  if (chance(x, y, 31) > 0.07) return false;
  return ![0, 1].some((right) =>
    [0, 1].some((down) => shopBlocks.has(`${x * 2 + right}:${y * 2 + down}`)),
  );
}

/** The building in a block. Parks, woods and water have none. */
export function sightIn(column: number, row: number): Sight | undefined {
  const at = crossingAt(column + 0.5, row + 0.5);
  const region = regionAt(at)?.region;
  if (!region || isPark(column, row) || isWet(at) || isGreen(at)) return undefined;
  const id = `B${column}.${row}`;
  return { ...buildingAt(region, column, row), id, at, address: addressOf(at) };
}

const greenSight = ({ name, centre }: (typeof greens)[number], index: number): Sight => ({
  id: `P${index}`,
  name,
  type: '风景名胜;公园广场;公园',
  color: '#5E9C5A',
  at: centre,
  address: addressOf(centre),
});

const shopSight = (shop: Shop): Sight => ({
  id: `S${shop.id}`,
  name: Object.fromEntries(
    Object.entries(shop.name).map(([language, name]) => [
      language,
      language === 'en-US' ? `Zolvea ${name}` : `Zolvea${name}`,
    ]),
  ) as Wording,
  type: '餐饮服务;冷饮店;冷饮店',
  color: '#DBA871',
  at: onPlane(shop),
  address: shop.address,
});

const famous = [...shops.map(shopSight), ...greens.map(greenSight)];

/** Finds all sights within some blocks of a point, nearest first. */
export function sightsAround(point: Point, blocks: number): Sight[] {
  const { x, y } = toGrid(point);
  const [column, row] = [lineBefore(0, x), lineBefore(1, y)];
  const steps = Array.from({ length: 2 * blocks + 1 }, (_, index) => index - blocks);
  const reach = blocks * gap;
  const near = famous.filter(({ at }) => distance(at, point) < reach);
  const buildings = steps.flatMap((right) =>
    steps.flatMap((down) => sightIn(column + right, row + down) ?? []),
  );
  return [...near, ...buildings].sort((a, b) => distance(a.at, point) - distance(b.at, point));
}

/** The address of a point, for the map service. Undefined outside the cities. */
export function addressAt(globe: Globe) {
  const point = toPlane(globe);
  const city = regionAt(point);
  if (!city) return undefined;
  const fromHere = (shop: Shop) => distance(onPlane(shop), point);
  const [nearest] = shops
    .filter((shop) => cities[shop.city] === city)
    .sort((a, b) => fromHere(a) - fromHere(b));
  const district = nearest?.district ?? 0;
  return { city, district, street: streetAt(point) };
}

const searched = new Map<CityName, Sight[]>();

/** What a search finds in a city: well-known places, and the buildings around its shops. */
export function sightsOf(name: CityName): Sight[] {
  const found = searched.get(name);
  if (found) return found;
  const here = famous.filter(({ at }) => regionAt(at) === cities[name]);
  const around = shops
    .filter(({ city }) => city === name)
    .flatMap((shop) => sightsAround(onPlane(shop), 6));
  const all = new Map([...here, ...around].map((sight) => [sight.id, sight]));
  searched.set(name, [...all.values()]);
  return [...all.values()];
}
