import { recordOf, type Shape, text } from '#/utils/shape';

export interface MapPlace {
  id: string;
  name: string;
  /** Categories of the place, from general to specific. */
  type: string;
  /** Street and number. */
  address: string;
  /** "longitude,latitude" */
  location: string;
  /** Only in search results. */
  pname: string;
  cityname: string;
  adname: string;
}

export interface AddressComponent {
  country: string;
  province: string;
  city: string;
  district: string;
  citycode: string;
  adcode: string;
  streetNumber: { street: string; number: string; location: string };
}

/** The address of a position and the places around it. */
export interface GeoCode {
  formatted_address: string;
  addressComponent: AddressComponent;
  pois: MapPlace[];
}

/** The map service sends empty texts as empty lists, which the default values replace. */
const anyPlaceIn = recordOf<MapPlace>({
  id: '',
  name: '',
  type: '',
  address: '',
  location: '',
  pname: '',
  cityname: '',
  adname: '',
});

/** Types of regions and popular place names, to which nothing can be delivered. */
const vague = ['普通地名', '热点地名'];

const placeIn: Shape<MapPlace> = (sent) => {
  const place = anyPlaceIn(sent);
  return vague.some((kind) => place?.type.includes(kind)) ? undefined : place;
};

const componentIn = recordOf<AddressComponent>({
  country: '',
  province: '',
  city: '',
  district: '',
  citycode: '',
  adcode: '',
  streetNumber: { street: '', number: '', location: '' },
});

/** Any other code than "10000" is a refusal. */
const successIn: Shape<string> = (sent) => (text(sent) === '10000' ? '10000' : undefined);

const geoAnswerIn = recordOf<{ infocode: string; regeocode: GeoCode }>(
  {
    infocode: successIn,
    regeocode: recordOf<GeoCode>(
      { formatted_address: '', addressComponent: componentIn, pois: [placeIn] },
      'addressComponent',
    ),
  },
  'infocode',
  'regeocode',
);
export const geoCodeIn: Shape<GeoCode> = (sent) => geoAnswerIn(sent)?.regeocode;

const placesAnswerIn = recordOf<{ infocode: string; pois: MapPlace[] }>(
  { infocode: successIn, pois: [placeIn] },
  'infocode',
);
export const placesIn: Shape<MapPlace[]> = (sent) => placesAnswerIn(sent)?.pois;
