import type { City, Country, District } from '#/api/records/area';
import type { ShopRecord } from '#/api/records/shop';

/** The area whose shops the customer wants to see, as pages hand it to the list of shops. */
export interface AreaSelection {
  country: Omit<Country, 'city'>;
  city: Omit<City, 'district'>;
  /** Absent: the whole city. */
  district?: District;
  /** The shop that was looked for; it comes first. */
  shop?: ShopRecord;
}

/** Who reads no simplified Chinese reads the names of places in Latin letters, where they have one. */
export const areaName = ({ name, name_en }: Pick<Country, 'name' | 'name_en'>, lang: string) =>
  lang === 'zh-CN' ? name || name_en : name_en || name;
