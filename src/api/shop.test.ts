import { signIn } from '#/testing/customer';
import { standIn } from '#/testing/setup';
import { getAddressListNew, redoGetAddressList } from './address';
import { getCustomPageConfig } from './mall';
import {
  getClosetStore,
  getDistanceWithShop,
  getProductDetail,
  getShopBeforeClosed,
  getStoreAds,
  getStoreMenu,
} from './shop';
import { getStoreBySearch, getStoresList } from './shopDirectory';

beforeEach(() => void signIn());

const here = '113.9,22.5';

test.each<[name: string, call: () => Promise<unknown>, query: object]>([
  [
    'a position and a shop',
    () => getClosetStore({ location: here, shopId: 5 }),
    { location: here, id: '5' },
  ],
  ['a position on the equator', () => getClosetStore({ location: '9.4,0' }), { location: '9.4,0' }],
  ['no position without a longitude', () => getClosetStore({ location: '0,22.5' }), {}],
  ['no empty position', () => getClosetStore({ location: '' }), {}],
  [
    'only the known one of two positions',
    () => getDistanceWithShop({ destination: here, origin: ',22.5' }),
    { destination: here },
  ],
  [
    'any position along with a name',
    () => getStoreBySearch({ name: '茶', user_location: '0,1' }),
    { name: '茶', user_location: '0,1' },
  ],
  ['the city 0', () => getStoresList({ cityCode: 0, userLocation: '0,0' }), { city_code: '0' }],
  [
    'no city where none is chosen',
    () => getStoresList({ countryCode: '156' }),
    { country_code: '156' },
  ],
  ['0 for the menu', () => getStoreMenu({ shopId: 5 }), { shopId: '5', menuType: '0' }],
  [
    '1 for the menu of group orders',
    () => getStoreMenu({ shopId: 5, menuType: true }),
    { shopId: '5', menuType: '1' },
  ],
  ['the shop for its advertisements', () => getStoreAds({ shopId: 5 }), { shop_id: '5' }],
  [
    'no shop for advertisements of the gift cards',
    () => getStoreAds({ giftCard: true, shopId: 5 }),
    { giftCard: 'true', shopId: 'null' },
  ],
  ['no coordinates that are both 0', () => getAddressListNew({ latitude: 0, longitude: '0' }), {}],
  [
    'coordinates of which one is 0',
    () => getAddressListNew({ latitude: 0, longitude: 9.4, shop_id: 5 }),
    { latitude: '0', longitude: '9.4', shop_id: '5' },
  ],
  [
    'the query of a composed page as it is written',
    () => getCustomPageConfig({ par: 'index=pages/custom/index?id=9' }),
    { index: 'pages/custom/index?id=9' },
  ],
])('sends %s', async (_name, call, query) => {
  const { switches } = standIn();
  switches.answer({ path: '/api/', code: 0 });
  await call();
  expect(switches.calls.map((seen) => seen.query)).toEqual([query]);
});

test('only the addresses of a response are returned', async () => {
  const answered = async (code: number, data: unknown) => {
    standIn().switches.answer({ path: '/api/', code, data });
    return redoGetAddressList({});
  };
  expect(await answered(0, { addressList: [{ id: 7 }] })).toMatchObject({ data: [{ id: 7 }] });
  expect(await answered(0, { locationInfo: 'null' })).toMatchObject({ code: 0, data: [] });
  expect(await answered(0, null)).toMatchObject({ code: 600 });
  expect(await answered(1206, { desc: 'busy' })).toMatchObject({ code: 1206, data: undefined });
});

test.each([
  [null, undefined],
  [{}, undefined],
  [{ zolveaPopup: {} }, undefined],
  [{ zolveaPopup: { title: 'Closing' } }, { title: 'Closing', content: '' }],
])('of %j, the notice before a shop closes is %j', async (data, notice) => {
  standIn().switches.answer({ path: '/api/', code: 0, data });
  const answer = await getShopBeforeClosed(1);
  expect([answer.code, answer.data?.zolveaPopup]).toEqual([0, notice]);
});

test.each([
  ['0', 0, false],
  ['1', 1, true],
  [false, 0, false],
  [true, 1, true],
])('a shop whose night surcharge and tax are sent as %j', async (sent, isNight, isTaxed) => {
  const fees = { is_increase_delivery_fee: sent, tax_rate: { showTaxExcludePrice: sent } };
  standIn().switches.answer({ path: '/api/', code: 0, data: { id: 1, name: 'Bund', ...fees } });
  const answer = await getClosetStore({ location: '' });
  expect(answer.data).toMatchObject({
    is_increase_delivery_fee: isNight,
    tax_rate: { showTaxExcludePrice: isTaxed },
  });
});

test('variants without a price are left out, and others are in stock unless they say otherwise', async () => {
  const sold = [
    { id: 3, price: '18' },
    { id: 4, price: 18, is_enable: 0 },
  ];
  const skus = [{ id: 1 }, { id: 2, price: '' }, ...sold];
  const data = { products: [{ product_id: '7', skus }, { skus }] };
  standIn().switches.answer({ path: '/api/', code: 0, data });
  const answer = await getProductDetail({ shopId: 1, productIds: '7' });
  expect(answer.data?.products).toMatchObject([
    {
      product_id: 7,
      skus: [
        { id: 3, price: 18, is_enable: true, materials: [] },
        { id: 4, is_enable: false },
      ],
    },
  ]);
});
