import type {
  MallFusionLinkItem,
  MallNavigationEntry,
  MallPageModule,
} from '#/api/records/mallPage';
import type { Call } from '../../routes';
import { type Words, say as wording } from '../menu/words';
import { categories } from './catalogue';
import type { Goods } from './goods';

interface Reader extends Pick<Call, 'say'> {
  cdn: string;
}

// Links, as the team that composes the pages writes them

const toGood = (itemNo: number) => ({
  linkPage: 'wxat-common/pages/goods-detail/index?itemNo=',
  linkType: 1,
  detailId: itemNo,
});
const toCategory = (id: number) => ({
  linkPage: 'wxat-common/pages/category-detail/index?id=',
  linkType: 1,
  detailId: id,
});
const toPage = (id: number) => ({ linkPage: `pages/custom/index?id=${id}`, linkType: 0 });

const frame = { marginLeftRight: 12, marginUpDown: 6, radius: 8 };

function composer(goods: Goods, reader: Reader) {
  const { say, cdn } = reader;
  const linked = (picture: string, link: Partial<MallFusionLinkItem>): MallFusionLinkItem => ({
    src: `${cdn}/img/${picture}.png`,
    ...link,
  });
  return {
    linked,
    title: (name: Words): MallPageModule => ({
      id: 'pageInfoModule',
      config: { name: say(wording(name)) },
    }),
    blank: (height: number): MallPageModule => ({ id: 'assistBlankModule', config: { height } }),
    /** What of the goods is still sold. */
    goods: (...itemNos: number[]) =>
      itemNos.flatMap((itemNo) => {
        const good = goods.find(String(itemNo));
        return good && goods.isSold(good) ? [goods.entry(good, reader)] : [];
      }),
    navigation: categories.map(
      ({ id, name, picture }): MallNavigationEntry => ({
        logo: `${cdn}/img/goods/${picture}.png`,
        link: ['category', JSON.stringify({ id, name: say(wording(name)) })],
      }),
    ),
    menu: (...ids: number[]): MallPageModule => ({
      id: 'topMenuModule',
      config: {
        data: categories
          .filter(({ id }) => ids.includes(id))
          .map(({ id, name }) => ({ title: say(wording(name)), linkPage: id })),
      },
    }),
  };
}

export function homePage(goods: Goods, reader: Reader): MallPageModule[] {
  const page = composer(goods, reader);
  return [
    {
      id: 'imageModule',
      config: {
        ...frame,
        height: 320,
        data: [
          page.linked('scene/home-banner-1', toPage(9)),
          page.linked('scene/home-banner-2', toGood(3023)),
          page.linked('scene/home-banner-3', toCategory(32)),
        ],
      },
    },
    {
      id: 'navigationModule',
      config: { marginLeftRight: 12, rowNum: 4, list: page.navigation.slice(0, 4) },
    },
    {
      id: 'navigationModule',
      config: { marginLeftRight: 12, rowNum: 4, list: page.navigation.slice(4) },
    },
    {
      id: 'magicModule',
      config: {
        name: '1left2right',
        margin: 6,
        ...frame,
        data: [
          {
            ...page.linked('goods/gift-box-red', toPage(9)),
            width: '50%',
            height: '100%',
            top: '0%',
            left: '0%',
          },
          {
            ...page.linked('scene/home-banner-4', toPage(12)),
            width: '50%',
            height: '50%',
            top: '0%',
            left: '50%',
          },
          {
            ...page.linked('scene/home-banner-3', toPage(15)),
            width: '50%',
            height: '50%',
            top: '50%',
            left: '50%',
          },
        ],
      },
    },
    {
      id: 'productModule',
      config: {
        ...frame,
        display: 'oneRowTwo',
        backgroundColor: '#ffffff',
        data: page.goods(3001, 3011, 3022, 3061),
      },
    },
    {
      id: 'productModule',
      config: {
        ...frame,
        display: 'vertical',
        backgroundColor: '#ffffff',
        data: page.goods(3006, 3082),
      },
    },
  ];
}

/** Undefined: there is no such page. */
export function customPage(goods: Goods, id: number, reader: Reader): MallPageModule[] | undefined {
  const page = composer(goods, reader);
  const pages: Record<number, () => MallPageModule[]> = {
    9: () => [
      page.title(['新年茶礼', '新年茶禮', 'New Year gifts', '新年のギフト']),
      { id: 'posterModule', config: { data: [page.linked('scene/home-banner-1', toGood(3024))] } },
      {
        id: 'productModule',
        config: {
          ...frame,
          display: 'oneRowOne',
          backgroundColor: '#ffffff',
          data: page.goods(3024, 3023, 3007),
        },
      },
    ],
    12: () => [
      page.title(['一起喝茶', '一起喝茶', 'Tea time', 'お茶の時間']),
      page.menu(32, 34, 36),
    ],
    15: () => [
      page.title(['小物好礼', '小物好禮', 'Little things', 'ちいさな贈りもの']),
      page.menu(37, 35, 33, 38),
    ],
  };
  return pages[id]?.();
}
