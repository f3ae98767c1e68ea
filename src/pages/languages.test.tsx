import { screen } from '@testing-library/react-native';
import '../app/session';
import { pageTable, pageToBuild } from '../app/pageTable';
import { parseQuery } from '../framework/address';
import { phone } from '../platform/phone';
import { signIn } from '../testing/customer';
import { showPage } from '../testing/render';

jest.mock('../platform/PdfView', () => ({ PdfView: () => null }));

/** What a page needs to be opened with. */
const queries: Record<string, string> = {
  'pages/login/ver_code/index': 'type=phone&value=1&mode=login',
  'pages/protocol/rule': 'name=exchange',
  'pages/index/combo/index': 'shop_id=81&activity_no=SA1&combo_meal_no=SET1',
};
/** The developers' page speaks their language. */
const built = Object.keys(pageTable).filter(
  (path) => pageTable[path] !== pageToBuild && path !== 'pages/share/index',
);

/** Languages call themselves by their own names. */
const ownNames = ['简体中文', '繁體中文'];

test.each(built)('in English %s has no word of another language, and misses none', async (path) => {
  phone.set({ simCountry: 'sg', position: { latitude: 1.3039, longitude: 103.8357 } });
  signIn({ phone: '13800000001', name: 'Mei' });
  const { default: PageClass } = (await pageTable[path]?.()) ?? {};
  if (!PageClass) throw new Error(`${path} has no page`);
  const page = new PageClass(parseQuery(queries[path] ?? ''));
  const { unmount } = await showPage(page, 'en-US');
  const texts = screen.queryAllByText(/./).map(({ props }) => [props.children].flat().join(''));
  const foreign = /[\u3040-\u30ff\u4e00-\u9fff]|undefined/;
  const left = [page.frame.title, ...texts].filter((text) => foreign.test(text));
  expect(left.filter((text) => !ownNames.includes(text))).toEqual([]);
  unmount();
  page.dispose();
});
