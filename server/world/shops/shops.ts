import type { Country } from '#/api/records/area';
import type { ShopRecord } from '#/api/records/shop';
import { ShopState } from '#/rules/shop/shopState';
import type { Wording } from '../../wording';
import { words } from '../../wording';
import { type Customer, deliveryShare } from '../customers';
import type { Subjects } from '../world';
import { flagsOf, type Place, places } from './list';
import {
  type CityName,
  cities,
  cityAt,
  countries,
  districtCode,
  metresBetween,
  placeOf,
  regions,
  type Shop,
} from './places';

export interface Viewer {
  say: (wording: Wording) => string;
  customer?: Customer;
  /** Written as "longitude,latitude". */
  location?: string;
}

const servesNow = ({ is_enable, is_open, is_actived }: ShopRecord) =>
  is_enable && is_open && is_actived;

type Test = (shop: ShopRecord) => boolean;

/** Ranks of shops for a delivery, best first. A shop that passes no test doesn't deliver. */
const deliverers: Test[] = [
  (shop) => servesNow(shop) && shop.takeaway_status === 1 && !shop.only_takeaway,
  (shop) => shop.is_busy && shop.is_support_premade,
  (shop) => shop.is_busy,
  (shop) => servesNow(shop) && shop.takeaway_status === 1,
  (shop) => !shop.is_actived && shop.appointable,
];

/** Customers may mistake a shop for another one that is less than this many metres away. */
const nextDoor = 300;

const everyDay = { openAt: '09:30', closeAt: '22:30' };
const label = (id: number, name: Wording, color: string) => ({ id, name, color });
const labels = [
  label(1, words('会员日', '會員日', 'Member day', '会員デー'), '#DBA871'),
  label(2, words('新品首发', '新品首發', 'New drinks first', '新作先行'), '#5AA540'),
  label(3, words('有座位', '設有座位', 'Seats', '席あり'), '#5D7FA8'),
];
const opensSoon = words('本月开业', '本月開業', 'Opens this month', '今月オープン');

const byDistance = (a: ShopRecord, b: ShopRecord) => (a.distance ?? 0) - (b.distance ?? 0);

/** Whether the shop delivers to the location from which `distance` was measured. */
export const isInReach = ({ support_takeaway, distance = 0, delivery_distance }: ShopRecord) =>
  support_takeaway && distance <= Number(delivery_distance) * 1000;

class Shops {
  private changes = new Map<number, Partial<ShopRecord>>();
  private stars = new WeakMap<Customer, Set<number>>();
  private regulars = new WeakMap<Customer, Set<number>>();

  /** Ids of the shops that announce that they close soon. */
  readonly closingSoon = new Set<number>();

  change(id: number, change: Partial<ShopRecord>) {
    this.changes.set(id, { ...this.changes.get(id), ...change });
  }

  setState(id: number, state: ShopState) {
    this.change(id, flagsOf[state]);
  }

  star(customer: Customer, id: number, isStarred: boolean) {
    const stars = this.stars.get(customer) ?? new Set();
    if (isStarred) stars.add(id);
    else stars.delete(id);
    this.stars.set(customer, stars);
  }

  /** Marks the shop as one where the customer often orders. */
  makeRegular(customer: Customer, id: number) {
    this.regulars.set(customer, (this.regulars.get(customer) ?? new Set()).add(id));
  }

  find(id: number | string | undefined, viewer: Viewer): Shop | undefined {
    const place = places.find((other) => other.id === Number(id));
    return place && this.record(place, viewer);
  }

  /** All shops, nearest first. */
  all(viewer: Viewer): Shop[] {
    return places.map((place) => this.record(place, viewer)).sort(byDistance);
  }

  /** The nearest shop in the customer's city, if possible an open one. */
  closest(viewer: Viewer) {
    const near = this.all(viewer).filter((shop) => shop.is_enable && shop.is_current_city);
    return near.find(servesNow) ?? near[0];
  }

  /** Up to three shops where a group order can be picked up. The current shop comes first. */
  forParty(viewer: Viewer, current?: ShopRecord) {
    const isCurrent = ({ id }: ShopRecord) => id === current?.id;
    const open = this.all(viewer).filter(
      (shop) =>
        servesNow(shop) &&
        !shop.only_takeaway &&
        (current ? shop.city_code === current.city_code : shop.is_current_city),
    );
    return [...open.filter(isCurrent), ...open.filter((shop) => !isCurrent(shop))].slice(0, 3);
  }

  /** Finds shops by part of a name, address, district or city, in any language. */
  search(name: string, viewer: Viewer) {
    const wanted = name.trim().toLowerCase();
    const isMeant = ({ name: sign, address, city, district }: Place) =>
      [sign, address, cities[city].name, cities[city].districts[district]]
        .flatMap((wording) => Object.values(wording ?? {}))
        .some((text) => text.toLowerCase().includes(wanted));
    return places
      .filter(isMeant)
      .map((place) => this.record(place, viewer))
      .filter(({ is_enable }) => is_enable)
      .sort(byDistance);
  }

  /** Shops that the customer starred or often orders at. */
  of(customer: Customer, viewer: Viewer) {
    return this.all({ ...viewer, customer }).filter(
      ({ collection_flag, frequently_used }) => collection_flag || frequently_used,
    );
  }

  /** Shops that deliver to the customer's location, best first. */
  deliveringTo(viewer: Viewer) {
    const rank = (shop: ShopRecord) => deliverers.findIndex((test) => test(shop));
    return this.all(viewer)
      .filter((shop) => shop.is_enable && shop.is_open && isInReach(shop) && rank(shop) >= 0)
      .sort((a, b) => rank(a) - rank(b));
  }

  private record(place: Place, { say, customer, location }: Viewer): Shop {
    const city = cities[place.city];
    const { country, currency, fees } = regions[city.region];
    const [latitude, longitude] = place.at;
    const from = placeOf(location);
    const isNextDoor = ({ id, at: [north, east], state }: Place) =>
      id !== place.id &&
      state !== ShopState.Others &&
      metresBetween({ latitude, longitude }, { latitude: north, longitude: east }) < nextDoor;
    const isAbroad = city.region !== 'CN';
    const { openAt, closeAt } = everyDay;
    const record: Shop = {
      id: place.id,
      name: say(place.name),
      address: say(place.address),
      district: say(city.districts[place.district] ?? city.name),
      district_code: districtCode(place.city, place.district),
      city: say(city.name),
      city_code: city.code,
      province: say(city.province),
      country: say(countries[country]),
      country_code: country,
      region_code: city.region,
      currency,
      contact_phone: `${city.phone}${8000 + place.id}`,
      latitude,
      longitude,
      distance: from ? metresBetween(from, { latitude, longitude }) : 0,
      is_current_city: cityAt(location) === city,
      nearby_shop_count: places.filter(isNextDoor).length,
      ...flagsOf[place.state],
      limit_cup: 20,
      making_order_count: 3,
      making_cups_count: 7,
      open_at: openAt,
      close_at: closeAt,
      business_time_list: [
        { type: 1, openAt, closeAt },
        { type: 2, openAt: '10:00', closeAt: '21:30' },
      ],
      all_business_time_list: ([1, 2, 3, 4, 5, 6, 7] as const).map((day) => ({
        openDay: day,
        closeDay: day,
        ...everyDay,
      })),
      delivery_fee: fees.delivery_fee,
      member_level_discount: deliveryShare(customer?.record.star_level),
      min_charge: fees.min_charge,
      delivery_distance: 5,
      is_increase_delivery_fee: 0,
      increase_delivery_at: '22:00-09:00',
      support_sf_takeaway: !isAbroad,
      support_mt_takeaway: !isAbroad && place.id % 2 === 1,
      tax_rate: { showTaxExcludePrice: city.region === 'JP' },
      box_fee_vo: {
        boxFeeStatus: 1,
        boxFee: fees.box,
        unIncludeTaxBoxFee: fees.untaxedBox ?? fees.box,
        maxPrice: Number(fees.box) * 5,
        go: 1,
        selfTake: 0,
        goShowFlag: true,
        selfShowFlag: false,
      },
      shop_labels: labels
        .filter(({ id }) => (place.id + id) % 3 === 0)
        .map(({ id, name, color }) => ({
          id,
          name: say(name),
          showChannel: 7,
          borderColor: color,
          copyWritingColor: color,
        })),
      health_report_switch: !isAbroad,
      collection_flag: !!customer && !!this.stars.get(customer)?.has(place.id),
      frequently_used: !!customer && !!this.regulars.get(customer)?.has(place.id),
    };
    const shop = { ...record, ...place.more, ...this.changes.get(place.id) };
    return shop.is_open ? shop : { closed_label: say(opensSoon), ...shop };
  }

  areas({ location }: Pick<Viewer, 'location'>): Country[] {
    const named = (name: Wording) => ({ name: name['zh-CN'], name_en: name['en-US'] });
    return Object.entries(countries).map(([code, name]) => ({
      ...named(name),
      code,
      city: (Object.keys(cities) as CityName[])
        .filter((key) => regions[cities[key].region].country === code)
        .map((key) => ({
          ...named(cities[key].name),
          city_code: cities[key].code,
          is_current: cityAt(location) === cities[key] ? 1 : 0,
          district: cities[key].districts.map((district, index) => ({
            ...named(district),
            code: districtCode(key, index),
          })),
        })),
    }));
  }
}

declare module '../world' {
  interface World {
    shops: Shops;
  }
}

export default { shops: () => new Shops() } satisfies Subjects;
