import { AppConfig } from '#/config/appConfig';
import { httpGet, readAs } from './client';
import { geoCodeIn, placesIn } from './records/place';
import { usablePosition } from './shop';

const ask = (path: string, query: object) =>
  httpGet(`/aMapApi/v3/${path}`, { key: AppConfig.gaoDeMapWebServiceKey, ...query });

export const MapPlaceApi = {
  /** Finds the address at "longitude,latitude"; "all" includes the places around it. */
  getGeoCode: (location: string, extensions: 'base' | 'all' = 'base') =>
    ask('geocode/regeo', { extensions, location: usablePosition(location) }).then(
      readAs(geoCodeIn),
    ),

  /** No page makes this call. */
  getPOI: (address: string) => ask('place/text', { keywords: address, extensions: 'all' }),

  getKeywordPlaces: (keywords: string, page: number, city: string) =>
    ask('place/text', { keywords, page, city }).then(readAs(placesIn)),
};
