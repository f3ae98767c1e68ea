import { AppConfig } from '#/config/appConfig';
import { type ApiResponse, httpGet } from './client';
import type { GeoCodeAnswer, MapPlace, PlacesAnswer } from './records/place';

const success = '10000';

/** The map service puts its result beside the code instead of into `data`. */
const ask = async <Answer extends object>(path: string, query: object) =>
  (await httpGet<Answer>(`/aMapApi/v3/${path}`, {
    key: AppConfig.gaoDeMapWebServiceKey,
    ...query,
  })) as ApiResponse<Answer> & Answer;

export const isFound = ({ code, infocode }: ApiResponse & { infocode?: string }) =>
  code === 0 && String(infocode) === success;

/** Types of regions and popular place names, to which nothing can be delivered. */
const vague = ['普通地名', '热点地名'];

const withoutVague = (places: MapPlace[] | undefined) =>
  Array.isArray(places)
    ? places.filter(({ type }) => !vague.some((kind) => type?.includes(kind)))
    : [];

export const MapPlaceApi = {
  /** Finds the address at "longitude,latitude"; "all" includes the places around it. */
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
