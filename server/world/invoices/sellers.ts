import { type Wording, words } from '../../wording';
import type { Place } from '../shops/list';
import { type CityName, cities } from '../shops/places';

/** A company of the chain. Each issues the invoices for its own sales. */
export interface Seller {
  id: string;
  name: Wording;
  /** Used in lists. */
  shortName: Wording;
  taxNumber: string;
}

const shops = (name: string, english: string, code: string): Seller => ({
  id: code.slice(3),
  name: words(
    `Zolvea（${name}）餐饮有限公司`,
    `Zolvea（${name}）餐飲有限公司`,
    `Zolvea (${english}) Catering Co., Ltd.`,
    `Zolvea（${name}）餐飲有限公司`,
  ),
  shortName: words(`${name}门店`, `${name}店舖`, `Shops in ${english}`, `${name}の店舗`),
  taxNumber: `91${code.slice(3)}MA5ZLV${code.slice(3, 5)}1X`,
});

/** The company that sells gift cards, memberships and department store goods. */
export const trade: Seller = {
  id: '1',
  name: words(
    'Zolvea（中国）商贸有限公司',
    'Zolvea（中國）商貿有限公司',
    'Zolvea (China) Trading Co., Ltd.',
    'Zolvea（中国）商貿有限公司',
  ),
  shortName: words('Zolvea商贸', 'Zolvea商貿', 'Zolvea Trading', 'Zolvea商貿'),
  taxNumber: '91440300MA5ZLV001X',
};

const inCities = new Map(
  (Object.keys(cities) as CityName[]).map((city) => {
    const { name, code, region } = cities[city];
    const native = name['zh-CN'].replace(/市$/, '');
    return [city, region === 'CN' ? shops(native, name['en-US'], code) : undefined];
  }),
);

/** Undefined for cities where the app offers no invoices. */
export const sellerOf = ({ city }: Pick<Place, 'city'>) => inCities.get(city);
