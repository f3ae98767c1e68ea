/** Text of the map service, which sends an empty list instead of an empty text. */
export type MapText = string | never[];

export interface MapPlace {
  id?: string;
  name?: string;
  /** Categories of the place, from general to specific. */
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

/** The address of a position and the places around it. */
export interface GeoCodeAnswer extends MapAnswer {
  regeocode?: {
    formatted_address?: MapText;
    addressComponent?: AddressComponent;
    pois?: MapPlace[];
  };
}
