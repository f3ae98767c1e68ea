import type { ShopRegion } from '#/api/records/shop';
import { type Wording, words } from '../../wording';
import { latin, local } from '../shops/places';
import { chance } from './plane';

type Name = [native: string, english: string];

/** Only characters that are the same in simplified and traditional Chinese. */
const chinese: Name[] = [
  ['松石', 'Songshi'],
  ['翠屏', 'Cuiping'],
  ['春茗', 'Chunming'],
  ['南塘', 'Nantang'],
  ['北山', 'Beishan'],
  ['青禾', 'Qinghe'],
  ['桂香', 'Guixiang'],
  ['芳林', 'Fanglin'],
  ['永安', "Yong'an"],
  ['和平', 'Heping'],
  ['朗月', 'Langyue'],
  ['星河', 'Xinghe'],
  ['金沙', 'Jinsha'],
  ['石坊', 'Shifang'],
  ['竹里', 'Zhuli'],
  ['白鹿', 'Bailu'],
  ['清水', 'Qingshui'],
  ['明珠', 'Mingzhu'],
  ['文昌', 'Wenchang'],
  ['玉泉', 'Yuquan'],
  ['江山', 'Jiangshan'],
  ['杏花', 'Xinghua'],
  ['望海', 'Wanghai'],
  ['新安', "Xin'an"],
];

const japanese: Name[] = [
  ['桜丘', 'Sakuragaoka'],
  ['松原', 'Matsubara'],
  ['若葉', 'Wakaba'],
  ['緑町', 'Midoricho'],
  ['青葉', 'Aoba'],
  ['富士見', 'Fujimi'],
  ['日の出', 'Hinode'],
  ['花園', 'Hanazono'],
  ['泉', 'Izumi'],
  ['柳', 'Yanagi'],
  ['朝日', 'Asahi'],
  ['月見', 'Tsukimi'],
  ['藤棚', 'Fujidana'],
  ['梅田', 'Umeda'],
];

const singaporean: Name[] = [
  ['兰花', 'Orchid'],
  ['雨树', 'Raintree'],
  ['鸡蛋花', 'Frangipani'],
  ['茉莉', 'Jasmine'],
  ['棕榈', 'Palm'],
  ['翠竹', 'Bamboo'],
  ['珊瑚', 'Coral'],
  ['肉桂', 'Cinnamon'],
  ['翠鸟', 'Kingfisher'],
  ['红树', 'Mangrove'],
  ['灯塔', 'Lighthouse'],
  ['丁香', 'Clove'],
];

/** A kind of building: its category code in the map service, and the endings of its names. */
interface Kind {
  type: string;
  color: string;
  endings: Record<'simplified' | 'traditional' | 'japanese', string> & { english: string };
}

const kind = (
  type: string,
  color: string,
  [simplified, traditional, japaneseEnding, english]: [string, string, string, string],
): Kind => ({
  type,
  color,
  endings: { simplified, traditional, japanese: japaneseEnding, english },
});

const kinds = [
  kind('商务住宅;住宅区;住宅小区', '#B39A7C', ['花园', '花園', 'マンション', 'Garden']),
  kind('商务住宅;住宅区;住宅小区', '#B39A7C', ['公寓', '公寓', 'ハイツ', 'Apartments']),
  kind('商务住宅;楼宇;商务写字楼', '#7F93AE', ['大厦', '大廈', 'ビル', 'Tower']),
  kind('商务住宅;楼宇;商务写字楼', '#7F93AE', ['中心', '中心', 'センター', 'Centre']),
  kind('科教文化服务;学校;小学', '#A98BB5', ['小学', '小學', '小学校', 'Primary School']),
  kind('购物服务;商场;购物中心', '#D08A5B', ['广场', '廣場', 'プラザ', 'Plaza']),
  kind('住宿服务;宾馆酒店;宾馆酒店', '#C58196', ['酒店', '酒店', 'ホテル', 'Hotel']),
  kind('医疗保健服务;综合医院;综合医院', '#D4706C', ['医院', '醫院', '病院', 'Hospital']),
];

/** Cumulative shares of `kinds`. Homes and offices are common, hospitals rare. */
const weights = [0.27, 0.42, 0.62, 0.75, 0.82, 0.9, 0.97, 1];

const roots: Record<ShopRegion, Name[]> = {
  CN: chinese,
  HK: chinese,
  MO: chinese,
  SG: singaporean,
  JP: japanese,
};

const endingOf = (region: ShopRegion, { endings }: Kind) =>
  ({
    CN: endings.simplified,
    HK: endings.traditional,
    MO: endings.traditional,
    SG: endings.simplified,
    JP: endings.japanese,
  })[region];

/** Neighbouring blocks get different names. */
function rootAt(region: ShopRegion, x: number, y: number): Name {
  const names = roots[region];
  const place = (x + 5 * y) % names.length;
  return names.at(place) as Name;
}

const written = (region: ShopRegion) => (region === 'SG' ? latin : local);

export function buildingAt(region: ShopRegion, x: number, y: number) {
  const drawn = chance(x, y, 21);
  const what = kinds[weights.findIndex((weight) => drawn < weight)] as Kind;
  const [native, english] = rootAt(region, x, y);
  const name = written(region)(
    native + endingOf(region, what),
    `${english} ${what.endings.english}`,
  );
  return { name, type: what.type, color: what.color };
}

/** Name of a quarter, taken from the same list as the buildings. */
export function quarterAt(region: ShopRegion, x: number, y: number): Wording {
  const [native, english] = rootAt(region, 3 * x, y + 1);
  return written(region)(native, english);
}

/** Name of a street. Wide streets are called avenues. */
export function streetName(region: ShopRegion, isWide: boolean, axis: 0 | 1, x: number, y: number) {
  // Crossing streets get different names: one axis uses the even entries of the list, one the odd.
  const half = roots[region].length / 2;
  const [native, english] = roots[region].at(2 * ((x + 5 * y) % half) + axis) as Name;
  if (region === 'JP') {
    return isWide
      ? local(`${native}大通り`, `${english} Odori`)
      : local(`${native}通り`, `${english}-dori`);
  }
  const ending = isWide ? '大道' : '路';
  return written(region)(native + ending, `${english} ${isWide ? 'Avenue' : 'Road'}`);
}

export const houseNumber = (number: string) => words(`${number}号`, `${number}號`, number, number);
