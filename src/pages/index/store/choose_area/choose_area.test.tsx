import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, screen, within } from '@testing-library/react-native';
import { Navigator } from '#/adapter/navigate';
import type { AreaSelection } from '#/components/shop/areaSelection';
import { AppConfig } from '#/config/appConfig';
import { eventNames } from '#/config/names';
import { off, on } from '#/framework/pageResults';
import { setStorage } from '#/platform/storageUtil';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { pass } from '#/testing/steps';
import ChooseAreaPage from './index';

const path = '/api/service-sale/vip/openapi/area/include-country';
const cacheKey = `choose_area_key-${AppConfig.wxVersion}`;
const shenzhen = '156440300';

let chosen: AreaSelection[];
let page: ChooseAreaPage;
const back = jest.spyOn(Navigator, 'back');

beforeEach(async () => {
  await AsyncStorage.clear();
  back.mockReset();
  chosen = [];
  on(eventNames.storeSelectArea, (area) => void chosen.push(area));
});
afterEach(() => {
  off(eventNames.storeSelectArea);
  page.dispose();
});
async function open(params: ConstructorParameters<typeof ChooseAreaPage>[0], language = 'zh-CN') {
  page = new ChooseAreaPage(params);
  await showPage(page, language);
}
const tap = (name: string, role: 'radio' | 'tab' = 'radio') =>
  fireEvent.press(screen.getByRole(role, { name }));
/** The open tab and its rows. Selected ones are in brackets. */
const view = () => [
  ['country', 'city', 'district'][page.currentTab],
  ...screen.queryAllByRole('radio').map((row) => {
    const name = within(row).getByText(/./).props.children;
    return row.props.accessibilityState.checked ? `[${name}]` : name;
  }),
];

test('opens at the customer’s city, and passes the chosen district to the list of shops', async () => {
  await open({ cityCode: shenzhen, districtCode: '156440302' });
  expect(view()).toEqual(['country', '[中国]', '日本', '新加坡']);
  // Taps are ignored until the list has stopped moving.
  tap('日本');
  await pass(500);
  const districts = ['全部区域', '南山区', '[福田区]', '罗湖区', '宝安区', '龙华区'];
  expect(view()).toEqual(['district', ...districts]);
  await pass(100);
  tap('南山区');
  tap('罗湖区');
  expect(chosen).toEqual([
    expect.objectContaining({
      country: expect.objectContaining({ code: '156' }),
      city: expect.objectContaining({ city_code: shenzhen }),
      district: { name: '南山区', name_en: 'Nanshan', code: '156440301' },
    }),
  ]);
  expect(back).toHaveBeenCalledTimes(1);
});

test('a whole city abroad can be chosen, in Latin letters', async () => {
  await open({ cityCode: '392130000' }, 'ja-JP');
  await pass(600);
  expect(view()[0]).toBe('city');
  // Without a city there are no districts.
  tap('すべての地区', 'tab');
  expect(view()[0]).toBe('city');
  await pass(600);
  tap('China', 'tab');
  await pass(600);
  tap('Japan');
  await pass(600);
  expect(view()).toEqual(['city', 'Tokyo', 'Osaka']);
  tap('Tokyo');
  await pass(600);
  expect(view()).toEqual(['district', '[All regions]', 'Shibuya', 'Shinjuku']);
  tap('All regions');
  expect(chosen[0]).toMatchObject({ city: { city_code: '392130000' }, district: undefined });
});

test('the last of several current cities is selected', async () => {
  const city = (name: string, is_current: 0 | 1) => ({
    ...{ name, name_en: name, city_code: name, is_current, district: [] },
  });
  const data = [
    { name: 'X', name_en: 'X', code: '1', city: [city('A', 0), city('B', 1), city('C', 0)] },
  ];
  standIn().switches.answer({ path, code: 0, data });
  await open({ cityCode: 'A' });
  await pass(600);
  tap('B', 'tab');
  await pass(600);
  expect(view()).toEqual(['city', '[A]', '[B]', 'C']);
});

test('cached areas open without a response; an invalid cache is ignored', async () => {
  await setStorage(cacheKey, { list: 'of an earlier app' });
  standIn().switches.answer({ path, code: 500 });
  standIn().switches.answer({ path, code: 0, data: [{ name: 'A city' }] });
  standIn().switches.answer({ path, none: true });
  const reload = async () => {
    fireEvent.press(screen.getByRole('button', { name: '重新加载' }));
    await act(settled);
  };
  await open({ cityCode: shenzhen });
  await reload();
  await reload();
  await pass(8000);
  await reload();
  expect(view()[0]).toBe('country');
  screen.unmount();
  page.dispose();

  standIn().switches.answer({ path, none: true });
  await open({ cityCode: shenzhen });
  await pass(600);
  expect(view()).toContain('[全部区域]');
});
