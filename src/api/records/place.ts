/** A text of the map service. Where it has none, it writes an empty list. */
export type MapText = string | never[];

export interface MapPlace {
  id?: string;
  name?: string;
  /** What kinds of places it belongs to, from the widest to the narrowest. */
  type?: string;
  /** Street and number. */
  address?: MapText;
  /** "longitude,latitude" */
  location?: string;
  pname?: MapText;
  cityname?: MapText;
  adname?: MapText;
}

export interface AddressComponent {
  country?: MapText;
  province?: MapText;
  city?: MapText;
  district?: MapText;
  citycode?: MapText;
  adcode?: MapText;
  streetNumber?: { street?: MapText; number?: MapText; location?: MapText };
}

/** "10000" is success. */
interface MapAnswer {
  infocode?: string;
}

export interface PlacesAnswer extends MapAnswer {
  pois?: MapPlace[];
}

/** What lies at a point. */
export interface GeoCodeAnswer extends MapAnswer {
  regeocode?: {
    formatted_address?: MapText;
    addressComponent?: AddressComponent;
    pois?: MapPlace[];
  };
}
