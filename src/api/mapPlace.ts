import { AppConfig } from '../config/appConfig';
import { type ApiResponse, httpGet } from './client';
import type { GeoCodeAnswer, MapPlace, PlacesAnswer } from './records/place';

const key = AppConfig.gaoDeMapWebServiceKey;
const success = '10000';

/** Whether the map service found what it was asked for. */
export const isFound = ({ code, infocode }: ApiResponse & { infocode?: string }) =>
  code === 0 && infocode === success;

/** Names of regions and of what is talked about: nothing can be delivered there. */
const vague = ['普通地名', '热点地名'];

function dropVague(places: MapPlace[] | undefined) {
  if (!Array.isArray(places)) return;
  const kept = places.filter(({ type }) => !vague.some((kind) => type?.includes(kind)));
  places.splice(0, places.length, ...kept);
}

/** The map vendor's web service. What it answers stands beside the code, not in `data` alone. */
export const MapPlaceApi = {
  /** What lies at a "longitude,latitude"; "all": with the places around it. */
  async getGeoCode(location: string, extensions: 'base' | 'all' = 'base') {
    const answer = (await httpGet<GeoCodeAnswer>('/aMapApi/v3/geocode/regeo', {
      key,
      extensions,
      location: /^0?(,|$)/.test(location) ? undefined : location,
    })) as ApiResponse<GeoCodeAnswer> & GeoCodeAnswer;
    if (isFound(answer)) dropVague(answer.regeocode?.pois);
    return answer;
  },

  async getPOI(address: string) {
    const query = { key, keywords: address, extensions: 'all' };
    const answer = await httpGet<PlacesAnswer>('/aMapApi/v3/place/text', query);
    return answer as ApiResponse<PlacesAnswer> & PlacesAnswer;
  },

  async getKeywordPlaces(keywords: string, page: number, city: string) {
    const query = { keywords, page, city, key };
    const answer = (await httpGet<PlacesAnswer>(
      '/aMapApi/v3/place/text',
      query,
    )) as ApiResponse<PlacesAnswer> & PlacesAnswer;
    if (isFound(answer)) dropVague(answer.pois);
    return answer;
  },
};
