import type { City, Country, District } from '#/api/records/area';
import type { ShopRecord } from '#/api/records/shop';

/** The area whose shops the customer wants to see, as passed to the list of shops. */
export interface AreaSelection {
  country: Omit<Country, 'city'>;
  city: Omit<City, 'district'>;
  /** Undefined for the whole city. */
  district?: District;
  /** The shop that the customer searched for, shown first. */
  shop?: ShopRecord;
}

/** Place names are in Latin letters, if available, unless the app is in simplified Chinese. */
export const areaName = ({ name, name_en }: Pick<Country, 'name' | 'name_en'>, lang: string) =>
  lang === 'zh-CN' ? name || name_en : name_en || name;
