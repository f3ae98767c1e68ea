import { filledListOf, recordOf } from '#/utils/shape';

export interface Country {
  name: string;
  name_en: string;
  code: string;
  city: City[];
}

export interface City {
  name: string;
  name_en: string;
  city_code: string;
  /** 1: the customer is in this city. */
  is_current: 0 | 1;
  district: District[];
}

export interface District {
  name: string;
  name_en: string;
  code: string;
}

const names = { name: '', name_en: '' };
const districtIn = recordOf<District>({ ...names, code: '' }, 'code');
const cityIn = recordOf<City>(
  { ...names, city_code: '', is_current: 0, district: [districtIn] },
  'city_code',
);
export const countriesIn = filledListOf(
  recordOf<Country>({ ...names, code: '', city: [cityIn] }, 'code'),
);
