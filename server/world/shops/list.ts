import type { ShopRecord } from '#/api/records/shop';
import { ShopState } from '#/rules/shop/shopState';
import type { Wording } from '../../wording';
import { type CityName, latin, local } from './places';

export interface Place {
  id: number;
  city: CityName;
  /** Index in the city's list of districts. */
  district: number;
  name: Wording;
  address: Wording;
  at: [latitude: number, longitude: number];
  state: ShopState;
  more: Partial<ShopRecord>;
}

type Row = [
  id: number,
  district: number,
  name: [native: string, english: string],
  address: [native: string, english: string],
  at: Place['at'],
  state?: ShopState,
  more?: Partial<ShopRecord>,
];

const {
  Others,
  OutOfService,
  ComingSoon,
  Busy,
  BusySupportPreMade,
  TakeawayBusy,
  InService,
  SupportTakeaway,
  SupportAppointment,
  OnlyTakeaway,
} = ShopState;

// biome-ignore format: a line a shop
const rows: Record<CityName, Row[]> = {
  shenzhen: [
    [1, 0, ['海岸公园店', 'Coast Park'], ['海德二道88号1层', '1F, 88 Haide 2nd Road'], [22.5178, 113.9392], SupportTakeaway, { making_order_count: 6, making_cups_count: 14 }],
    [3, 0, ['科技园南店', 'Tech Park South'], ['科苑路15号', '15 Keyuan Road'], [22.5286, 113.9462], SupportTakeaway, { making_order_count: 21, making_cups_count: 46, busy_max_cup_status: true, busy_max_cup_limit: 60 }],
    [4, 0, ['深圳湾口岸店', 'Shenzhen Bay'], ['东滨路432号', '432 Dongbin Road'], [22.5061, 113.9446], InService, { limit_cup: 6 }],
    [5, 0, ['后海地铁店', 'Houhai Station'], ['后海滨路21号', '21 Houhaibin Road'], [22.5156, 113.9431], BusySupportPreMade, { shop_type: 'VY', making_order_count: 58, making_cups_count: 126 }],
    [6, 0, ['荔香公园店', 'Lixiang Park'], ['南光路6号', '6 Nanguang Road'], [22.5321, 113.9236], Busy, { making_order_count: 72, making_cups_count: 150 }],
    [7, 0, ['蛇口海边店', 'Shekou Seaside'], ['望海路1166号', '1166 Wanghai Road'], [22.4862, 113.9172], OutOfService, { all_business_time_list: [{ openDay: 1, closeDay: 5, openAt: '08:00', closeAt: '20:00' }, { openDay: 6, closeDay: 7, openAt: '09:30', closeAt: '22:30' }] }],
    [8, 0, ['前海湾店', 'Qianhai Bay'], ['临海大道59号', '59 Linhai Avenue'], [22.5327, 113.8986], SupportAppointment],
    [9, 0, ['侨香花园店', 'Qiaoxiang Garden'], ['侨香路4068号', '4068 Qiaoxiang Road'], [22.5432, 113.9893], ComingSoon],
    [10, 0, ['大学城厨房店', 'University Town Kitchen'], ['丽水路2199号', '2199 Lishui Road'], [22.5905, 113.9712], OnlyTakeaway],
    [11, 0, ['软件基地店', 'Software Base'], ['学府路63号', '63 Xuefu Road'], [22.5246, 113.9378], TakeawayBusy, { making_order_count: 33, making_cups_count: 84 }],
    [12, 0, ['老街旧店', 'Old Street'], ['南头古城9号', '9 Nantou Old Town'], [22.5412, 113.9229], Others],
    [13, 1, ['会展中心店', 'Convention Centre'], ['福华三路111号', '111 Fuhua 3rd Road'], [22.5331, 114.0579]],
    [14, 1, ['车公庙店', 'Chegongmiao'], ['深南大道6021号', '6021 Shennan Avenue'], [22.5362, 114.0258]],
    [15, 2, ['东门老街店', 'Dongmen'], ['解放路3002号', '3002 Jiefang Road'], [22.5463, 114.1201]],
    [93, 3, ['机场国内店', 'Airport, domestic'], ['航站楼3层', '3F, Terminal'], [22.6291, 113.8125], InService],
    [113, 3, ['机场国际店', 'Airport, international'], ['航站楼4层', '4F, Terminal'], [22.6297, 113.8131], InService],
    [231, 3, ['机场到达店', 'Airport, arrivals'], ['航站楼1层', '1F, Terminal'], [22.6288, 113.8119], InService],
    [191, 4, ['高铁站店', 'Railway station'], ['致远中路28号', '28 Zhiyuan Middle Road'], [22.6098, 114.0296], InService],
  ],
  guangzhou: [
    [21, 0, ['体育西店', 'Tiyu West'], ['体育西路109号', '109 Tiyu West Road'], [23.1322, 113.3211]],
    [22, 0, ['珠江新城店', 'Pearl River New Town'], ['花城大道85号', '85 Huacheng Avenue'], [23.1205, 113.3248], BusySupportPreMade],
    [23, 1, ['北京路店', 'Beijing Road'], ['北京路238号', '238 Beijing Road'], [23.1247, 113.2706]],
  ],
  shanghai: [
    [31, 0, ['南京西路店', 'Nanjing West Road'], ['南京西路1266号', '1266 Nanjing West Road'], [31.2292, 121.4536]],
    [32, 1, ['徐家汇店', 'Xujiahui'], ['虹桥路1号', '1 Hongqiao Road'], [31.1945, 121.4372]],
  ],
  beijing: [
    [41, 0, ['三里屯店', 'Sanlitun'], ['工人体育场北路8号', '8 Workers Stadium North Road'], [39.9339, 116.4551]],
    [42, 1, ['中关村店', 'Zhongguancun'], ['中关村大街15号', '15 Zhongguancun Street'], [39.9793, 116.3143]],
  ],
  chengdu: [[51, 0, ['春熙路店', 'Chunxi Road'], ['中纱帽街8号', '8 Zhongshamao Street'], [30.6549, 104.0833]]],
  hongkong: [
    [61, 0, ['尖沙咀店', 'Tsim Sha Tsui'], ['海防道38號地下', 'G/F, 38 Haiphong Road'], [22.2981, 114.1719]],
    [62, 1, ['銅鑼灣店', 'Causeway Bay'], ['怡和街22號地下', 'G/F, 22 Yee Wo Street'], [22.2803, 114.1848], InService],
    [63, 2, ['沙田店', 'Sha Tin'], ['沙田正街18號', '18 Sha Tin Centre Street'], [22.3816, 114.1885], OutOfService],
  ],
  macau: [[71, 0, ['議事亭前地店', 'Senado Square'], ['議事亭前地7號', '7 Largo do Senado'], [22.1936, 113.5399], InService]],
  singapore: [
    [81, 0, ['乌节路店', 'Orchard Road'], ['乌节路290号1楼', '#01-12, 290 Orchard Road'], [1.3039, 103.8357]],
    [82, 1, ['滨海湾店', 'Marina Bay'], ['海湾舫10号地下2层', '#B2-48, 10 Bayfront Avenue'], [1.2836, 103.8592], InService],
  ],
  tokyo: [
    [101, 0, ['渋谷店', 'Shibuya'], ['道玄坂2-6-17', '2-6-17 Dogenzaka'], [35.6588, 139.6984]],
    [102, 1, ['新宿店', 'Shinjuku'], ['新宿3-17-20', '3-17-20 Shinjuku'], [35.6918, 139.7042], InService],
  ],
  osaka: [[103, 0, ['心斎橋店', 'Shinsaibashi'], ['心斎橋筋1-4-3', '1-4-3 Shinsaibashisuji'], [34.6737, 135.5011], InService]],
};

export const places: Place[] = Object.entries(rows).flatMap(([city, shops]) =>
  shops.map(([id, district, name, address, at, state = SupportTakeaway, more = {}]) => ({
    id,
    city: city as CityName,
    district,
    name: (city === 'singapore' ? latin : local)(...name),
    address: (city === 'singapore' ? latin : local)(...address),
    at,
    state,
    more,
  })),
);

type Flags = Pick<
  ShopRecord,
  | 'is_enable'
  | 'is_open'
  | 'is_actived'
  | 'is_busy'
  | 'is_support_premade'
  | 'appointable'
  | 'support_takeaway'
  | 'only_takeaway'
  | 'takeaway_status'
>;

const open: Flags = {
  is_enable: true,
  is_open: true,
  is_actived: true,
  is_busy: false,
  is_support_premade: false,
  appointable: true,
  support_takeaway: true,
  only_takeaway: false,
  takeaway_status: 1,
};
const closed = { ...open, is_actived: false, appointable: false };

/** The fields of a shop's record that express each state. */
export const flagsOf: Record<ShopState, Flags> = {
  [Others]: { ...open, is_enable: false },
  [OutOfService]: closed,
  [ComingSoon]: { ...closed, is_open: false },
  [Busy]: { ...closed, is_busy: true },
  [BusySupportPreMade]: { ...closed, is_busy: true, is_support_premade: true },
  [TakeawayBusy]: { ...open, takeaway_status: 0 },
  [InService]: { ...open, support_takeaway: false },
  [SupportTakeaway]: open,
  [SupportAppointment]: { ...closed, appointable: true },
  [OnlyTakeaway]: { ...open, only_takeaway: true },
};
