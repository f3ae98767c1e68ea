import type {
  DefaultThemeInfo,
  ThemePopup,
  ThemeSkin,
  ThemeSummary,
  UserTheme,
} from '#/api/records/theme';
import type { Call } from '../routes';
import { type Wording, words } from '../wording';
import type { Customer } from './customers';
import type { Subjects, World } from './world';

type Kind = 'nebbix' | 'everybody' | 'levels';

interface Theme {
  no: string;
  kind: Kind;
  name: Wording;
  covers: Cover[];
}

interface Cover
  extends Pick<ThemeSkin, 'skinNo' | 'exchangeScore' | 'themeDescribeType' | 'memberTypeLimit'> {
  name: Wording;
  level: number;
  isClassic?: boolean;
  /** CDN paths of the backgrounds: for the member card, and for the missions. */
  card: string;
  missions: string;
}

interface Reader {
  say: Call['say'];
  cdn: string;
}

const hero = (scene: string, drink: string) => ({
  card: `/img/${scene}.png`,
  missions: `/img/product/${drink}.png`,
});

const seasons: [name: Wording, scene: string, drink: string, price: number][] = [
  [words('樱花季', '櫻花季', 'Sakura', '桜'), 'scene/home-hero-6', 'sakura-strawberry', 0],
  [words('青提季', '青提季', 'Muscat', 'マスカット'), 'scene/home-hero-1', 'muscat-cheese', 100],
  [words('桂花季', '桂花季', 'Osmanthus', '金木犀'), 'scene/osmanthus', 'osmanthus-milk', 200],
];
const club: typeof seasons = [
  [
    words('午后茶会', '午後茶會', 'Tea party', 'お茶会'),
    'scene/home-hero-4',
    'brown-sugar-cheese',
    0,
  ],
  [
    words('水果派对', '水果派對', 'Fruit party', 'フルーツパーティー'),
    'scene/home-hero-3',
    'full-fruit-tea',
    300,
  ],
];

const named = (prefix: string, rows: typeof seasons, memberTypeLimit: 0 | 1): Cover[] =>
  rows.map(([name, scene, drink, exchangeScore], index) => ({
    skinNo: `${prefix}${index + 1}`,
    name,
    exchangeScore,
    memberTypeLimit,
    themeDescribeType: 0,
    level: 0,
    ...hero(scene, drink),
  }));

const grounds = ['vy_member', 'star_baiyin', 'star_huangjin', 'star_bojin', 'star_zhuanshi'];
const darkGrounds = ['star_heijin', 'star_heizhuan'];

const themes: Theme[] = [
  {
    no: 'T1',
    kind: 'nebbix',
    name: words('Nebbix俱乐部', 'Nebbix俱樂部', 'Nebbix Club', 'Nebbixクラブ'),
    covers: named('N', club, 1),
  },
  {
    no: 'T2',
    kind: 'everybody',
    name: words('四季', '四季', 'Seasons', '四季'),
    covers: named('V', seasons, 0),
  },
  {
    no: 'T3',
    kind: 'levels',
    name: words('经典', '經典', 'Classic', 'クラシック'),
    covers: [...grounds, ...darkGrounds].map((picture, level) => ({
      skinNo: `C${level}`,
      name: words('经典', '經典', 'Classic', 'クラシック'),
      exchangeScore: 0,
      memberTypeLimit: level ? 1 : 0,
      themeDescribeType: 2,
      level,
      isClassic: true,
      card: `/img/my/${picture}_bg.png`,
      missions: '/img/my/me_img_mall.png',
    })),
  },
];

const noCover: DefaultThemeInfo = {
  hasDefaultSkin: 1,
  areaOneUrl: '',
  areaTwoUrl: '',
  classic: 0,
  starLevelId: 0,
};

/** Customers with this many points are recommended a cover. */
const enough = 300;

/** Backgrounds that customers choose for their member card. */
class Covers {
  private owned = new WeakMap<Customer, Set<string>>();
  private used = new WeakMap<Customer, Cover>();
  private told = new WeakSet<Customer>();

  constructor(private world: World) {}

  private ownedBy(customer: Customer) {
    const owned = this.owned.get(customer) ?? new Set();
    this.owned.set(customer, owned);
    return owned;
  }

  private find(skinNo: string) {
    for (const theme of themes) {
      const cover = theme.covers.find((other) => other.skinNo === skinNo);
      if (cover) return { theme, cover };
    }
    return undefined;
  }

  private isAllowed({ memberTypeLimit, level }: Cover, { record }: Customer) {
    return !memberTypeLimit || record.star_level >= Math.max(1, level);
  }

  list(kind: Kind, { say, cdn }: Reader): ThemeSummary[] {
    return themes
      .filter((theme) => theme.kind === kind)
      .map(({ no, name, covers }) => ({
        themeNo: no,
        themeName: say(name),
        imageUrl: `${cdn}${covers[0]?.card}`,
      }));
  }

  coversOf(themeNo: string, customer: Customer, { say, cdn }: Reader): ThemeSkin[] | undefined {
    const theme = themes.find(({ no }) => no === themeNo);
    const used = this.inUse(customer);
    return theme?.covers.map((cover) => ({
      skinNo: cover.skinNo,
      themeName: say(cover.name),
      active: Number(cover === used),
      // A cover for members only counts as owned while the customer is a member.
      userHave: this.ownedBy(customer).has(cover.skinNo) && this.isAllowed(cover, customer) ? 0 : 1,
      skinType: cover.exchangeScore ? 1 : 0,
      exchangeScore: cover.exchangeScore,
      themeType: Number(theme.kind === 'nebbix'),
      themeDescribeType: cover.themeDescribeType,
      memberTypeLimit: cover.memberTypeLimit,
      starLevelId: cover.level,
      classic: cover.isClassic ? 1 : 0,
      areaOneUrl: `${cdn}${cover.card}`,
      areaTwoUrl: `${cdn}${cover.missions}`,
    }));
  }

  /** Result codes of the app: "0" exchanged, "2" too few points, "3" not open to this customer. */
  exchange(customer: Customer, skinNo: string) {
    const found = this.find(skinNo);
    if (!found || !this.isAllowed(found.cover, customer)) return '3';
    const { cover, theme } = found;
    const owned = this.ownedBy(customer);
    if (owned.has(skinNo)) return '0';
    if (this.world.points.free(customer) < cover.exchangeScore) return '2';
    const points = -cover.exchangeScore;
    this.world.points.add(customer, { source: 'cover', points, text: theme.name });
    owned.add(skinNo);
    return '0';
  }

  /** Free covers need no exchange: using one is enough to own it. */
  use(customer: Customer, skinNo: string) {
    const cover = this.find(skinNo)?.cover;
    if (!cover || !this.isAllowed(cover, customer)) return false;
    const owned = this.ownedBy(customer);
    if (!owned.has(skinNo) && cover.exchangeScore) return false;
    owned.add(skinNo);
    this.used.set(customer, cover);
    return true;
  }

  /** Covers for members only are no longer in use when the membership ends. */
  private inUse(customer: Customer) {
    const cover = this.used.get(customer);
    return cover && this.isAllowed(cover, customer) ? cover : undefined;
  }

  defaultOf(customer: Customer, { cdn }: Pick<Reader, 'cdn'>): DefaultThemeInfo {
    const cover = this.inUse(customer);
    if (!cover) return noCover;
    return {
      hasDefaultSkin: 0,
      areaOneUrl: `${cdn}${cover.card}`,
      areaTwoUrl: `${cdn}${cover.missions}`,
      classic: cover.isClassic ? 1 : 0,
      starLevelId: cover.level,
    };
  }

  private own(cover: Cover, { say, cdn }: Reader): UserTheme {
    const theme = this.find(cover.skinNo)?.theme;
    return {
      themeNo: theme?.no ?? '',
      themeName: say(cover.name),
      themeUrl: `${cdn}${cover.card}`,
    };
  }

  /** The cover in use, and the customer's other covers. */
  of(customer: Customer, reader: Reader) {
    const used = this.inUse(customer);
    const others = [...this.ownedBy(customer)].flatMap((skinNo) => {
      const cover = this.find(skinNo)?.cover;
      return cover && cover !== used ? [this.own(cover, reader)] : [];
    });
    return { used: used && this.own(used, reader), others };
  }

  /** Recommends a cover once to each customer. */
  recommendation(customer: Customer, { say }: Pick<Reader, 'say'>): ThemePopup | null {
    const isFor = this.world.points.of(customer) >= enough && !this.inUse(customer);
    if (!isFor || this.told.has(customer)) return null;
    this.told.add(customer);
    const [theme] = themes.filter(({ kind }) => kind === 'everybody');
    if (!theme) return null;
    return { popupText: say(recommended), themeName: say(theme.name), themeNo: theme.no };
  }
}

const recommended = words(
  '用积分为您的会员卡换一款四季封面',
  '用積分為您的會員卡換一款四季封面',
  'Dress your member card in a season, with your points',
  'ポイントで会員カードを四季の装いに',
);

declare module './world' {
  interface World {
    covers: Covers;
  }
}

export default { covers: (world) => new Covers(world) } satisfies Subjects;
