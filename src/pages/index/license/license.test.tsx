import { screen } from '@testing-library/react-native';
import { LocationAdapter, type LocationFix } from '#/adapter/location';
import { AppConfig } from '#/config/appConfig';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { PageFrame } from '#/framework/frame';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { standIn } from '#/testing/setup';
import { pass, press } from '#/testing/steps';
import LicensePage from './index';
import LicenseReportPage from './report';

const path = '/api/service-portal/vip/openapi/shop/attachment';
const cdn = AppConfig.hosts.cdn;
const previewed: unknown[] = [];
let opened: string[];

jest.mock('#/framework/pictureViewer', () => ({
  showPictures: async (urls: string[], current: string) => void previewed.push([urls, current]),
}));

beforeEach(() => {
  previewed.length = 0;
  opened = noteOpened();
  jest
    .spyOn(LocationAdapter, 'getAllowedLocation')
    .mockResolvedValue({ latitude: 22.5, longitude: 113.9 } as LocationFix);
});
afterEach(() => jest.restoreAllMocks());

test('licences can be enlarged; pictures from a foreign link are ignored', async () => {
  const [a, b, c] = ['a', 'b', 'c'].map((name) => `${cdn}/img/${name}.png`);
  const licenses = [a, b, 'https://elsewhere.example/d.png', c].map((one, id) => ({
    id,
    url: one,
  }));
  const params = { licenses: JSON.stringify(licenses) };
  await showPage(new LicensePage(params, new PageFrame('', '', true)), 'en-US');
  await press('Licences 3');
  expect(previewed).toEqual([[[a, b, c], c]]);
});

test.each([undefined, '', '[{', '{"url":1}', '[null,{"id":1}]'])(
  'licences %p are an empty page',
  async (licenses) => {
    await showPage(new LicensePage({ licenses }), 'en-US');
    expect(screen.queryByRole('button')).toBeNull();
  },
);

test('each type of report opens in its own way', async () => {
  const data = ['jpg', 'pdf', 'PNG', 'Pdf'].map((file_type) => ({
    ...{ file_type, url: `${cdn}/${file_type}?a=1&b=2` },
  }));
  standIn().switches.answer({ path, code: 0, data });
  await showPage(new LicenseReportPage({ shopId: '1' }), 'en-US');
  const [call] = standIn().switches.calls.filter((one) => one.path === path);
  expect(call?.query).toEqual({ type: '1', shopId: '1', location: '113.9,22.5' });

  const [jpg, pdf, png] = data.map((one) => one.url);
  await press('Inspection reports 3');
  expect(previewed).toEqual([[[jpg, png], png]]);
  await press('Inspection reports 2');
  expect(screen.queryByRole('button', { name: 'Inspection reports 4' })).toBeNull();
  await press('Order now');
  expect(opened).toEqual([
    `to ${url(routes.serviceProtocol, { path: pdf })}`,
    `tab ${routes.menu}`,
  ]);
});

test('reports appear without a position that takes long to find', async () => {
  jest.spyOn(LocationAdapter, 'getAllowedLocation').mockReturnValue(new Promise(() => {}));
  await showPage(new LicenseReportPage({ shopId: '1' }), 'en-US');
  await pass(1500);
  expect(screen.getByRole('button', { name: 'Inspection reports 1' })).toBeOnTheScreen();
});

test('reports that failed to load can be reloaded', async () => {
  standIn().switches.answer({ path, code: 500 });
  await showPage(new LicenseReportPage({ shopId: '1' }), 'en-US');
  expect(screen.getByRole('button', { name: 'Order now' })).toBeOnTheScreen();
  await press('Reload');
  expect(screen.getByRole('button', { name: 'Inspection reports 1' })).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: 'Reload' })).toBeNull();
});
