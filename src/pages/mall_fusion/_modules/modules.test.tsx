/*
 * Checks the modules of a composed page from the server's text to the customer's tap: where links
 * lead, how mosaics are measured, and what is drawn from broken or sold-out data. Several cases
 * send JSON through mallPageIn first, so reading and drawing are tested together. Where a tap is
 * followed, a spy replaces Navigator.to, and its calls are compared instead of a page being
 * opened.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { Navigator } from '#/adapter/navigate';
import { Analytics } from '#/api/analytics';
import type { MallGoodsEntry } from '#/api/records/mall';
import {
  type ConfigOf,
  type MallCube,
  type MallFusionCubeItem,
  mallPageIn,
} from '#/api/records/mallPage';
import { show } from '#/testing/render';
import { cubePlaces } from './cubePlaces';
import { MallFusionLinkHandler, targetOf } from './MallFusionLinkHandler';
import { MallModules } from './MallModules';

const detail = '/pages/mall_fusion/product_detail/index';
const category = '/pages/mall_fusion/category_detail/index';
const composed = '/pages/mall_fusion/product_list/index';
/**
 * Ends in an open parameter, which the handler is expected to complete with detailId.
 */
const toGoods = 'wxat-common/pages/goods-detail/index?itemNo=';

// Without this, spies would carry their calls into the next case, where the whole call list is
// compared.
beforeEach(() => jest.restoreAllMocks());

// An item number stays text, so 00123 keeps its zeros, and it is encoded, so A&isSeckill=1 can't
// add a parameter of its own. Pages under pages/custom get their whole query packed into
// queryParam: id=9 becomes id%3D9. An address that matches no known page leads nowhere, even if it
// is the name of an inherited property such as constructor.
test.each([
  [{ linkPage: toGoods, linkType: 1, detailId: 'A100' }, `${detail}?itemNo=A100`],
  [{ linkPage: toGoods, linkType: 1, detailId: '00123' }, `${detail}?itemNo=00123`],
  [
    { linkPage: toGoods, linkType: 1, detailId: 'A&isSeckill=1' },
    `${detail}?itemNo=A%26isSeckill%3D1`,
  ],
  [
    { linkPage: 'wxat-common/pages/category-detail/index?id=', linkType: 1, detailId: 12 },
    `${category}?categoryId=12`,
  ],
  [{ linkPage: 'pages/custom/index?id=9', linkType: 0 }, `${composed}?queryParam=id%3D9`],
  [
    { linkPage: 'pages/custom/index?id=', linkType: 1, detailId: 9 },
    `${composed}?queryParam=id%3D9`,
  ],
  [
    { linkPage: 'pages/custom/index?id=9&from=home' },
    `${composed}?queryParam=id%3D9%26from%3Dhome`,
  ],
  [{ linkPage: 'javascript:alert(1)', linkType: 1, detailId: 9 }, undefined],
  [{ linkPage: 'constructor' }, undefined],
  [{}, undefined],
])('the picture with %j leads to %s, and its tap is counted', (link, address) => {
  const open = jest.spyOn(Navigator, 'to').mockImplementation();
  const count = jest.spyOn(Analytics, 'postUserBase').mockImplementation();
  const config = { data: [{ src: 'a.png', ...link }] };
  // The link goes through the parser first, so the handler gets the picture in the form that a
  // drawn module would hold.
  const [poster] = mallPageIn(JSON.stringify([{ id: 'posterModule', config }])) ?? [];
  const { data: [picture] = [] } = { ...poster?.config } as ConfigOf<'posterModule'>;
  MallFusionLinkHandler(picture ?? { src: '' }, 2);
  // The whole list is compared: one call with one argument, or no call at all. The click is
  // counted even if the link leads nowhere.
  expect(open.mock.calls).toEqual(address ? [[address]] : []);
  const data = { eventId: '1.4.2.1', imgUrl: 'a.png', idx: 2 };
  expect(count).toHaveBeenCalledWith({ type: 'click', data });
});

// The second value is JSON text with the target's id. A missing id, an object as id, null, cut-off
// JSON and an unknown kind give no address instead of an exception.
test.each([
  ['category', '{"id":12,"name":"Tea & cups"}', `${category}?categoryId=12&name=Tea%20%26%20cups`],
  ['custom', '{"id":"pages/custom/index?id=9"}', `${composed}?queryParam=id%3D9`],
  ['category', '{"name":"Tea"}', undefined],
  ['category', '{"id":{}}', undefined],
  ['category', 'null', undefined],
  ['category', '{', undefined],
  ['else', '{"id":12}', undefined],
] as const)('the icon with %s %s leads to %s', (kind, text, address) => {
  // The cast gets the unknown kind 'else' past the compiler; the value itself stays the same at
  // run time.
  expect(targetOf([kind as 'custom', text]).address).toBe(address);
});

/**
 * The shares come in this order, while the expected numbers below start with left and top.
 */
type Place = readonly [width: string, height: string, top: string, left: string];

/**
 * A row holds the layout's name, the expected height, the shares sent for its pictures, and their
 * expected left, top, width and height. For 1up2down, a window of 375 with side margins of 12 and
 * one gap of 4 leaves 375 - 24 - 4 = 347, so a half is 173.5 wide and the right one starts at
 * 173.5 + 4 = 177.5. The upper picture also covers the gap: 347 + 4 = 351.
 */
const mosaics: [MallCube['name'], number, Place[], number[][]][] = [
  [
    '1row3',
    161.64,
    [
      ['33.33%', '100%', '0%', '0%'],
      ['33.33%', '100%', '0%', '33.33%'],
      ['33.33%', '100%', '0%', '66.66%'],
    ],
    [
      [0, 0, 114.32, 157.64],
      [118.32, 0, 114.32, 157.64],
      [236.64, 0, 114.32, 157.64],
    ],
  ],
  [
    '1left1right',
    80,
    [
      ['50%', '100%', '0%', '0%'],
      ['50%', '100%', '0%', '50%'],
    ],
    [
      [0, 0, 173.5, 80],
      [177.5, 0, 173.5, 80],
    ],
  ],
  [
    '1left2right',
    163.52,
    [
      ['50%', '100%', '0%', '0%'],
      ['50%', '50%', '0%', '50%'],
      ['50%', '50%', '50%', '50%'],
    ],
    [
      [0, 0, 150.94, 163.52],
      [154.94, 0, 196.05, 79.76],
      [154.94, 83.76, 196.05, 79.76],
    ],
  ],
  [
    '1up2down',
    163.52,
    [
      ['100%', '50%', '0%', '0%'],
      ['50%', '50%', '50%', '0%'],
      ['50%', '50%', '50%', '50%'],
    ],
    [
      [0, 0, 351, 79.76],
      [0, 83.76, 173.5, 79.76],
      [177.5, 83.76, 173.5, 79.76],
    ],
  ],
  [
    '1left3right',
    161.64,
    [
      ['50%', '100%', '0%', '0%'],
      ['50%', '50%', '0%', '50%'],
      ['25%', '50%', '50%', '50%'],
      ['25%', '50%', '50%', '75%'],
    ],
    [
      [0, 0, 171.5, 161.64],
      [175.5, 0, 175.5, 78.82],
      [175.5, 82.82, 85.75, 78.82],
      [265.25, 82.82, 85.75, 78.82],
    ],
  ],
];

test.each(mosaics)(
  'the pictures of the mosaic %s fill its area',
  (name, height, pictures, places) => {
    const data = pictures.map(
      ([width, high, top, left]) =>
        ({ src: 'a.png', width, height: high, top, left }) as MallFusionCubeItem,
    );
    const cube = cubePlaces({ name, data, marginLeftRight: 12, margin: 4 }, 375);
    // One decimal digit allows a difference under 0.05, which absorbs the rounding of the numbers
    // in the table.
    expect(cube.height).toBeCloseTo(height, 1);
    places.forEach(([left, top, width, high], index) => {
      const place = cube.places[index];
      expect(place?.left).toBeCloseTo(left ?? 0, 1);
      expect(place?.top).toBeCloseTo(top ?? 0, 1);
      expect(place?.width).toBeCloseTo(width ?? 0, 1);
      expect(place?.height).toBeCloseTo(high ?? 0, 1);
    });
  },
);

test('a picture without an address keeps its place in a mosaic', () => {
  const config = { name: '1left2right', data: [{ width: '50%' }, { src: 'a.png' }] };
  const [cube] = mallPageIn(JSON.stringify([{ id: 'magicModule', config }])) ?? [];
  expect(cube?.config).toMatchObject({ data: [{ src: '' }, { src: 'a.png' }] });
});

// The entries break in different ways: no object, no id, an unknown id, the inherited name
// toString, no config, or fields of the wrong type. If one of them threw while the list is read or
// drawn, the cup wouldn't be found.
test('unknown or broken modules are left out', async () => {
  const goods = { itemNo: '3001', name: 'Glass cup', salePrice: 1999, itemStock: 5 };
  const module = (id: string, config?: unknown) => ({ id, config });
  const modules = mallPageIn(
    JSON.stringify([
      null,
      'text',
      { config: {} },
      module('videoModule', { src: 'a.mp4' }),
      module('toString', {}),
      module('posterModule'),
      module('imageModule', { data: 'none', height: 'high' }),
      module('imageModule', { data: [null, {}, { src: 1 }], marginUpDown: null }),
      module('navigationModule', { list: [{ logo: 'a.png' }, { logo: 'a.png', link: [] }] }),
      module('magicModule', { name: '2by2', data: [{ src: 'a.png', left: 'constructor' }] }),
      module('productModule', { display: 'round', data: [goods] }),
      module('productModule', { display: 'vertical', data: [{}, { ...goods, activities: 'no' }] }),
      module('assistBlankModule', { height: {} }),
    ]),
  );
  await show(<MallModules modules={modules ?? []} />);
  // getByRole fails for several matches as well as for none, so just one of the two product
  // modules may draw the cup. Its price of 1999 is shown as ￥19.99.
  expect(screen.getByRole('link', { name: /Glass cup/ })).toHaveTextContent(/￥19\.99.*Buy now/);

  // Broken JSON, JSON that isn't a list, and a value that isn't text give undefined, which callers
  // can tell from a page without modules.
  expect(mallPageIn('{')).toBeUndefined();
  expect(mallPageIn('{"id":1}')).toBeUndefined();
  expect(mallPageIn({ id: 1 })).toBeUndefined();
});

test('goods link to their page even if they are sold out', async () => {
  const open = jest.spyOn(Navigator, 'to').mockImplementation();
  const data: MallGoodsEntry[] = [
    { itemNo: '1', name: 'Cup', thumbnail: '', salePrice: 1999, itemStock: 2 },
    { itemNo: '2', name: 'Pot', thumbnail: '', salePrice: 5000, itemStock: 0 },
    { itemNo: '3', name: 'Tea', thumbnail: '', salePrice: 5000 },
  ];
  const displays = ['oneRowOne', 'oneRowTwo', 'oneRowThree', 'vertical'] as const;
  // The same goods are drawn in each listed layout, so the Pot with a stock of 0 has to stay a
  // link in each.
  for (const display of displays) {
    const drawn = await show(
      <MallModules modules={[{ id: 'productModule', config: { display, data } }]} />,
    );
    expect(screen.getAllByText('Sold out')).toHaveLength(2);
    fireEvent.press(screen.getByRole('link', { name: /Pot/ }));
    expect(open).toHaveBeenLastCalledWith(`${detail}?itemNo=2`);
    drawn.unmount();
  }
});
