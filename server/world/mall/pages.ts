import type {
  MallCube,
  MallFusionCubeItem,
  MallFusionLinkItem,
  MallNavigationEntry,
  MallPageModule,
  MallProducts,
} from '#/api/records/mallPage';
import type { Call } from '../../routes';
import { type Words, say as wording } from '../menu/words';
import type { Assortment } from './assortment';
import { categories } from './catalogue';
import type { Good } from './goods';

interface Reader extends Pick<Call, 'say' | 'language'> {
  cdn: string;
}

interface Link extends Omit<MallFusionLinkItem, 'src' | 'title'> {
  title?: Words;
}

// Links, as the team that composes the pages writes them

const toCategory = (id: number): Link => ({
  title: categories
    .flatMap((category) => [category, ...(category.sections ?? [])])
    .find((part) => part.id === id)?.name,
  linkPage: 'wxat-common/pages/category-detail/index?id=',
  linkType: 1,
  detailId: id,
});
const toPage = (id: keyof typeof titles): Link => ({
  title: titles[id],
  linkPage: `pages/custom/index?id=${id}`,
  linkType: 0,
});

const titles = {
  9: ['新年茶礼', '新年茶禮', 'New Year gifts', '新年のギフト'],
  12: ['一起喝茶', '一起喝茶', 'Tea time', 'お茶の時間'],
  15: ['小物好礼', '小物好禮', 'Little things', 'ちいさな贈りもの'],
  18: ['两件9折', '兩件9折', '10% off two or more', '2点以上で10%オフ'],
} satisfies Record<number, Words>;

const frame = { marginLeftRight: 12, marginUpDown: 6, radius: 8 };

type Place = Required<Pick<MallFusionCubeItem, 'width' | 'height' | 'top' | 'left'>>;

const place = (
  width: Place['width'],
  height: Place['height'],
  top: Place['top'],
  left: Place['left'],
): Place => ({ width, height, top, left });

const cubes: Record<Exclude<MallCube['name'], '1left1right'>, Place[]> = {
  '1row3': [
    place('33.33%', '100%', '0%', '0%'),
    place('33.33%', '100%', '0%', '33.33%'),
    place('33.33%', '100%', '0%', '66.66%'),
  ],
  '1left2right': [
    place('50%', '100%', '0%', '0%'),
    place('50%', '50%', '0%', '50%'),
    place('50%', '50%', '50%', '50%'),
  ],
  '1left3right': [
    place('50%', '100%', '0%', '0%'),
    place('50%', '50%', '0%', '50%'),
    place('25%', '50%', '50%', '50%'),
    place('25%', '50%', '50%', '75%'),
  ],
  '1up2down': [
    place('100%', '50%', '0%', '0%'),
    place('50%', '50%', '50%', '0%'),
    place('50%', '50%', '50%', '50%'),
  ],
};

function composer(goods: Assortment, reader: Reader) {
  const { say, cdn, language } = reader;
  /** Address of a picture that has words in the customer's language. */
  const advert = (name: string) => `${cdn}/img/mall/${name}.${language}.png`;

  const products = (
    display: MallProducts['display'],
    all: readonly Good[],
    picture?: string,
  ): MallPageModule[] =>
    all.length
      ? [
          {
            id: 'productModule',
            config: {
              ...frame,
              display,
              backgroundColor: '#ffffff',
              data: all.map((good) => goods.entry(good, reader)),
              ...(picture && { publicPicUrl: advert(picture) }),
            },
          },
        ]
      : [];

  return {
    products,
    linked: (name: string, { title, ...link }: Link = {}): MallFusionLinkItem => ({
      src: advert(name),
      title: title && say(wording(title)),
      ...link,
    }),
    /** Links to the item's category when the item is no longer sold. */
    toGood(itemNo: number): Link {
      const good = goods.find(String(itemNo));
      if (!good) return {};
      if (!goods.isSold(good)) return toCategory(good.categoryId);
      return {
        title: good.name,
        linkPage: 'wxat-common/pages/goods-detail/index?itemNo=',
        linkType: 1,
        detailId: itemNo,
      };
    },
    /** Leaves out the items that are no longer sold. */
    sold: (...itemNos: number[]) =>
      itemNos.flatMap((itemNo) => goods.find(String(itemNo)) ?? []).filter(goods.isSold),
    title: (name: Words): MallPageModule => ({
      id: 'pageInfoModule',
      config: { name: say(wording(name)) },
    }),
    blank: (height: number): MallPageModule => ({ id: 'assistBlankModule', config: { height } }),
    /** Picture with a title, above the products that it introduces. */
    heading: (name: string): MallPageModule => ({
      id: 'posterModule',
      config: { data: [{ src: advert(name) }] },
    }),
    /** One picture, or a carousel of several. The height is for a screen 750 units wide. */
    pictures: (height: number, ...data: MallFusionLinkItem[]): MallPageModule => ({
      id: 'imageModule',
      config: { ...frame, height, data },
    }),
    cube: (name: keyof typeof cubes, ...data: MallFusionLinkItem[]): MallPageModule => ({
      id: 'magicModule',
      config: {
        ...frame,
        name,
        margin: 6,
        data: data.map((item, i) => ({ ...item, ...cubes[name][i] })),
      },
    }),
    navigation: (ids: number[]): MallPageModule => ({
      id: 'navigationModule',
      config: {
        rowNum: ids.length,
        list: categories
          .filter(({ id }) => ids.includes(id))
          .map(
            ({ id, name }): MallNavigationEntry => ({
              logo: advert(`navigation-${id}`),
              link: ['category', JSON.stringify({ id, name: say(wording(name)) })],
            }),
          ),
      },
    }),
    menu: (...ids: number[]): MallPageModule => ({
      id: 'topMenuModule',
      config: {
        data: ids.flatMap((id) =>
          categories
            .filter((category) => category.id === id)
            .map(({ short }) => ({ title: say(wording(short)), linkPage: id })),
        ),
      },
    }),
  };
}

export function homePage(goods: Assortment, reader: Reader): MallPageModule[] {
  const page = composer(goods, reader);
  const ids = categories.map(({ id }) => id);
  return [
    page.pictures(
      320,
      page.linked('new-year', toPage(9)),
      page.linked('offer', toPage(18)),
      page.linked('tea-time', toPage(12)),
    ),
    page.navigation(ids.slice(0, 4)),
    page.navigation(ids.slice(4)),
    page.pictures(64, page.linked('promise')),
    page.cube(
      '1left2right',
      page.linked('winter-cup', toCategory(31)),
      page.linked('boba-friends', toCategory(332)),
      page.linked('little-things', toPage(15)),
    ),
    ...page.products('oneRowOne', page.sold(3074), 'calendar'),
    page.pictures(156, page.linked('offer-strip', toPage(18))),
    ...page.products('oneRowThree', page.sold(3011, 3061, 3012)),
    page.heading('desk'),
    page.cube(
      '1left3right',
      page.linked('desk-notes', toCategory(37)),
      page.linked('desk-tea', toCategory(322)),
      page.linked('desk-stickers', page.toGood(3073)),
      page.linked('desk-coasters', page.toGood(3084)),
    ),
    ...page.products('oneRowTwo', page.sold(3017, 3003)),
    page.blank(8),
    ...page.products('vertical', page.sold(3082, 3085, 3081), 'evening'),
    // The app lists the best-selling items below this heading.
    page.heading('best-sellers'),
  ];
}

export function customPage(
  goods: Assortment,
  id: number,
  reader: Reader,
): MallPageModule[] | undefined {
  const page = composer(goods, reader);
  const pages: Record<number, () => MallPageModule[]> = {
    9: () => [
      page.title(titles[9]),
      page.pictures(420, page.linked('new-year-hero', page.toGood(3024))),
      page.cube(
        '1row3',
        page.linked('for-parents', toCategory(321)),
        page.linked('for-colleagues', toCategory(36)),
        page.linked('for-friends', toCategory(332)),
      ),
      page.heading('new-year-gifts'),
      ...page.products('oneRowTwo', page.sold(3024, 3023, 3007, 3074)),
      page.heading('new-year-table'),
      ...page.products('vertical', page.sold(3061, 3062, 3064)),
      page.blank(24),
    ],
    12: () => [
      page.title(titles[12]),
      page.cube(
        '1row3',
        page.linked('brew-pot', toCategory(34)),
        page.linked('brew-bag', toCategory(322)),
        page.linked('brew-cold', page.toGood(3008)),
      ),
      page.menu(32, 34, 36),
    ],
    15: () => [
      page.title(titles[15]),
      page.cube(
        '1up2down',
        page.linked('little-squeak', page.toGood(3026)),
        page.linked('little-paper', page.toGood(3072)),
        page.linked('little-rain', page.toGood(3052)),
      ),
      page.menu(37, 35, 33, 38),
    ],
    18: () => [
      page.title(titles[18]),
      page.pictures(156, page.linked('offer-strip')),
      ...page.products(
        'vertical',
        goods.onSale().filter(({ isOffered }) => isOffered),
      ),
      page.blank(24),
    ],
  };
  return pages[id]?.();
}
