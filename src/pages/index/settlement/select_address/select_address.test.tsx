import { fireEvent, screen } from '@testing-library/react-native';
import { type AppEventPayloads, AppEvents } from '#/adapter/appEvents';
import { LocationAdapter, type LocationFix } from '#/adapter/location';
import { Navigator } from '#/adapter/navigate';
import { MapPlaceApi } from '#/api/mapPlace';
import { eventNames, localStorageKeys } from '#/config/names';
import { feedbackState, hideToast } from '#/framework/feedbackState';
import { u } from '#/framework/units';
import { setStorage } from '#/platform/storageUtil';
import { searchUntilFound } from '#/testing/lateFix';
import { layOut } from '#/testing/phoneLayout';
import { showPage } from '#/testing/render';
import { standIn } from '#/testing/setup';
import { pass, press } from '#/testing/steps';
import { joinAddress } from './_index/places';
import SelectAddressPage from './index';

const geoPath = '/map/v3/geocode/regeo';
const searchPath = '/map/v3/place/text';

const here = { latitude: 22.5178, longitude: 113.9392 };
let back: jest.SpyInstance;
let chosen: AppEventPayloads['rnSelectAddress'][0][];
let page: SelectAddressPage;

beforeEach(() => {
  back = jest.spyOn(Navigator, 'back').mockImplementation(() => {});
  jest.spyOn(LocationAdapter, 'getLocation').mockResolvedValue(here as LocationFix);
  chosen = [];
  const { events } = AppEvents.getInstance();
  events.off(eventNames.mapSelectAddress);
  events.on(eventNames.mapSelectAddress, (place) => chosen.push(place));
});
afterEach(() => {
  page.dispose();
  hideToast();
  jest.restoreAllMocks();
});

const open = (language = 'zh-CN') => {
  page = new SelectAddressPage({});
  return showPage(page, language);
};
const write = async (text: string) => {
  fireEvent.changeText(screen.getByRole('searchbox'), text);
  await pass(300);
};

const calls = (path: string) =>
  standIn()
    .switches.calls.filter((call) => call.path === path)
    .map(({ query }) => query);
const rows = () => screen.queryAllByRole('button', { name: /号/ });
const camera = () => screen.root.findByType('MapView' as never).props.camera;

const place = (name: string, more: object = {}) => ({
  id: name,
  name,
  type: '住宅',
  address: '1号',
  location: '114.1,22.6',
  ...more,
});
const answer = (component: object, pois: object[], formatted_address = '那里') => ({
  path: geoPath,
  text: JSON.stringify({
    infocode: '10000',
    regeocode: { formatted_address, addressComponent: component, pois },
  }),
});

test('lists the customer’s position and the places around it, and returns the chosen one', async () => {
  await open();
  expect(calls(geoPath)).toEqual([
    { key: expect.any(String), extensions: 'all', location: '113.9392,22.5178' },
  ]);
  expect(screen.getByRole('button', { selected: true })).toHaveTextContent(/^深圳市南山区/);
  expect(camera().center).toEqual(here);

  const other = rows()[3] as NonNullable<ReturnType<typeof rows>[0]>;
  fireEvent.press(other);
  expect(other).toBeSelected();
  const { center } = camera();
  expect(center).not.toEqual(here);

  await press('确定');
  expect(chosen).toEqual([
    {
      name: expect.any(String),
      address: expect.stringMatching(/^广东省深圳市南山区.*号$/),
      province: '广东省',
      city: '深圳市',
      country: '中国',
      citycode: '0755',
      adcode: '440301',
      ...center,
    },
  ]);
  expect(other).toHaveTextContent(new RegExp(`^${chosen[0]?.name}`));
  expect(back).toHaveBeenCalledTimes(1);
});

test('the map can return to the chosen place after it was dragged away', async () => {
  await open();
  fireEvent.press(screen.getByRole('button', { name: '回到所选位置' }));
  expect(camera().center).not.toEqual(here);
  await pass(100);
  expect(camera().center).toEqual(here);
});

test('without a response nothing can be confirmed, but the search still works', async () => {
  jest.spyOn(LocationAdapter, 'getLocation').mockResolvedValue(null);
  standIn().switches.answer({ path: geoPath, status: 500 });
  await open();
  expect(calls(geoPath)[0]?.location).toBe('113.941844,22.519455');
  await press('确定');
  await press('回到所选位置');
  expect([chosen, back.mock.calls]).toEqual([[], []]);

  await press('搜索小区、写字楼或学校');
  await write('九龍公園');
  await press(/九龍公園/);
  expect(screen.getByRole('button', { selected: true })).toHaveTextContent(/^九龍公園香港/);
  await press('确定');
  expect(chosen[0]).toMatchObject({ name: '九龍公園', city: '香港', citycode: '1852' });
});

describe('while the phone still searches for its position', () => {
  const guangzhou = [23.132, 113.322] as const;
  const chosenRow = () => screen.getByRole('button', { selected: true, hidden: true });

  test('the customer can search, and keeps the text when the map moves to the position', async () => {
    const find = searchUntilFound(...guangzhou);
    await open();
    await pass(1500);
    expect(feedbackState.isWaiting).toBe(false);
    expect(chosenRow()).toHaveTextContent(/^深圳市/);
    await press('搜索小区、写字楼或学校');
    await write('公园');
    standIn().switches.answer({ path: geoPath, delay: 3000 });
    await find();
    expect(feedbackState.isWaiting).toBe(false);
    await pass(3000);
    expect(screen.getByRole('searchbox').props.value).toBe('公园');
    await write('公园前');
    expect(calls(searchPath).map(({ city }) => city)).toEqual(['深圳市', '广州市']);
    await press('取消');
    expect(chosenRow()).toHaveTextContent(/^广州市/);
  });

  test('the map stays where it is if the customer has chosen a place', async () => {
    const find = searchUntilFound(...guangzhou);
    await open();
    await pass(1500);
    fireEvent.press(rows()[2] as never);
    const { center } = camera();
    await find();
    expect(calls(geoPath)).toHaveLength(2);
    expect(camera().center).toEqual(center);
    expect(chosenRow()).toHaveTextContent(/深圳市/);
  });
});

describe('the search', () => {
  const search = (name: string) => ({
    path: searchPath,
    text: JSON.stringify({ infocode: '10000', pois: [place(name)] }),
  });

  test('starts when the customer pauses typing, and shows only the results for the latest text', async () => {
    await open();
    await press('搜索小区、写字楼或学校');
    fireEvent.changeText(screen.getByRole('searchbox'), '松');
    standIn().switches.answer({ ...search('慢'), delay: 3000 });
    await write('松石');
    standIn().switches.answer(search('快'));
    await write('松石花');
    await pass(3000);
    expect(calls(searchPath).map(({ keywords, city, page }) => [keywords, city, page])).toEqual([
      ['松石', '深圳市', '1'],
      ['松石花', '深圳市', '1'],
    ]);
    expect(screen.queryByText('慢')).toBeNull();
    expect(screen.getByText('快')).toBeOnTheScreen();

    await write('');
    expect(screen.getByText('快')).toBeOnTheScreen();
    standIn().switches.answer({ ...search('慢'), delay: 3000 });
    await write('石');
    await press('清除文字');
    await pass(3000);
    expect([screen.queryByText('快'), screen.queryByText('慢')]).toEqual([null, null]);
    expect(screen.getByRole('searchbox').props.value).toBe('');
    await press('取消');
    expect(screen.queryByRole('searchbox')).toBeNull();
  });

  test('has room for the whole name of its button in any language', async () => {
    await open('ja-JP');
    await press('建物名や地名で検索');
    await pass(600);
    const button = (await layOut()).find(({ content }) => content === 'キャンセル');
    expect(button?.place.width).toBeCloseTo(u(5 * 14), 0);
  });

  test('shows that it is under way until there are places', async () => {
    const isBusy = () => !!screen.queryByLabelText('加载中…');
    await open();
    await press('搜索小区、写字楼或学校');
    standIn().switches.answer({ ...search('慢'), delay: 3000 });
    await write('松');
    expect(isBusy()).toBe(false);
    await pass(300);
    expect(isBusy()).toBe(true);
    await write('');
    expect(isBusy()).toBe(false);
    standIn().switches.answer({ ...search('快'), delay: 3000 });
    await write('松石');
    await pass(300);
    expect(isBusy()).toBe(true);
    await pass(3000);
    expect([isBusy(), !!screen.queryByText('快')]).toEqual([false, true]);
  });

  test('lists the chosen result first, and only once; a failure leaves the list unchanged', async () => {
    await open();
    const before = rows().length;
    const find = async () => {
      await press('搜索小区、写字楼或学校');
      standIn().switches.answer(search('我家'));
      await write('我家');
    };
    await find();
    standIn().switches.answer({ path: geoPath, status: 500 });
    await press(/我家/);
    expect(rows()).toHaveLength(before);

    await find();
    const component = { province: '上海市', city: [], district: '静安区' };
    standIn().switches.answer(
      answer(component, [place('我家'), place('邻居', { location: undefined })]),
    );
    await press(/我家/);
    expect(
      rows().map((row) => row.props.accessibilityState?.selected ?? row.props['aria-selected']),
    ).toEqual([true, false]);
    expect(screen.getByText('上海市静安区1号')).toBeOnTheScreen();
    await press(/邻居/);
    await press('确定');
    expect(chosen[0]).toMatchObject({ name: '邻居', city: '', latitude: 0, longitude: 0 });
  });
});

test.each([
  ['北京市朝阳区建国路', '北京市', '北京市'],
  ['湖北省仙桃市钱沟路', '湖北省', '仙桃市'],
  ['香港特别行政区中西区', '香港特别行政区', '香港特别行政区'],
  ['那里', '', '深圳'],
])('if the response names no city, the search at %s (%s) is in %s', async (at, province, city) => {
  standIn().switches.answer(answer({ province, city: [] }, [], at));
  await open();
  await press('搜索小区、写字楼或学校');
  await write('茶');
  expect(calls(searchPath)[0]?.city).toBe(city);
  expect(screen.getByRole('button', { selected: true, hidden: true })).toBeTruthy();
});

test('begins at the customer’s last shop if the phone keeps its position to itself', async () => {
  jest.spyOn(LocationAdapter, 'getLocation').mockResolvedValue(null);
  const place = { latitude: '31.2292', longitude: '121.4536' };
  await setStorage(localStorageKeys.shop, { id: 1, ...place });
  standIn().switches.answer({ path: geoPath, status: 500, times: 1 });
  await open();
  expect(camera().center).toEqual({ latitude: 31.2292, longitude: 121.4536 });
  page.dispose();
  await open();
  expect(calls(geoPath)[0]?.location).toBe('121.4536,31.2292');
  expect(rows()[0]).toHaveTextContent(/上海市静安区/);
});

test('regions and topics are left out of the places', async () => {
  const pois = [
    place('家'),
    place('区', { type: '地名;普通地名' }),
    place('热', { type: '热点地名' }),
  ];
  standIn().switches.answer(answer({}, pois));
  const { data } = await MapPlaceApi.getGeoCode('114,22', 'all');
  expect(data?.pois.map(({ name }) => name)).toEqual(['家']);

  await MapPlaceApi.getGeoCode('0,22');
  await MapPlaceApi.getPOI('茶');
  expect(calls(geoPath).at(-1)).toEqual({ key: expect.any(String), extensions: 'base' });
  expect(calls(searchPath).at(-1)).toMatchObject({ keywords: '茶', extensions: 'all' });
});

test.each([
  [['广东省', '深圳市', '', '松石路', '8号'], '广东省深圳市松石路8号'],
  [['深圳市', '南山区', '1号路', '1号'], '深圳市南山区1号路1号'],
  [['上海市', '上海市', '静安区', ''], '上海市静安区'],
  [['東京都', '東京', '渋谷区'], '東京都渋谷区'],
  [['Guangdong', 'Shenzhen', '8 Songshi Road'], '8 Songshi Road, Shenzhen, Guangdong'],
  [['Singapore', 'Singapore', 'Orchard Road', '12'], '12 Orchard Road, Singapore'],
  [['香港', 'Canton Road', '8'], '香港Canton Road 8'],
  [['', ''], ''],
])('%j is one address', (parts, whole) => {
  expect(joinAddress(...parts)).toBe(whole);
});
