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
  /** 1: the customer is there. */
  is_current: 0 | 1;
  district: District[];
}

export interface District {
  name: string;
  name_en: string;
  code: string;
}
