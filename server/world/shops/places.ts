import type { ShopRecord, ShopRegion } from '#/api/records/shop';
import { type Wording, words } from '../../wording';

/** For places where people read the native name. Only English readers get the English one. */
export const local = (native: string, english: string): Wording =>
  words(native, native, english, native);

/** For places where people read Chinese and English. Japanese readers get the English name. */
export const latin = (chinese: string, english: string): Wording =>
  words(chinese, chinese, english, english);

export const countries = {
  '156': words('中国', '中國', 'China', '中国'),
  '702': words('新加坡', '新加坡', 'Singapore', 'シンガポール'),
  '392': words('日本', '日本', 'Japan', '日本'),
};

/** The app can do without these fields, but the server can't. */
export type Shop = ShopRecord &
  Required<Pick<ShopRecord, 'region_code' | 'latitude' | 'longitude'>>;

interface Region {
  country: keyof typeof countries;
  /** These regions have no daylight saving time. */
  hoursFromUtc: number;
  currency: NonNullable<ShopRecord['currency']>;
  fees: Pick<ShopRecord, 'delivery_fee' | 'min_charge'> & { box: string; untaxedBox?: string };
}

export const regions: Record<ShopRegion, Region> = {
  CN: {
    country: '156',
    hoursFromUtc: 8,
    currency: 1,
    fees: { delivery_fee: '5', min_charge: '30', box: '1' },
  },
  HK: {
    country: '156',
    hoursFromUtc: 8,
    currency: 2,
    fees: { delivery_fee: '20', min_charge: '80', box: '1' },
  },
  MO: {
    country: '156',
    hoursFromUtc: 8,
    currency: 3,
    fees: { delivery_fee: '20', min_charge: '80', box: '1' },
  },
  SG: {
    country: '702',
    hoursFromUtc: 8,
    currency: 4,
    fees: { delivery_fee: '4', min_charge: '15', box: '0.3' },
  },
  JP: {
    country: '392',
    hoursFromUtc: 9,
    currency: 6,
    fees: { delivery_fee: '400', min_charge: '1500', box: '11', untaxedBox: '10' },
  },
};

/** The local time of a region, to be read with the UTC methods of `Date`. */
export const clockIn = (region: ShopRegion, at: number) =>
  new Date(at + regions[region].hoursFromUtc * 3_600_000);

/** The date in China, such as "2026-12-24". */
export const dayInChina = (at: number) => clockIn('CN', at).toISOString().slice(0, 10);

/** The beginning of a date in China. */
export const midnightInChina = (date: string) => Date.parse(`${date}T00:00:00+08:00`);

/** The same day so many months later in China, or the last one of a shorter month. */
export function monthsAfter(at: number, months: number) {
  const [from, to] = [clockIn('CN', at), clockIn('CN', at)];
  to.setUTCMonth(from.getUTCMonth() + months);
  if (to.getUTCDate() !== from.getUTCDate()) to.setUTCDate(0);
  return at + to.getTime() - from.getTime();
}

export interface City {
  region: ShopRegion;
  code: string;
  /** Prefix of the phone numbers of the city's shops. */
  phone: string;
  province: Wording;
  name: Wording;
  at: [latitude: number, longitude: number];
  districts: Wording[];
}

/** Districts are listed in the order of their codes. */
export const cities = {
  shenzhen: {
    region: 'CN',
    code: '156440300',
    phone: '0755-8618 ',
    province: local('广东省', 'Guangdong'),
    name: local('深圳市', 'Shenzhen'),
    at: [22.54, 114.06],
    districts: [
      local('南山区', 'Nanshan'),
      local('福田区', 'Futian'),
      local('罗湖区', 'Luohu'),
      local('宝安区', "Bao'an"),
      local('龙华区', 'Longhua'),
    ],
  },
  guangzhou: {
    region: 'CN',
    code: '156440100',
    phone: '020-3877 ',
    province: local('广东省', 'Guangdong'),
    name: local('广州市', 'Guangzhou'),
    at: [23.13, 113.26],
    districts: [local('天河区', 'Tianhe'), local('越秀区', 'Yuexiu')],
  },
  shanghai: {
    region: 'CN',
    code: '156310100',
    phone: '021-6289 ',
    province: local('上海市', 'Shanghai'),
    name: local('上海市', 'Shanghai'),
    at: [31.23, 121.47],
    districts: [local('静安区', "Jing'an"), local('徐汇区', 'Xuhui')],
  },
  beijing: {
    region: 'CN',
    code: '156110100',
    phone: '010-6417 ',
    province: local('北京市', 'Beijing'),
    name: local('北京市', 'Beijing'),
    at: [39.9, 116.4],
    districts: [local('朝阳区', 'Chaoyang'), local('海淀区', 'Haidian')],
  },
  chengdu: {
    region: 'CN',
    code: '156510100',
    phone: '028-8665 ',
    province: local('四川省', 'Sichuan'),
    name: local('成都市', 'Chengdu'),
    at: [30.67, 104.07],
    districts: [local('锦江区', 'Jinjiang')],
  },
  hongkong: {
    region: 'HK',
    code: '156810000',
    phone: '+852 2618 ',
    province: local('香港', 'Hong Kong'),
    name: local('香港', 'Hong Kong'),
    at: [22.3, 114.17],
    districts: [
      local('油尖旺區', 'Yau Tsim Mong'),
      local('灣仔區', 'Wan Chai'),
      local('沙田區', 'Sha Tin'),
    ],
  },
  macau: {
    region: 'MO',
    code: '156820000',
    phone: '+853 2871 ',
    province: local('澳門', 'Macau'),
    name: local('澳門', 'Macau'),
    at: [22.19, 113.54],
    districts: [local('大堂區', 'Sé')],
  },
  singapore: {
    region: 'SG',
    code: '702010000',
    phone: '+65 6738 ',
    province: latin('新加坡', 'Singapore'),
    name: countries['702'],
    at: [1.29, 103.85],
    districts: [latin('乌节', 'Orchard'), latin('滨海湾', 'Marina Bay')],
  },
  tokyo: {
    region: 'JP',
    code: '392130000',
    phone: '03-6418-',
    province: local('東京都', 'Tokyo'),
    name: local('東京', 'Tokyo'),
    at: [35.68, 139.73],
    districts: [local('渋谷区', 'Shibuya'), local('新宿区', 'Shinjuku')],
  },
  osaka: {
    region: 'JP',
    code: '392270000',
    phone: '06-6243-',
    province: local('大阪府', 'Osaka'),
    name: local('大阪', 'Osaka'),
    at: [34.69, 135.5],
    districts: [local('中央区', 'Chuo')],
  },
} satisfies Record<string, City>;

export type CityName = keyof typeof cities;

export const districtCode = (city: CityName, district: number) =>
  String(Number(cities[city].code) + district + 1);

export function metresBetween(
  a: { latitude: number; longitude: number },
  b: { latitude: number; longitude: number },
) {
  const radians = Math.PI / 180;
  const north = (b.latitude - a.latitude) * radians;
  const east = (b.longitude - a.longitude) * radians * Math.cos(a.latitude * radians);
  return Math.round(6_371_000 * Math.hypot(north, east));
}

/** Reads the app's "longitude,latitude". */
export function placeOf(text = '') {
  const [longitude = 0, latitude = 0] = text.split(',').map(Number);
  return longitude && latitude ? { latitude, longitude } : undefined;
}

/** Radius of a city in metres. */
const reach = 60_000;

/** The city with shops that a location ("longitude,latitude") lies in. */
export function cityAt(location?: string): City | undefined {
  const place = placeOf(location);
  if (!place) return undefined;
  const metresFrom = ({ at: [latitude, longitude] }: City) =>
    metresBetween(place, { latitude, longitude });
  const [nearest] = Object.values<City>(cities).sort((a, b) => metresFrom(a) - metresFrom(b));
  return nearest && metresFrom(nearest) < reach ? nearest : undefined;
}
