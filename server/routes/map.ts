import type { AddressComponent, MapPlace } from '#/api/records/place';
import { type Language, languages } from '../cdn/texts';
import type { Answers, Call, Routes } from '../routes';
import { toGlobe, toPlane } from '../world/map/plane';
import { addressAt, type Sight, sightsAround, sightsOf } from '../world/map/town';
import {
  type City,
  type CityName,
  cities,
  countries,
  placeOf,
  regions,
} from '../world/shops/places';

type Say = Call['say'];

const found = { status: '1', info: 'OK', infocode: '10000' };
const pageSize = 20;

const located = ({ at }: Sight) => {
  const { latitude, longitude } = toGlobe(at);
  return `${longitude.toFixed(6)},${latitude.toFixed(6)}`;
};

const placeFor =
  (say: Say) =>
  (sight: Sight): Partial<MapPlace> => ({
    id: sight.id,
    name: say(sight.name),
    type: sight.type,
    address: say(sight.address),
    location: located(sight),
  });

/** The map service's region codes have no country prefix. */
const regionCodes = ({ region, code, phone }: City, district: number) => ({
  adcode: String(Number(code.slice(3)) + district + 1),
  citycode: { HK: '1852', MO: '1853' }[region as string] ?? phone.match(/\d+/)?.[0],
});

function geoCode(location: string, say: Say) {
  const globe = placeOf(location);
  const address = globe && addressAt(globe);
  if (!address) return { formatted_address: [], addressComponent: {}, pois: [] };

  const { city, district, street } = address;
  const component: Partial<AddressComponent> = {
    country: say(countries[regions[city.region].country]),
    province: say(city.province),
    city: say(city.name),
    district: say(city.districts[district] ?? city.name),
    ...regionCodes(city, district),
    streetNumber: street && {
      street: say(street.street),
      number: say(street.number),
      location,
    },
  };
  const around = sightsAround(toPlane(globe), 3).slice(0, pageSize);
  const [nearest] = around;
  const { province, city: town, district: part } = component;
  const names = [province, town, part, nearest ? say(nearest.name) : ''].map(String);
  const whole = names.filter((name, index) => !names[index - 1]?.startsWith(name));
  return {
    formatted_address: whole.join(/[a-z]/i.test(String(town)) ? ' ' : ''),
    // The service names Shanghai and Beijing only as provinces.
    addressComponent: { ...component, ...(city.province['zh-CN'].endsWith('市') && { city: [] }) },
    pois: around.map(placeFor(say)),
  };
}

/** Whether a sight's name and address contain all words of the search, in any one language. */
function isMeant({ name, address }: Sight, wanted: string[]) {
  return languages.some((language) => {
    const sign = `${name[language]} ${address[language]}`.toLowerCase();
    return wanted.every((word) => sign.includes(word));
  });
}

/** Results in the named city come first. */
function search({ keywords = '', city = '', page = '1' }: Record<string, string>, say: Say) {
  const wanted = keywords.toLowerCase().match(/\S+/g);
  if (!wanted) return [];
  const isNamed = (key: CityName) =>
    Object.values(cities[key].name).some((name) => name.startsWith(city));
  const inOrder = (Object.keys(cities) as CityName[]).sort(
    (a, b) => Number(isNamed(b)) - Number(isNamed(a)),
  );
  const start = (Number(page) - 1 || 0) * pageSize;
  const matches = (key: CityName) => sightsOf(key).filter((sight) => isMeant(sight, wanted));
  const first = inOrder.find((key) => matches(key).length > 0);
  return (first ? matches(first) : []).slice(start, start + pageSize).map((sight) => {
    const address = addressAt(toGlobe(sight.at));
    return {
      ...placeFor(say)(sight),
      pname: address && say(address.city.province),
      cityname: address && say(address.city.name),
      adname: address && say(address.city.districts[address.district] ?? address.city.name),
    };
  });
}

/** Stands in for the map vendor's web service and map tiles. */
export default function mapRoutes(routes: Routes) {
  routes.openGet<Answers<Response>>('/map/v3/geocode/regeo', ({ query, say }) => {
    const regeocode = geoCode(query.location ?? '', say);
    return Response.json({ ...found, regeocode });
  });

  routes.openGet<Answers<Response>>('/map/v3/place/text', ({ query, say }) =>
    Response.json({ ...found, pois: search(query, say) }),
  );

  routes.openGet<Answers<Response>>('/map/tiles/:zoom/:column/:file', async ({ params, query }) => {
    // Loaded on demand, because no other call needs the drawing tools.
    const { tile } = await import('../cdn/map/tile');
    const { zoom, column, file = '' } = params;
    const language = languages.find((one) => one === query.lang) ?? ('zh-CN' satisfies Language);
    const png = await tile(Number(zoom), Number(column), Number.parseInt(file, 10), language);
    if (!png) return new Response(null, { status: 404 });
    const headers = { 'Content-Type': 'image/png', 'Cache-Control': 'public, max-age=86400' };
    return new Response(png, { headers });
  });
}
