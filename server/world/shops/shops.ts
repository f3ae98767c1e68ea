import type { Country } from '../../../src/api/records/area';
import type { ShopRecord } from '../../../src/api/records/shop';
import { getShopState, ShopState } from '../../../src/store/shopState';
import type { Wording } from '../../wording';
import { words } from '../../wording';
import type { Customer } from '../customers';
import { flagsOf, type Place, places } from './list';
import { cities, cityAt, districtCode, metresBetween, placeOf, regions } from './places';

/** Who looks at a shop, and from where. */
export interface Viewer {
  say: (wording: Wording) => string;
  customer?: Customer;
  /** "longitude,latitude" */
  location?: string;
}

const everyDay = { openAt: '09:30', closeAt: '22:30' };
const label = (id: number, name: Wording, color: string) => ({ id, name, color });
const labels = [
  label(1, words('会员日', '會員日', 'Member day', '会員デー'), '#DBA871'),
  label(2, words('新品首发', '新品首發', 'New drinks first', '新作先行'), '#5AA540'),
  label(3, words('有座位', '設有座位', 'Seats', '席あり'), '#5D7FA8'),
];
const opensSoon = words(
  '12 月 31 日开业',
  '12 月 31 日開業',
  'Opens 31 December',
  '12月31日オープン',
);

export class Shops {
  /** What the staff changed since. */
  private changes = new Map<number, Partial<ShopRecord>>();
  private stars = new WeakMap<Customer, Set<number>>();
  private regulars = new WeakMap<Customer, Set<number>>();

  readonly ids = places.map(({ id }) => id);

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

  /** The customer orders there again and again. */
  makeRegular(customer: Customer, id: number) {
    this.regulars.set(customer, (this.regulars.get(customer) ?? new Set()).add(id));
  }

  find(id: number | string | undefined, viewer: Viewer): ShopRecord | undefined {
    const place = places.find((other) => other.id === Number(id));
    return place && this.record(place, viewer);
  }

  /** The nearest first. */
  all(viewer: Viewer): ShopRecord[] {
    return places
      .map((place) => this.record(place, viewer))
      .sort((a, b) => (a.distance ?? 0) - (b.distance ?? 0));
  }

  /** Of the caller's city, and ready for orders before others. */
  closest(viewer: Viewer) {
    const near = this.all(viewer).filter(({ is_current_city }) => is_current_city);
    const isOpen = (shop: ShopRecord) => getShopState(shop) >= ShopState.InService;
    return near.find(isOpen) ?? near[0];
  }

  /** By any part of what stands on its sign, in any language. */
  search(name: string, viewer: Viewer) {
    const wanted = name.trim().toLowerCase();
    const said = ({ name: sign, address, city, district }: Place) =>
      [sign, address, cities[city].name, cities[city].districts[district]]
        .flatMap((wording) => Object.values(wording ?? {}))
        .some((text) => text.toLowerCase().includes(wanted));
    return places
      .filter(said)
      .map((place) => this.record(place, viewer))
      .filter(({ is_enable }) => is_enable);
  }

  of(customer: Customer, viewer: Viewer) {
    return this.all({ ...viewer, customer }).filter(
      ({ collection_flag, frequently_used }) => collection_flag || frequently_used,
    );
  }

  /** Those that take orders to this place, the nearest first. */
  deliveringTo(location: string, viewer: Viewer) {
    return this.all({ ...viewer, location }).filter(
      ({ support_takeaway, distance = 0, delivery_distance }) =>
        support_takeaway && distance <= Number(delivery_distance) * 1000,
    );
  }

  private record(place: Place, { say, customer, location }: Viewer): ShopRecord {
    const city = cities[place.city];
    const { code, currency, phone, fees, name: country } = regions[city.region];
    const [latitude, longitude] = place.at;
    const from = placeOf(location);
    const isAbroad = city.region !== 'CN';
    const { openAt, closeAt } = everyDay;
    const record: ShopRecord = {
      id: place.id,
      name: say(place.name),
      address: say(place.address),
      district: say(city.districts[place.district] ?? city.name),
      district_code: districtCode(place.city, place.district),
      city: say(city.name),
      city_code: city.code,
      province: city.province,
      country: say(country),
      country_code: code,
      region_code: city.region,
      currency,
      contact_phone: `${phone}${8000 + place.id}`,
      latitude,
      longitude,
      distance: from ? metresBetween(from, { latitude, longitude }) : 0,
      is_current_city: cityAt(from) === place.city,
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
      closed_label: place.state === ShopState.ComingSoon ? say(opensSoon) : undefined,
      delivery_fee: fees.delivery_fee,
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
        unIncludeTaxBoxFee: 'untaxedBox' in fees ? fees.untaxedBox : fees.box,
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
    return { ...record, ...place.more, ...this.changes.get(place.id) };
  }

  /** Countries, their cities and districts. */
  areas({ say, location }: Viewer): Country[] {
    const current = cityAt(placeOf(location));
    return Object.entries(regions).map(([region, { code, name }]) => ({
      name: say(name),
      name_en: name['en-US'],
      code,
      city: Object.entries(cities)
        .filter(([, city]) => city.region === region)
        .map(([key, { name: cityName, code: city_code, districts }]) => ({
          name: say(cityName),
          name_en: cityName['en-US'],
          city_code,
          is_current: current === key ? 1 : 0,
          district: districts.map((district, index) => ({
            name: say(district),
            name_en: district['en-US'],
            code: districtCode(key as keyof typeof cities, index),
          })),
        })),
    }));
  }
}
