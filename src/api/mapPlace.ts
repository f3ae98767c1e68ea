import { AppConfig } from '#/config/appConfig';
import { type ApiResponse, httpGet } from './client';
import type { GeoCodeAnswer, MapPlace, PlacesAnswer } from './records/place';

const success = '10000';

/** What the map vendor's web service answers stands beside the code, not in `data` alone. */
const ask = async <Answer extends object>(path: string, query: object) =>
  (await httpGet<Answer>(`/aMapApi/v3/${path}`, {
    key: AppConfig.gaoDeMapWebServiceKey,
    ...query,
  })) as ApiResponse<Answer> & Answer;

/** Whether the map service found what it was asked for. */
export const isFound = ({ code, infocode }: ApiResponse & { infocode?: string }) =>
  code === 0 && String(infocode) === success;

/** Names of regions and of what is talked about: nothing can be delivered there. */
const vague = ['普通地名', '热点地名'];

const withoutVague = (places: MapPlace[] | undefined) =>
  Array.isArray(places)
    ? places.filter(({ type }) => !vague.some((kind) => type?.includes(kind)))
    : [];

export const MapPlaceApi = {
  /** What lies at a "longitude,latitude"; "all": with the places around it. */
  async getGeoCode(location: string, extensions: 'base' | 'all' = 'base') {
    const answer = await ask<GeoCodeAnswer>('geocode/regeo', {
      extensions,
      location: /^0?(,|$)/.test(location) ? undefined : location,
    });
    const { regeocode } = answer;
    if (isFound(answer) && regeocode) regeocode.pois = withoutVague(regeocode.pois);
    return answer;
  },

  getPOI: (address: string) =>
    ask<PlacesAnswer>('place/text', { keywords: address, extensions: 'all' }),

  async getKeywordPlaces(keywords: string, page: number, city: string) {
    const answer = await ask<PlacesAnswer>('place/text', { keywords, page, city });
    if (isFound(answer)) answer.pois = withoutVague(answer.pois);
    return answer;
  },
};
